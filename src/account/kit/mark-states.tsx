/*
 * Draws small marks side by side in their variants, so that they can be compared by eye. Each row
 * maps a list to one element per entry and uses the entry itself as the key, so the entries of a
 * list have to differ. Tones and text variants are listed by hand, while states and icons are read
 * from the tables that hold their colours and shapes. It keeps no state of its own; the theme hook
 * gives the colour of the icons.
 */
import type { ThreadState } from '@/core/session/thread';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Avatar } from '@/ui/components/marks/avatar';
import { Badge } from '@/ui/components/marks/badge';
import { CountPill } from '@/ui/components/marks/count-pill';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { ICONS } from '@/ui/components/marks/icon-paths';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { STATE_INK } from '@/ui/components/marks/state-colours';
import { StateDot } from '@/ui/components/marks/state-dot';
import { Txt } from '@/ui/components/text/txt';
import { ICON } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Line, LONG_WORD } from './kit-layout';

/**
 * The literal types matter here: without `as const` the entries would widen to string and no
 * longer fit the `tone` prop. A tone left out is simply not drawn, and no type check tells of it.
 */
const TONES = ['text', 'muted', 'faint', 'accent', 'danger', 'success', 'warning', 'review'] as const;
const VARIANTS = ['strong', 'smallStrong', 'caption', 'monoSmall', 'number'] as const;
/**
 * Object.keys is typed as plain strings, hence the cast. A state added to the table shows up here
 * without an edit.
 */
const STATES = Object.keys(STATE_INK) as ThreadState[];
/**
 * The heading counts this same list, so its number agrees with the icons drawn below it.
 */
const ICON_NAMES = Object.keys(ICONS) as IconName[];

/** As seeds, these give the six hues. */
const SEEDS = [...'012345'];

/** Badges, dots, faces and other small marks, which cannot be pressed. */
export function MarkStates() {
  const { c } = useTheme();
  return (
    <>
      <SectionHeader label="Tones and further styles" />
      <Line>
        {TONES.map((tone) => (
          <Txt key={tone} tone={tone}>
            {tone}
          </Txt>
        ))}
      </Line>
      <Line>
        {VARIANTS.map((variant) => (
          <Txt key={variant} variant={variant} tone="text">{`${variant} 10`}</Txt>
        ))}
      </Line>

      <SectionHeader label="Marks" />
      <Line>
        <Badge label="Draft" />
        <CountPill count={7} />
        <CountPill count={42} tone="neutral" />
        <CountPill count={100} />
        <Badge label={LONG_WORD} tone="accent" icon="tag" />
      </Line>
      <Line>
        {STATES.map((state) => (
          <StateDot key={state} state={state} />
        ))}
      </Line>
      <Line>
        {SEEDS.map((seed) => (
          <Avatar key={seed} name="Mara Weiß" seed={seed} />
        ))}
        <Avatar name="" size={20} />
        <Avatar name="🚀 Launch" size={48} agent />
      </Line>
      {[0, 40, 100].map((percent) => (
        <ProgressBar key={percent} percent={percent} />
      ))}

      <SectionHeader label="Icons" count={ICON_NAMES.length} />
      <Line>
        {ICON_NAMES.map((name) => (
          <Icon key={name} name={name} size={ICON.lg} color={c['color-muted']} />
        ))}
      </Line>
    </>
  );
}
