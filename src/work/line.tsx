import type { TxtProps } from '@/ui/components/txt';
import { Txt } from '@/ui/components/txt';

/** A text that may be missing. Without it nothing is drawn, and no room is kept. */
export const Line = ({ text, ...txt }: TxtProps & { text: string | undefined }) => !!text && <Txt {...txt}>{text}</Txt>;
