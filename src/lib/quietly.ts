/** For what may fail without harm. Storage can throw at once as well as reject; either way the app goes on. */
export async function quietly(attempt: () => unknown) {
  try {
    await attempt();
  } catch {
    // What was chosen holds until the app ends.
  }
}
