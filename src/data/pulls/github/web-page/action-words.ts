/*
 * Passes the three final statuses through; others, such as 'running', become 'waiting'.
 */
import type { PullAction } from '../records';

export function actionTone({ status }: Pick<PullAction, 'status'>) {
  return status === 'ok' || status === 'error' || status === 'declined' ? status : 'waiting';
}
