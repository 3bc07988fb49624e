import type { IconKeyProps } from '@/ui/components/icon-key';
import { IconKey } from '@/ui/components/icon-key';

/** A round key for the top of a screen. */
export const BarKey = (key: IconKeyProps) => <IconKey size={40} {...key} />;
