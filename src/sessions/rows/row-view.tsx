import type { ReactNode } from 'react';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { HIT, SPACE } from '@/ui/theme/tokens';

import { HelperRow, StartedRow } from './agent-cards';
import { AgentReply } from './agent-reply';
import { MoveCard } from './asks/move-card';
import { PullCard } from './asks/pull-card';
import { SecretCard } from './asks/secret-card';
import { SecretsConsentCard } from './asks/secrets-consent-card';
import type { ConversationRow } from './conversation-row';
import { Divider } from './divider';
import { ProgressLine, TodosRow, ToolRunLine, TurnLine } from './lines';
import { PageCard } from './page-card';
import { PlanCard } from './plan-card';
import { QUIET_LINE_HEIGHT } from './quiet-line';
import { ReasoningLine } from './reasoning-line';
import { RewindLine } from './rewind-line';
import { YouBubble } from './you-bubble';

/** The rows that are one quiet line. They stand as close together as a finger can tell them apart. */
export const LINES = new Set<ConversationRow['kind']>(['tools', 'reasoning', 'turn', 'progress']);

/** One row with its margins. It is memoised by hand, so that only a new row object draws it again. */
export const RowView = memo(function RowView({ row }: { row: ConversationRow }) {
  return <RowFrame line={LINES.has(row.kind)}>{viewOf(row)}</RowFrame>;
});

/** The margins of a row. They are also used for other things that stand among the rows. */
export const RowFrame = ({ line = false, children }: { line?: boolean; children: ReactNode }) => (
  <View style={[styles.frame, line ? styles.line : styles.block]}>{children}</View>
);

function viewOf(row: ConversationRow) {
  switch (row.kind) {
    case 'you':
      return <YouBubble row={row} />;
    case 'agent':
      return <AgentReply row={row} />;
    case 'tools':
      return <ToolRunLine row={row} />;
    case 'helper':
      return <HelperRow row={row} />;
    case 'started':
      return <StartedRow row={row} />;
    case 'plan':
      return <PlanCard row={row} />;
    case 'reasoning':
      return <ReasoningLine row={row} />;
    case 'todos':
      return <TodosRow row={row} />;
    case 'progress':
      return <ProgressLine row={row} />;
    case 'turn':
      return <TurnLine row={row} />;
    case 'notice':
      return <Divider text={row.text} tone={row.tone} lines={0} />;
    case 'switch':
      return <Divider text={row.text} tone="muted" note={row.note} />;
    case 'secret':
      return <SecretCard row={row} />;
    case 'pull':
      return <PullCard row={row} />;
    case 'move':
      return <MoveCard row={row} />;
    case 'consent':
      return <SecretsConsentCard row={row} />;
    case 'page':
      return <PageCard row={row} />;
    case 'rewind':
      return <RewindLine row={row} />;
  }
}

const styles = StyleSheet.create({
  frame: { paddingHorizontal: SPACE.lg },
  line: { paddingVertical: (HIT - QUIET_LINE_HEIGHT) / 2 },
  block: { paddingVertical: SPACE.xs + 2 },
});
