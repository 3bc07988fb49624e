import { StyleSheet } from 'react-native';

import type { WireRecord } from '@/lib/wire-data';
import { Key } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { Verbatim } from '@/ui/components/text/verbatim';
import { verbatimText } from '@/ui/components/text/verbatim-text';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { CardProps } from './card-parts';
import { CardBody, CardHead, CardKeys, StopKey } from './card-parts';
import { fitsTitle, permissionWords } from './permission-words';

interface PermissionCardProps extends CardProps {
  tool: string;
  input: WireRecord;
  workDir: string;
  /** What an answer for the rest of the session would allow. */
  always?: string;
  /** The agent no longer waits for an answer. */
  gone: boolean;
  onAnswer: (allow: boolean, always: boolean) => void;
}

/** The agent asks whether it may make one call. */
export function PermissionCard(props: PermissionCardProps) {
  const { tool, input, workDir, always, helper, busy, gone, onAnswer, onStop } = props;
  const { c } = useTheme();
  const { icon, title, plan, blocks } = permissionWords(tool, input, workDir);
  const rule = always && fitsTitle(always) ? `: ${always}` : '';
  return (
    <Surface testID="permission-card" style={[styles.card, { borderColor: c['color-warning'] }]}>
      <CardHead
        icon={icon}
        tone="warning"
        text={helper ? `Needs you · a helper: ${helper}` : 'Needs you'}
        aside={tool}
      />
      <Txt variant="title">{title}</Txt>
      <CardBody>
        {blocks.map((block, at) => (
          <Verbatim key={at} {...block} />
        ))}
        {!!plan && <Markdown text={verbatimText(plan).trim()} />}
        {!!always && !rule && <Verbatim label="“Always” would allow" text={always} />}
      </CardBody>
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
        <StopKey testID="permission-stop" kind="quiet" disabled={busy} onStop={onStop} />
      </CardKeys>
      {!!always && (
        <Key
          testID="permission-always"
          label={`Always${rule}`}
          lines={0}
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
