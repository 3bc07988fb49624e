import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function VaultScreen() {
  return <NotBuiltScreen title="Vault" />;
}
