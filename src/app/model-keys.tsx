export { ModelKeysScreen as default } from '@/account/usage/model-keys-screen';
