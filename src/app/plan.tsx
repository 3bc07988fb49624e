export { PlanScreen as default } from '@/account/plan/plan-screen';
