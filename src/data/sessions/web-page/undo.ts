import type { Thread } from '@/core/session/thread';

export const deletedText = ({ title }: Pick<Thread, 'title'>) => `Deleted “${title}”`;
