import { report } from '@/platform/report';

/** For what may fail without harm. Storage can throw at once as well as reject; either way the app goes on. */
export async function quietly(where: string, attempt: () => unknown) {
  try {
    await attempt();
  } catch (error) {
    // What was chosen holds until the app ends.
    report(error, where);
  }
}
