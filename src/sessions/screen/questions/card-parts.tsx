// What the cards of a question and of a permission have in common.
import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { counted } from '@/lib/counted';
import { Key } from '@/ui/components/keys/key';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { useKeyboardLift } from '@/ui/components/pages/keyboard';
import { Line } from '@/ui/components/text/line';
import { Txt, variants } from '@/ui/components/text/txt';
import { useBelow } from '@/ui/hooks/use-below';
import { useOnce } from '@/ui/hooks/use-once';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface CardProps {
  /** The description of the helper that asks. */
  helper?: string;
  /** An answer is on its way. */
  busy: boolean;
  onStop?: () => void;
}

/** How much of the window the part that scrolls may take. */
const BODY_SHARE = 0.48;

interface CardHeadProps {
  icon: IconName;
  tone: 'accent' | 'warning';
  text: string;
  /** Faint words at the right. */
  aside?: string;
}

export function CardHead({ icon, tone, text, aside }: CardHeadProps) {
  const { c } = useTheme();
  return (
    <View style={styles.row}>
      <Icon name={icon} size={16} color={c[tone === 'accent' ? 'color-accent-ink' : 'color-warning']} />
      <Txt variant="caps" tone={tone} numberOfLines={1} style={styles.wide}>
        {text}
      </Txt>
      <Line variant="caption" tone="faint" numberOfLines={1} style={styles.aside} text={aside} />
    </View>
  );
}

interface CardBodyProps {
  ref?: Ref<ScrollView>;
  testID?: string;
  children: ReactNode;
}

/** The part of a card that scrolls. It says how much there is still to read, but not over the line that one types. */
export function CardBody({ ref, testID, children }: CardBodyProps) {
  const { height: windowHeight, fontScale } = useWindowDimensions();
  const lineHeight = variants.monoSmall.lineHeight * fontScale;
  const [linesBelow, scroller] = useBelow((height) => Math.round(height / lineHeight));
  const typing = useKeyboardLift();
  return (
    <View style={styles.body}>
      <ScrollView
        {...scroller}
        ref={ref}
        testID={testID}
        keyboardShouldPersistTaps="handled"
        nestedScrollEnabled
        style={{ maxHeight: BODY_SHARE * windowHeight }}
        contentContainerStyle={styles.gaps}
      >
        {children}
      </ScrollView>
      {linesBelow > 0 && !typing && <MoreBelow lines={linesBelow} />}
    </View>
  );
}

function MoreBelow({ lines }: { lines: number }) {
  const { c } = useTheme();
  return (
    <View style={[styles.more, { backgroundColor: c['popover-solid'], borderColor: c['color-border'] }]}>
      <Icon name="chevronDown" size={ICON.sm} color={c['color-text']} />
      <Txt variant="smallStrong">{`${counted(lines, 'more line')} below`}</Txt>
    </View>
  );
}

interface StopKeyProps {
  kind: 'danger' | 'quiet';
  disabled: boolean;
  onStop: (() => void) | undefined;
  testID: string;
}

/** Ends the agent's turn without an answer. */
export function StopKey({ onStop, ...key }: StopKeyProps) {
  const [stop, busy] = useOnce(() => onStop?.());
  return (
    onStop && <Key {...key} label="Stop" accessibilityLabel="Stop the agent" icon="stop" busy={busy} onPress={stop} />
  );
}

/** `main` takes the room that the others leave. */
export const CardKeys = ({ main, children }: { main: ReactNode; children: ReactNode }) => (
  <View style={styles.keys}>
    <View style={styles.main}>{main}</View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  wide: { flex: 1 },
  aside: { maxWidth: '40%' },
  body: { flexShrink: 1 },
  gaps: { gap: SPACE.sm },
  // This lies over the last line, so that nothing moves when it comes and goes.
  more: {
    position: 'absolute',
    bottom: SPACE.xs,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.xxs,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
  keys: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  main: { flexGrow: 1 },
});
