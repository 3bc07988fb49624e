import { isDirectMessage } from '../conversations';
import type { Channel } from '../records';

/** The channel to open when nobody has chosen one. */
export function defaultChannel(channels: Channel[]): Channel | undefined {
  const open = channels.filter((channel) => !isDirectMessage(channel));
  return open.find(({ name }) => name === 'general') ?? open[0];
}
