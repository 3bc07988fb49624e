// When new sessions compact their conversation, as one text for a control: "agent", "off", or "at:" and the tokens.
import type { MySettings } from '@/core/hub/people/records';

type AutoCompact = Pick<MySettings, 'auto_compact' | 'auto_compact_tokens'>;

const atAbout = (tokens: number) => ({ id: `at:${tokens}`, label: `At about ${Math.round(tokens / 1000)}k tokens` });

export const AUTO_COMPACT_CHOICES = [
  { id: 'agent', label: "As Claude Code's own settings say" },
  { id: 'at:0', label: "On, near the window's end" },
  ...[100_000, 200_000, 400_000, 600_000, 800_000].map(atAbout),
  { id: 'off', label: 'Off: only when I compact' },
];

export const autoCompactValue = ({ auto_compact, auto_compact_tokens }: AutoCompact) =>
  auto_compact === 'at' ? `at:${auto_compact_tokens}` : auto_compact;

export function autoCompactSetting(value: string): AutoCompact {
  const [mode, tokens = 0] = value.split(':');
  return { auto_compact: mode as AutoCompact['auto_compact'], auto_compact_tokens: mode === 'at' ? Number(tokens) : 0 };
}

/** The app's own choices, and after them a number of tokens that was set elsewhere. */
export const autoCompactChoices = (settings: AutoCompact) =>
  AUTO_COMPACT_CHOICES.some(({ id }) => id === autoCompactValue(settings))
    ? AUTO_COMPACT_CHOICES
    : [...AUTO_COMPACT_CHOICES, atAbout(settings.auto_compact_tokens)];
