/*
 * Builds a made-up plan whose times are all counted back from the given moment, so it looks
 * equally fresh whenever it is shown. Two small helpers turn minutes into timestamps and finished
 * steps, and the result holds one running plan and one earlier plan.
 */
import type { PlanStep, ThreadPlan } from '../records';

/** A plan in the middle of its work, for looking at screens in a test build. */
export function samplePlan(now: number): ThreadPlan {
  // Fractions work too: 2.4 minutes are 144 seconds.
  const ago = (minutes: number) => new Date(now - minutes * 60_000).toISOString();
  // Both numbers count backwards from `now`, so `from` has to be the larger: 14 and 12 make a step
  // of two minutes.
  const done = (id: string, text: string, from: number, to: number): PlanStep => ({
    id,
    text,
    status: 'completed',
    started_at: ago(from),
    done_at: ago(to),
  });
  // The times fit together: the earlier plan ends 15 minutes ago, one minute before the current
  // one starts along with its first step.
  return {
    seq: 1,
    current: {
      started_at: ago(14),
      steps: [
        done('1', 'Make the upload fail on this computer', 14, 12),
        done('2', 'Read how the retries are counted', 12, 8),
        done('3', 'Write a test that shows the fault', 8, 5),
        {
          id: '4',
          text: 'Keep the count across a restart',
          status: 'in_progress',
          doing: 'Moving the count into the stored state',
          started_at: ago(2.4),
        },
        { id: '5', text: 'Run all tests', status: 'pending' },
        { id: '6', text: 'Try it with the network switched off', status: 'pending' },
        { id: '7', text: 'Note the change for the next release', status: 'pending' },
      ],
    },
    earlier: [
      {
        started_at: ago(40),
        ended_at: ago(15),
        steps: [done('a', 'Collect the logs of the failed uploads', 40, 33), done('b', 'Find what they share', 33, 15)],
      },
    ],
  };
}
