import { KitScreen } from '@/account/kit/kit-screen';

export default function Kit() {
  return <KitScreen />;
}
