import { MINUTE_MS } from '@/lib/durations';
import { useNow } from '@/ui/hooks/use-now';
import { useOnScreen } from '@/ui/hooks/use-on-screen';

import { localToday } from './days';

/** Stays right on a screen that was left open over night. */
export const useToday = () => localToday(useNow(MINUTE_MS, useOnScreen()));
