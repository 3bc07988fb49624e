// The rows that are one quiet line.
import { formatClockTime } from '@/core/session/clock-time';
import { summarizeTool } from '@/core/session/tools/tool-summary';
import { progressWords } from '@/data/sessions/plan-progress';
import { dotted } from '@/lib/dotted';
import { formatTokens } from '@/lib/token-words';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { ICON } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { RowOf } from './conversation-row';
import type { QuietLineProps } from './quiet-line';
import { LineChevron, QuietLine } from './quiet-line';
import { useRowActions } from './row-actions';
import { TodosCard } from './todos-card';
import { toolText } from './tool-words';

/**
 * Draws a run of calls as one line that opens its details. The words after the text put trouble
 * before size: 3 calls with 1 failure say "1 failed", 3 without any say "3 calls", and a single
 * call that has not failed says nothing there.
 */
export function ToolRunLine({ row }: { row: RowOf<'tools'> }) {
  const { workDir, openTools } = useRowActions();
  const { key, failed, tools } = row;
  // Two are enough to tell a single call from a run: "another" is undefined when there is just
  // one.
  const [call, another] = tools;
  // A single call names its file. That is done here, as the row does not know the session's folder.
  const text = call && !another ? toolText(call, workDir) : row.text;
  return (
    <QuietLine
      testID={`tools-${key}`}
      {...runLook(row)}
      text={text}
      after={failed > 0 ? `${failed} failed` : tools.length > 1 ? `${tools.length} calls` : undefined}
      lines={1}
      accessibilityLabel={`${text}. Open the details`}
      trailing={<LineChevron />}
      onPress={() => openTools(row)}
    />
  );
}

/**
 * The order of the checks is the rule. With 1 call running and 1 failed the line shows the refresh
 * icon, and the warning comes only once nothing runs.
 */
function runLook({ running, failed, tools: [first, second] }: RowOf<'tools'>): Pick<QuietLineProps, 'icon' | 'tone'> {
  if (running > 0) return { icon: 'refresh', tone: 'accent' };
  if (failed > 0) return { icon: 'alert', tone: 'warning' };
  // No tone is given here, so QuietLine falls back to its own default, "muted".
  return { icon: first && !second ? (summarizeTool(first.tool, first.input).icon as IconName) : 'layers' };
}

/**
 * Sums up a turn. Only with changed files does it get an onPress, and without one QuietLine draws
 * a plain view that cannot be pressed.
 */
export function TurnLine({ row: { key, at, text: done, tokens, files } }: { row: RowOf<'turn'> }) {
  const { c } = useTheme();
  const { openChanges } = useRowActions();
  // The !! makes false of 0 tokens, so that no bare number 0 is handed on as a part of the text.
  const text = dotted(at && formatClockTime(at), done, !!tokens && `${formatTokens(tokens)} tokens`);
  return (
    <QuietLine
      testID={`turn-${key}`}
      icon="checkCircle"
      tone="faint"
      text={text}
      lines={1}
      {...(files > 0 && {
        accessibilityLabel: `${text}. Open the changes`,
        trailing: <Icon name="diff" size={ICON.sm} color={c['color-accent-ink']} />,
        onPress: openChanges,
      })}
    />
  );
}

/**
 * Shows the newest step alone: of 3 steps, the text of the third and "step 3". Without steps the
 * text is empty.
 */
export const ProgressLine = ({ row: { steps } }: { row: RowOf<'progress'> }) => (
  <QuietLine icon="machine" text={steps.at(-1) ?? ''} after={steps.length > 1 ? `step ${steps.length}` : undefined} />
);

/** The agent's to-dos: the whole list, or one line that leads to the plan where the screen shows that anyway. */
export function TodosRow({ row: { key, todos, done } }: { row: RowOf<'todos'> }) {
  const { openPlan } = useRowActions();
  const testID = `todos-${key}`;
  // Without openPlan there is nowhere to lead to, so the to-dos stand here in full.
  if (!openPlan) return <TodosCard testID={testID} todos={todos} />;
  const progress = `${progressWords({ done, total: todos.length })} done`;
  return (
    <QuietLine
      testID={testID}
      icon="list"
      text="Plan updated"
      after={progress}
      lines={1}
      accessibilityLabel={`Plan updated, ${progress}. Open the plan`}
      trailing={<LineChevron />}
      onPress={openPlan}
    />
  );
}
