import type { ChatMessage } from './records';

/** Changes the messages in a cached answer: one message, a list or pages. Gives the same answer when none changed. */
export function mapCachedMessages(data: unknown, change: (message: ChatMessage) => ChatMessage): unknown {
  if (typeof data !== 'object' || data === null) return data;
  if (Array.isArray(data)) {
    const list = data.map((one) => mapCachedMessages(one, change));
    return list.some((one, at) => one !== data[at]) ? list : data;
  }
  if ('id' in data && 'author_id' in data) return change(data as ChatMessage);
  if (!('pages' in data)) return data;
  const pages = mapCachedMessages(data.pages, change);
  return pages === data.pages ? data : { ...data, pages };
}
