/*
 * Sends the choice of a key for a service to the hub, then refreshes every query under the
 * model-keys prefix.
 */
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';

import { modelKeyKeys } from './queries';
import type { ModelKeyChoice } from './records';

export const useChooseModelKey = () =>
  useChange({ send: (body: ModelKeyChoice) => api.PUT('/model-keys/choices', { body }), refresh: [modelKeyKeys.all] });
