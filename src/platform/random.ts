export { digest, CryptoDigestAlgorithm, getRandomBytes, randomUUID } from 'expo-crypto';
