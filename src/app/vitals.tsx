export { VitalsListScreen as default } from '@/agents/vitals/vitals-list-screen';
