import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

export const modelKeyKeys = { all: ['model-keys'], list: ['model-keys', 'list'] } as const;

export const modelKeysQuery = queryOptions({
  queryKey: modelKeyKeys.list,
  queryFn: () => unwrap(api.GET('/model-keys')),
});
