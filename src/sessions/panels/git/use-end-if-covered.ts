import { useStillFocused } from '@/ui/hooks/use-on-screen';

/**
 * For after a success. A sheet over which another screen has come is there again when the person returns, and would offer
 * a second time what is done.
 */
export function useEndIfCovered(onClose: () => void) {
  const stillFocused = useStillFocused();
  return () => {
    if (!stillFocused()) onClose();
  };
}
