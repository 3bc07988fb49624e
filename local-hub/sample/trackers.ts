import type { Tracker, TrackerBinding } from '@/data/trackers/manage/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER } from './people';

interface TrackerData {
  trackers: Tracker[];
  trackerBindings: TrackerBinding[];
}

export const sampleTrackers = ({ id }: CompanySeed): TrackerData =>
  id === TIDEWATER
    ? {
        trackers: [{ id: 'lab', kind: 'jira', name: 'Tidewater lab' }],
        trackerBindings: [{ id: 'lab-calibration', tracker_id: 'lab', project_id: 'calibration', scope_id: 'LAB' }],
      }
    : { trackers: [], trackerBindings: [] };
