import { useQuery } from '@tanstack/react-query';
import type { ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';

import { threadCapabilitiesQuery } from '@/core/hub/threads/queries';
import type { ContextBreakdown, ContextSegment } from '@/core/session/context-usage';
import { contextBreakdown, contextLevel } from '@/core/session/context-usage';
import { formatTokens } from '@/lib/token-words';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Surface } from '@/ui/components/pages/surface';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const LEVEL_TONES = { calm: 'muted', warn: 'warning', full: 'danger' } as const;
const COLOURS = [
  'color-accent',
  'accent-2',
  'color-success',
  'color-warning',
  'color-review-ink',
  'color-danger',
] as const;

function colourOf({ kind }: ContextSegment, at: number) {
  if (kind === 'free') return 'color-border';
  return kind === 'buffer' ? 'color-faint' : (COLOURS[at % COLOURS.length] ?? 'color-accent');
}

/** How full the agent's context window is, and with what. */
export function ContextCard({ threadId }: { threadId: string }) {
  const capabilities = useQuery({ ...threadCapabilitiesQuery(threadId), subscribed: useFocused() });
  const context = capabilities.data?.context;
  const breakdown = context && contextBreakdown(context);
  return (
    <Surface testID="context-card" gap={SPACE.sm}>
      <View style={[styles.row, styles.wraps]}>
        <Txt variant="strong" accessibilityRole="header" style={styles.grows}>
          Context
        </Txt>
        {breakdown && (
          <Txt variant="smallStrong" tone={LEVEL_TONES[contextLevel(breakdown.percent)]}>
            {`${breakdown.percent}% · ${formatTokens(breakdown.used)} / ${formatTokens(breakdown.max)}`}
          </Txt>
        )}
      </View>
      <QueryState query={capabilities} loading={<Skeleton />}>
        {() => (breakdown ? <Breakdown {...breakdown} /> : <Aside>{"Shown after the agent's first answer."}</Aside>)}
      </QueryState>
      {!!context?.model && <Aside>{context.model}</Aside>}
    </Surface>
  );
}

function Breakdown({ segments, deferred, percent }: ContextBreakdown) {
  const { c } = useTheme();
  const fill = (segment: ContextSegment, at: number) => ({ backgroundColor: c[colourOf(segment, at)] });
  return (
    <>
      <View role="img" accessibilityLabel={`${percent}% of the context used`} style={styles.bar}>
        {segments.map((segment, at) => (
          <View key={segment.id} style={[styles.part, { width: `${segment.share * 100}%` }, fill(segment, at)]} />
        ))}
      </View>
      {segments.map((segment, at) => (
        <Legend key={segment.id} segment={segment} swatch={fill(segment, at)} />
      ))}
      {deferred.length > 0 && <SectionHeader label="Loaded when needed" />}
      {deferred.map((segment) => (
        <Legend key={segment.id} segment={segment} swatch={{ borderWidth: 1, borderColor: c['color-faint'] }} />
      ))}
    </>
  );
}

const Legend = ({ segment: { name, kind, tokens }, swatch }: { segment: ContextSegment; swatch: ViewStyle }) => (
  <View style={styles.row}>
    <View style={[styles.swatch, swatch]} />
    <Txt variant="small" tone={kind === 'used' ? 'text' : 'muted'} numberOfLines={1} style={styles.rest}>
      {name}
    </Txt>
    <Txt variant="small" tone={kind === 'deferred' ? 'faint' : 'muted'}>
      {formatTokens(tokens)}
    </Txt>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  wraps: { flexWrap: 'wrap' },
  grows: { flexGrow: 1 },
  rest: { flex: 1 },
  bar: { flexDirection: 'row', gap: SPACE.xxs, height: 10, borderRadius: RADIUS.pill, overflow: 'hidden' },
  part: { flexShrink: 1 },
  swatch: { width: 10, height: 10, borderRadius: 3 },
});
