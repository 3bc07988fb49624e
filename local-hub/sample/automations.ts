// What automations ask people and report to them.
import type { AutomationQuestion, DigestItem } from '@/data/automations/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER, userId } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * Supplies the questions that automations have put to people and the reports of their runs. Each
 * record is the app's own type plus the id of the person it belongs to. Only one company has any;
 * for others both lists are empty. Times are given as ages and counted back from the company's
 * clock.
 */
interface Owned {
  ownerId: string;
}

interface AutomationData {
  questions: (AutomationQuestion & Owned)[];
  /**
   * The ownerId need not be the person in owner_name: the report "run-team" belongs to Mara but
   * names Jonas.
   */
  digests: (DigestItem & Owned)[];
}

export function sampleAutomations(company: CompanySeed): AutomationData {
  if (company.id !== TIDEWATER) return { questions: [], digests: [] };
  // Binds the company, so that all the ages below count from the same time.
  const before = (minutes: number) => ago(company, minutes);
  // Spread into each of Mara's records; Jonas's question names its owner itself.
  const mara = { ownerId: userId('mara') };
  // Only the question of "run-deps" has a thread_id, so readers must cope without one. The runs
  // differ in step too: that one asks at step 2, the others at step 1.
  return {
    questions: [
      {
        ...mara,
        run_id: 'run-deps',
        step: 2,
        automation_name: 'Nightly dependency check',
        asked_at: before(6 * HOUR),
        text: 'The chart library has a new major version. It renames the axis options, which 14 files use. Shall I update it?',
        choices: ['Update it', 'Leave it', 'Ask me next month'],
        thread_id: `t-${TIDEWATER}-24`,
      },
      {
        ...mara,
        run_id: 'run-translations',
        step: 1,
        automation_name: 'Translations of the public pages',
        asked_at: before(DAY),
        text: 'Is “slack water” the time or the state?',
        choices: ['The time', 'The state'],
      },
      {
        ownerId: userId('jonas'),
        run_id: 'run-backup',
        step: 1,
        automation_name: 'Restore a backup every month',
        asked_at: before(2 * HOUR),
        text: 'The restored copy is ready. May I delete it?',
        choices: ['Delete it', 'Keep it for a day'],
      },
    ],
    digests: [
      {
        ...mara,
        run_id: 'run-usage',
        automation_name: 'Daily usage and cost',
        owner_name: 'Mara Lindqvist',
        created_at: before(3 * HOUR),
        output:
          '**Daily usage and cost** · Yesterday\n\n| | Tokens | Cost |\n| --- | ---: | ---: |\n| Harbour dashboard | 41.2M | $63.10 |\n| Gauge firmware | 28.7M | $44.02 |\n| Satellite relay | 6.1M | $9.87 |\n\nThat is **12 % less** than the day before.',
      },
      {
        ...mara,
        run_id: 'run-team',
        automation_name: 'My team’s week',
        owner_name: 'Jonas Okafor',
        created_at: before(2 * DAY),
        output: 'Inês closed 7 issues, Yuki merged 4 pull requests, and nobody worked on Sunday.',
      },
    ],
  };
}
