export { ReportsScreen as default } from '@/code/reports/reports-screen';
