import { ModelKeysScreen } from '@/account/usage/model-keys-screen';

export default function ModelKeys() {
  return <ModelKeysScreen />;
}
