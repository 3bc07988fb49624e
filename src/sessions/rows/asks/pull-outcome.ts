interface Outcome {
  state: string;
  error: string;
}

const WORDS = new Map([
  ['running', 'sending…'],
  ['ok', 'done'],
  ['error', 'refused by GitHub'],
]);

export const outcomeWords = (state: string) => WORDS.get(state) ?? state;

const stageOf = (state: string) => (state === 'asked' ? 0 : state === 'running' ? 1 : 2);

/**
 * How far an action is. Both the hub's answer to this phone and the log tell it, and the one that is further counts.
 */
export const furtherOutcome = (logged: Outcome, answer?: { status: string; error: string }): Outcome =>
  answer?.status && stageOf(answer.status) >= stageOf(logged.state)
    ? { state: answer.status, error: answer.error || logged.error }
    : logged;
