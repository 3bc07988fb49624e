export { VaultScreen as default } from '@/account/vault/vault-screen';
