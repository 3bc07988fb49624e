import type { TxtProps } from './txt';
import { Txt } from './txt';

/** A text that may be missing. Without it nothing is drawn, and no room is kept. */
export const Line = ({ text, ...txt }: TxtProps & { text: string | false | undefined }) =>
  !!text && <Txt {...txt}>{text}</Txt>;
