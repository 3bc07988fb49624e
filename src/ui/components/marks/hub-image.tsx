import type { ImageProps } from 'expo-image';
import { Image } from 'expo-image';

import { sessionHeaders, useConnection } from '@/core/hub/client/connection';
import { shownAccount } from '@/platform/shown-account';

export interface HubImageProps extends Omit<ImageProps, 'source'> {
  /**
   * The picture's path on the hub, which begins with "/". Anything else could name another host, so it shows nothing.
   */
  path: string;
}

/** The name of a picture in the phone's cache. Another account must not find it there. */
export const pictureKey = (address: string) => `${shownAccount()} ${address}`;

/** A picture that only the signed-in may see. */
export function HubImage({ path, ...image }: HubImageProps) {
  const { hub, token } = useConnection();
  const uri = hub + path;
  const source =
    path.startsWith('/') && token !== null ? { uri, headers: sessionHeaders(token), cacheKey: pictureKey(uri) } : null;
  return <Image accessibilityLabel="" recyclingKey={path} {...image} source={source} />;
}
