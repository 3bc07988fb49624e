import type { LogItem } from '@/core/session/log/log-item';

import { RowCache } from '../row-cache';

/** The rows of items that are looked at once. */
export const conversationRows = (items: LogItem[]) => new RowCache().rows(items);
