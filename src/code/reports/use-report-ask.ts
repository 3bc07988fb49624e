import { useMemo } from 'react';

import type { ReportRangeKey } from '@/data/reports/ranges';
import { reportAsk } from '@/data/reports/ranges';

/** Made when the range is chosen, and then kept: midnight does not take away the report that somebody is reading. */
export const useReportAsk = (range: ReportRangeKey) => useMemo(() => reportAsk({ range }), [range]);
