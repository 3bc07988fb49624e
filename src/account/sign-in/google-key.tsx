/*
 * Starts the sign-in with Google: builds the address for the given hub and this device, then opens
 * it as a page. A failure in either step ends up as the mutation's error under the key.
 */
import { useMutation } from '@tanstack/react-query';

import { systemRandom } from '@/core/hub/account/system-random';
import { DEVICE_NAME } from '@/core/hub/client/settings';
import { openSignInPage } from '@/platform/sign-in-page';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Caption } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';

import { googleSignInAddress } from './google-sign-in';

export function GoogleKey({ hub }: { hub: string }) {
  // The mutation lasts until `openSignInPage` settles, as its promise is returned, so the key
  // stays busy for that long and not just while the address is built.
  const { mutateAsync, error } = useMutation({
    mutationFn: async () => openSignInPage(await googleSignInAddress(hub, systemRandom, DEVICE_NAME)),
  });
  // A second tap would open a second page, and with it the way back from the first one would end.
  const [open, opening] = useOnce(() => mutateAsync());
  return (
    <>
      <Key testID="sign-in-google" label="Continue with Google" size="lg" wide busy={opening} onPress={open} />
      <ErrorNotice error={error} />
      <Caption style={{ textAlign: 'center' }}>or use your email</Caption>
    </>
  );
}
