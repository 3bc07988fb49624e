import { report } from '@/platform/report';

/** Runs something that may fail without harm. Storage can throw as well as reject, and the app goes on either way. */
export async function quietly(where: string, attempt: () => unknown) {
  try {
    await attempt();
  } catch (error) {
    // What the person has chosen is kept in memory until the app ends.
    report(error, where);
  }
}
