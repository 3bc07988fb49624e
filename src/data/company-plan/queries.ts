import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

export const planUsageKeys = { plan: ['company-plan'] } as const;

export const companyPlanQuery = queryOptions({
  queryKey: planUsageKeys.plan,
  queryFn: () => unwrap(api.GET('/company-plan')),
});
