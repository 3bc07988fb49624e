import { MINUTE_MS } from '@/lib/durations';
import { useNow } from '@/ui/hooks/use-now';
import { useOnScreen } from '@/ui/hooks/use-on-screen';

import { localToday } from './days';

/** Today's date. It moves on while a screen stays open over night. */
export const useToday = () => localToday(useNow(MINUTE_MS, useOnScreen()));
