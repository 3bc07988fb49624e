/*
 * Shows one objection of the assistant with its reason, an issue it may point to, places in the
 * code, and keys for what can be done about it. The card decides nothing itself: the list of keys
 * is computed from the objection and the number of forms, and a press hands the chosen action up.
 */
import { StyleSheet, View } from 'react-native';

import type { AssistObjection } from '@/data/assists/records';
import { STATE_LABELS } from '@/data/issues/words';
import { known } from '@/lib/known';
import { Key } from '@/ui/components/keys/key';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { AssistAction } from './objections';
import { OBJECTION_TITLES, objectionActions } from './objections';
import { codePlaceLine } from './words';

interface AssistObjectionCardProps {
  objection: AssistObjection;
  /**
   * Changes which keys are offered. An objection of the kind "too_big" offers to split with no
   * form or one, but not with two, and "create-anyway" needs at least one form.
   */
  draftCount: number;
  /**
   * Disables all the keys, unlike `createOff`, which stops only "create-anyway" and leaves the
   * others usable.
   */
  busy: boolean;
  /** Nothing can be created now. */
  createOff?: boolean;
  /**
   * Receives the whole action and not just its kind, so whatever else the action carries reaches
   * the handler.
   */
  onAction: (action: AssistAction) => void;
}

/**
 * The kind of an action serves as its key and in its test id, so one objection must not offer the
 * same kind twice. The link and the files are optional, and their lines are left out when missing.
 */
export function AssistObjectionCard({ objection, draftCount, busy, createOff, onAction }: AssistObjectionCardProps) {
  const { c } = useTheme();
  const { kind, text, issue_link: link, files } = objection;
  return (
    <Surface kind="accent" style={styles.card}>
      <View style={styles.row}>
        <Icon name="info" size={16} color={c['color-accent-ink']} />
        <Txt variant="smallStrong">{OBJECTION_TITLES.get(kind)}</Txt>
        <Txt variant="caption" tone="muted">
          a suggestion, your call
        </Txt>
      </View>
      <Txt variant="small">{text}</Txt>
      {link && (
        <Txt
          variant="caption"
          tone="muted"
        >{`${link.ref} ${link.title} · ${known(STATE_LABELS, link.state, link.state)}`}</Txt>
      )}
      {files?.map(({ path, line }, at) => (
        <Txt key={at} variant="monoSmall" tone="muted">
          {codePlaceLine({ path, line })}
        </Txt>
      ))}
      <View style={[styles.row, styles.keys]}>
        {objectionActions(objection, draftCount).map((action) => (
          <Key
            key={action.kind}
            testID={`objection-${action.kind}`}
            label={action.label}
            lines={2}
            kind={action.kind === 'discard' ? 'quiet' : 'secondary'}
            size="sm"
            disabled={busy || (createOff && action.kind === 'create-anyway')}
            onPress={() => onAction(action)}
          />
        ))}
      </View>
    </Surface>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACE.sm, padding: SPACE.md },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  keys: { rowGap: SPACE.sm },
});
