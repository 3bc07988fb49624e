import { inLine } from '@/core/hub/client/in-order';

/**
 * Runs an account operation after those that were asked for before it. Each one reads and writes the same few entries of
 * the secure store: two at a time lose an account.
 */
export const inTurn = <Result>(operation: () => Promise<Result>) => inLine('accounts', operation);
