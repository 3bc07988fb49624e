import { StyleSheet } from 'react-native';

import { INLINE_DIFF_LINES, planOf, summarizeTool } from '@/core/session/tool-summary';
import type { WireRecord } from '@/lib/wire-data';
import { DiffLines } from '@/sessions/rows/tools/diff-lines';
import { MonoBlock } from '@/sessions/rows/tools/mono-block';
import type { IconName } from '@/ui/components/icon-paths';
import { Key } from '@/ui/components/key';
import { Surface } from '@/ui/components/surface';
import { Txt } from '@/ui/components/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { CardProps } from './card-parts';
import { CardBody, CardHead, CardKeys } from './card-parts';
import { permissionTitle } from './permission-title';

const BLOCK_HEIGHT = 150;

interface PermissionCardProps extends CardProps {
  tool: string;
  input: WireRecord;
  workDir: string;
  /** What an answer for the rest of the session would allow. */
  always?: string;
  /** The agent no longer waits. */
  gone: boolean;
  onAnswer: (allow: boolean, always: boolean) => void;
}

/** The agent asks whether it may make one call. */
export function PermissionCard(props: PermissionCardProps) {
  const { tool, input, workDir, always, helper, busy, gone, maxBodyHeight, onAnswer, onStop } = props;
  const { c } = useTheme();
  const summary = summarizeTool(tool, input, workDir);
  const { command, args } = summary;
  const lines = summary.edit?.lines ?? [];
  const plan = planOf(tool, input)?.trim();
  return (
    <Surface testID="permission-card" style={[styles.card, { borderColor: c['color-warning'] }]}>
      <CardHead
        icon={summary.icon as IconName}
        tone="warning"
        text={helper ? `Needs you · a helper: ${helper}` : 'Needs you'}
        aside={tool}
      />
      <Txt variant="title" numberOfLines={3}>
        {permissionTitle(tool, summary)}
      </Txt>
      {Boolean(command || lines.length || args || plan) && (
        <CardBody maxHeight={maxBodyHeight}>
          {!!command && <MonoBlock text={`$ ${command}`} maxHeight={BLOCK_HEIGHT} wrap />}
          {lines.length > 0 && (
            <DiffLines lines={lines.slice(0, INLINE_DIFF_LINES)} more={Math.max(lines.length - INLINE_DIFF_LINES, 0)} />
          )}
          {!!args && <MonoBlock text={args} maxHeight={BLOCK_HEIGHT} wrap />}
          {!!plan && <Markdown text={plan} />}
        </CardBody>
      )}
      {gone && (
        <Txt variant="small" tone="warning">
          The agent stopped before it got an answer. Send a message to go on.
        </Txt>
      )}
      <CardKeys
        main={
          <Key
            testID="permission-allow"
            label="Allow"
            icon="check"
            kind="primary"
            haptic="success"
            busy={busy}
            disabled={gone}
            onPress={() => onAnswer(true, false)}
          />
        }
      >
        <Key
          testID="permission-decline"
          label="Decline"
          kind="danger"
          haptic="warning"
          disabled={busy || gone}
          onPress={() => onAnswer(false, false)}
        />
        {onStop && (
          <Key
            testID="permission-stop"
            label="Stop"
            accessibilityLabel="Stop the agent"
            icon="stop"
            kind="quiet"
            disabled={busy}
            onPress={onStop}
          />
        )}
      </CardKeys>
      {!!always && (
        <Key
          testID="permission-always"
          label={`Always: ${always}`}
          lines={2}
          kind="ghost"
          size="sm"
          disabled={busy || gone}
          onPress={() => onAnswer(true, true)}
        />
      )}
    </Surface>
  );
}

const styles = StyleSheet.create({
  card: { flexShrink: 1, gap: SPACE.sm, padding: SPACE.md, borderWidth: 1 },
});
