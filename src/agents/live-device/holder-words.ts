// One person or their agent drives a device at a time. Anyone else may watch.

export const WATCH_ONLY_WORDS = 'Shared with you to watch: you see its screen only, not its logs or tools.';

/**
 * A title counts only for an agent, and an empty one is left out like an absent one: Ada's agent
 * in “Login” gives "Ada's agent (“Login”)", without a title "Ada's agent".
 */
export function holderLabel({ name, agent, session_title }: { name: string; agent?: boolean; session_title?: string }) {
  if (!agent) return name;
  return session_title ? `${name}'s agent (“${session_title}”)` : `${name}'s agent`;
}

/**
 * `watching` is for someone who only looks on; otherwise the person's use of the device ends.
 */
export const endQuestion = (person: string, device: string, watching: boolean) =>
  watching
    ? {
        title: 'End watching',
        question: `Stop ${person} watching ${device}? Their view closes at once, and they are kept out of it for a while.`,
      }
    : {
        title: 'End use',
        question: `End ${person}'s use of ${device}? It stops at once, and they are kept out of it for a while.`,
      };
