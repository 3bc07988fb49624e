/*
 * Reads the model keys from the hub, cached under a key that begins with the shared prefix.
 */
import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';

export const modelKeyKeys = { all: ['model-keys'], list: ['model-keys', 'list'] } as const;

export const modelKeysQuery = hubQuery(modelKeyKeys.list, () => api.GET('/model-keys'));
