/*
 * Shows one item of the vault in a sheet, and its value only when asked. The sheet has one of
 * three bodies: a note for files, a note for items without a read grant, or a panel that starts
 * with a reveal button and then shows the value. The value is held by that panel through
 * `useReveal`, not by the sheet around it, so its life ends with the panel's.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { fileWords, secretOrigin } from '@/data/vault/words';
import { copySecretText, copyText } from '@/ui/components/feedback/copy-text';
import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Line } from '@/ui/components/text/line';
import { Detail, Txt } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { SPACE } from '@/ui/theme/tokens';

import type { VaultSelection } from './use-reveal';
import { useReveal } from './use-reveal';

/**
 * Looked up by the kind of the selection, so a further kind needs its own words here.
 */
const WORDS = {
  secret: { reveal: 'Reveal secret', copy: 'Copy', copied: 'Secret copied' },
  password: { reveal: 'Reveal password', copy: 'Copy password', copied: 'Password copied' },
};

/** One item of the vault, and on request its value. */
export function RevealSheet({ chosen, onClose }: { chosen: VaultSelection | undefined; onClose: () => void }) {
  // `chosen` is what the parent wants now, `shown` is what is drawn. They are apart so that the
  // sheet still has a name and a body while it closes. Until something has been chosen there is
  // nothing to draw.
  const { value: shown, open, opening } = useKept(chosen);
  if (!shown) return null;
  const { kind, item } = shown;
  // Set only for secrets of kind `file`. The outer `kind` is tested first, as it tells which sort
  // of item this is. When set, it decides the body before `can_read` counts: a file gets the note
  // about downloading with or without a grant.
  const file = kind === 'secret' && item.kind === 'file' ? item : undefined;
  return (
    <Sheet
      testID="vault-reveal-sheet"
      open={open}
      onClose={onClose}
      title={item.name}
      subtitle={kind === 'secret' ? secretOrigin(item) : item.username || 'Password entry'}
    >
      {(item.production || file) && (
        <View style={styles.row}>
          {item.production && <Badge label="Production" tone="danger" />}
          {file && <Badge label={fileWords(file)} />}
        </View>
      )}
      {kind === 'password' && item.username !== '' && <Username username={item.username} />}
      {file || !item.can_read ? (
        <Detail>
          {file
            ? `Binary file secrets (${file.file_name || file.name}) can be downloaded from the web app or the orvane CLI.`
            : 'You do not have a read grant on this item.'}
        </Detail>
      ) : (
        // Made anew when the sheet opens and when it starts to close. The value goes with the old one, and so does an
        // answer that is still on its way.
        <Value key={`${opening} ${open}`} chosen={shown} />
      )}
    </Sheet>
  );
}

/**
 * Drawn only for a username that is not empty. It is copied with plain `copyText`, while a
 * revealed value goes through `copySecretText`; keep the two apart when adding something to copy.
 */
const Username = ({ username }: { username: string }) => (
  <View style={styles.row}>
    <Detail numberOfLines={1} style={styles.wide}>
      {username}
    </Detail>
    <Key
      testID="copy-username"
      label="Copy user"
      icon="copy"
      size="sm"
      onPress={() => copyText(username, 'Username copied')}
    />
  </View>
);

function Value({ chosen }: { chosen: VaultSelection }) {
  // Goes to `handleReveal` as typed. The box is drawn only for production items, so for others the
  // starting text is sent. It belongs to this panel, so a reason is not carried over to the next
  // opening.
  const [reason, setReason] = useState('');
  const { revealed, message, revealing, handleReveal, hide } = useReveal(chosen);
  const words = WORDS[chosen.kind];
  // The test is on the answer and not on the value in it, so an item with an empty value still
  // counts as revealed. Until then, a message from `useReveal` stands above the button, which
  // stays in place for another try.
  if (!revealed) {
    return (
      <>
        {message !== '' && <Notice message={message} />}
        {chosen.item.production && (
          <TextBox
            testID="production-reason-input"
            label="Reason (required for production; logged)"
            placeholder="Short reason for reading"
            value={reason}
            onChangeText={setReason}
          />
        )}
        <Key
          testID="reveal-button"
          label={words.reveal}
          kind="primary"
          icon="lock"
          wide
          busy={revealing}
          onPress={() => handleReveal(reason)}
        />
      </>
    );
  }
  // The copy key takes the whole of `revealed.value`, whatever part of the text is selected. The
  // notes come with the same answer, so they too are out of sight until the reveal.
  return (
    <>
      <Surface testID={`revealed-${chosen.kind}-box`} kind="inset" style={styles.box}>
        <Txt variant="mono" selectable>
          {revealed.value}
        </Txt>
      </Surface>
      <Line variant="small" tone="muted" selectable text={revealed.notes} />
      <View style={styles.row}>
        <View style={styles.wide}>
          <Key
            testID="copy-revealed"
            label={words.copy}
            kind="primary"
            icon="copy"
            wide
            onPress={() => copySecretText(revealed.value, words.copied)}
          />
        </View>
        <Key testID="hide-revealed" label="Hide" onPress={hide} />
      </View>
    </>
  );
}

/**
 * `wide` serves two rows: it lets a long username be cut beside its copy key, and gives the copy
 * key the width that "Hide" leaves.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  wide: { flex: 1 },
  box: { padding: SPACE.md },
});
