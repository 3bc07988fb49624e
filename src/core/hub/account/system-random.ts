import { CryptoDigestAlgorithm, digest, getRandomBytes } from '@/platform/random';

import type { CryptoSource } from './pkce';

/** The phone's own source of random bytes and hashes. */
export const systemRandom: CryptoSource = {
  bytes: getRandomBytes,
  sha256: async (bytes) => new Uint8Array(await digest(CryptoDigestAlgorithm.SHA256, bytes)),
};
