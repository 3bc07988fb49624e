import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';

export const planUsageKeys = { plan: ['company-plan'] } as const;

export const companyPlanQuery = hubQuery(planUsageKeys.plan, () => api.GET('/company-plan'));
