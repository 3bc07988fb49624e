// What became of an agent that was asked for something, in words.
import type { AgentWake } from './records';

export const OPEN_ASKING = 'See whom it answers to';

export interface WakeWords {
  text: string;
  tone: 'ok' | 'wait' | 'quiet' | 'warn';
  /** The session to open. */
  threadId?: string;
  /** The label of the key that allows a guest agent to do the work. */
  upgrade?: string;
  /** The id of an agent that did not start, as it does not answer to the person who asked. */
  askingAgentId?: string;
}

const letItDo = (agent: string) => `Let ${agent} do this`;

export function wakeLine(wake: AgentWake): WakeWords {
  const { agent_name: agent, detail } = wake;
  const threadId = (wake.can_open && wake.thread_id) || undefined;
  switch (wake.status) {
    case 'started':
      return { ...startedWords(wake), tone: 'ok', threadId };
    case 'sent':
      return { text: `${agent} got this in its open session`, tone: 'ok', threadId };
    case 'queued':
      return { text: `${agent} will read this when it finishes what it is doing`, tone: 'wait', threadId };
    case 'pending':
      return { text: `Waking ${agent}…`, tone: 'wait' };
    case 'idle':
      return { text: detail || `${agent} already worked on this, and nothing changed since.`, tone: 'quiet' };
    default:
      return {
        text: detail || `${agent} could not start.`,
        tone: 'warn',
        askingAgentId: wake.next_step === 'asking' ? wake.agent_id : undefined,
      };
  }
}

function startedWords({ agent_name: agent, asker_name: asker, profile, upgraded, can_upgrade }: AgentWake) {
  if (profile !== 'guest') return { text: `${agent} is on it` };
  if (upgraded) return { text: `${agent} is on it, with its own settings` };
  return {
    text: `${asker ? `${asker} asked ${agent}` : `${agent} is on it`} · it only reads and answers`,
    upgrade: can_upgrade ? letItDo(agent) : undefined,
  };
}

/** The question that comes before a guest agent is allowed to do the work. */
export interface UpgradeAsk {
  title: string;
  intro: string;
  quote?: string;
  confirm: string;
}

export function upgradeAsk({ agent_name: agent, ask_text = '', asker_name }: AgentWake): UpgradeAsk {
  const quote = ask_text.trim() || undefined;
  const task = quote ? 'this:' : `what ${asker_name || 'they'} asked.`;
  return {
    title: `${letItDo(agent)}?`,
    intro: `${agent} will start a new session on your device with its own settings and do ${task}`,
    quote,
    confirm: letItDo(agent),
  };
}
