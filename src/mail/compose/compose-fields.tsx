// The lines of the form. Each reads its own text, so that a letter draws its field alone.
import type { ReactNode } from 'react';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';

import { mailboxName } from '@/data/mail/mailboxes';
import type { Mailbox } from '@/data/mail/records';
import { mailboxIcon } from '@/mail/home/mail-places';
import { TextField } from '@/platform/text-field';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import { inputColours } from '@/ui/components/fields/input-colours';
import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';
import { Aside, Txt } from '@/ui/components/text/txt';
import { FONT, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { DraftFields } from './draft-fields';
import { endOfWords } from './draft-fields';
import type { DraftSaver } from './draft-saver';

function useField(saver: DraftSaver, name: keyof DraftFields) {
  return {
    value: useStore(saver.store, ({ fields }) => fields[name]),
    readOnly: useStore(saver.store, ({ ending }) => !!ending),
    onChangeText: (text: string) => saver.change({ [name]: text }),
  };
}

function Line({ label, children }: { label: string; children: ReactNode }) {
  const { c } = useTheme();
  return (
    <View style={[styles.line, { borderBottomColor: c['color-hairline'] }]}>
      <Aside style={styles.label}>{label}</Aside>
      {children}
    </View>
  );
}

export function FromLine({ saver, mailboxes }: { saver: DraftSaver; mailboxes: Mailbox[] }) {
  const { c } = useTheme();
  const [picking, setPicking] = useState(false);
  const { value, readOnly, onChangeText: choose } = useField(saver, 'mailbox');
  const chosen = mailboxes.find(({ id }) => id === value);
  const senders = mailboxes.filter(({ can_send }) => can_send);
  // There is also a choice with only one mailbox, if the draft's own can no longer send.
  const choice = senders.some((box) => box !== chosen);
  return (
    <>
      <Press
        testID="mail-from"
        accessibilityLabel={`From ${chosen ? mailboxName(chosen) : ''}`}
        disabled={!choice || readOnly}
        scale={1}
        onPress={() => setPicking(true)}
      >
        <Line label="From">
          <Txt numberOfLines={1} tone={chosen ? 'text' : 'faint'} style={styles.grows}>
            {chosen?.address ?? 'Pick a mailbox'}
          </Txt>
          {choice && <Icon name="chevronsUpDown" color={c['color-faint']} />}
        </Line>
      </Press>
      <PickerSheet
        testID="mail-from-picker"
        open={picking}
        onClose={() => setPicking(false)}
        title="Send from"
        options={senders.map((box) => ({
          id: box.id,
          label: mailboxName(box),
          detail: box.address,
          icon: mailboxIcon(box),
        }))}
        selected={[value]}
        onPick={choose}
      />
    </>
  );
}

const ADDRESSES = { inputMode: 'email', autoCapitalize: 'none', autoCorrect: false } as const;

interface FieldProps {
  saver: DraftSaver;
  name: 'to' | 'cc' | 'bcc' | 'subject';
  label: string;
  trailing?: ReactNode;
  testID: string;
}

export function Field({ saver, name, label, trailing, testID }: FieldProps) {
  const { c } = useTheme();
  const field = useField(saver, name);
  return (
    <Line label={label}>
      <TextField
        testID={testID}
        accessibilityLabel={label}
        {...field}
        {...(name !== 'subject' && ADDRESSES)}
        {...inputColours(c)}
        style={[styles.letters, styles.input, { color: c['color-text'] }]}
      />
      {trailing}
    </Line>
  );
}

/** An `answer` opens ready to type: where the person's own words end, and above all that the hub has put into a new one. */
export function BodyField({ saver, answer, isNew }: { saver: DraftSaver; answer: boolean; isNew?: boolean }) {
  const { c } = useTheme();
  const field = useField(saver, 'body');
  const input = useRef<TextFieldHandle>(null);
  // Android scrolls to whatever takes the focus. As long as that is a single line, the lines above it stay in sight.
  const [opening, setOpening] = useState(answer && !field.readOnly);
  const [caret] = useState(() => (isNew ? 0 : endOfWords(field.value)));
  useEffect(() => {
    if (opening) input.current?.focus();
  }, [opening]);
  return (
    <TextField
      ref={input}
      testID="mail-body"
      accessibilityLabel="Message"
      placeholder="Write your message"
      multiline
      selection={opening ? { start: caret, end: caret } : undefined}
      // In the next frame, when Android has scrolled.
      onFocus={() => requestAnimationFrame(() => setOpening(false))}
      {...field}
      {...inputColours(c)}
      style={[styles.letters, styles.body, opening ? styles.single : GROWS_WITH_TEXT, { color: c['color-text'] }]}
    />
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    minHeight: 48,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  label: { minWidth: 56 },
  grows: { flex: 1 },
  letters: { padding: 0, fontFamily: FONT.regular, fontSize: TYPE.body },
  input: { flex: 1, minWidth: 0, alignSelf: 'stretch' },
  body: { minHeight: 240, lineHeight: 22, textAlignVertical: 'top' },
  single: { minHeight: 0, height: 22 },
});
