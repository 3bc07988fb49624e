import { connection } from '@/core/hub/client/connection';
import { openAddress } from '@/ui/richtext/open-address';

/** Opens one of the hub's own web pages over the app, for what is not done on a phone. */
export function openHubPage(path: string) {
  const { hub } = connection();
  if (hub) openAddress(hub + path);
}
