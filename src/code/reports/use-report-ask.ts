import { useMemo } from 'react';

import type { ReportRangeKey } from '@/data/reports/ranges';
import { reportAsk } from '@/data/reports/ranges';

/** The range's times are set when it is chosen, and stay: at midnight nobody loses the report that they are reading. */
export const useReportAsk = (range: ReportRangeKey) => useMemo(() => reportAsk({ range }), [range]);
