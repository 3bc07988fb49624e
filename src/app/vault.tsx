import { VaultScreen } from '@/account/vault/vault-screen';

export default function Vault() {
  return <VaultScreen />;
}
