import type { IconKeyProps } from '@/ui/components/keys/icon-key';
import { IconKey } from '@/ui/components/keys/icon-key';

/** A round key for the top of a screen. */
export const BarKey = (key: IconKeyProps) => <IconKey size={40} {...key} />;
