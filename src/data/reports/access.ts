import type { MeRecord } from '@/core/hub/people/records';

export const mayViewReports = ({ may_view_reports, role }: MeRecord) => may_view_reports ?? role === 'owner';
