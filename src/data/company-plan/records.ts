// The company's plan among those of the platform, and how much of it is used. Times are ISO texts.

export interface CompanyPlan {
  plan: PlanOffer;
  /** The plans on offer. The company's own plan may no longer be among them. */
  plans: PlanOffer[];
  limits: CompanyLimit[];
  modules: PlanModule[];
  /** Made by the platform's staff. */
  changes: PlanChange[];
  suspended: boolean;
  /** These three may be empty. `contact` is a mail link. */
  suspended_reason: string;
  suspended_at: string;
  contact: string;
}

export interface PlanOffer {
  key: string;
  name: string;
  /** "€12, a person, a month". */
  price_label: string;
  description: string;
  /** An amount that is not listed has no limit. */
  limits: { key: string; value: number }[];
  /** The modules by their keys. */
  modules: string[];
  all_modules: boolean;
}

export interface CompanyLimit {
  /** "storage_bytes" is counted in bytes. */
  key: string;
  label: string;
  used: number;
  limit?: number;
  /** The value was set for this company, and not by its plan. */
  overridden: boolean;
}

export interface PlanModule {
  key: string;
  label: string;
  detail: string;
  /** The company's plan includes it. */
  on: boolean;
}

export interface PlanChange {
  id: string;
  summary: string;
  admin_email: string;
  created_at: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /company-plan': { answer: CompanyPlan };
  }
}
