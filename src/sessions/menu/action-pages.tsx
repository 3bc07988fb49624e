// The short pages of the session's sheet: its menu, and the three that ask before they change the session.
import type { Ref } from 'react';
import { useRef } from 'react';

import type { SnoozeChoice } from '@/data/sessions/snooze';
import { SNOOZE_CHOICES, SNOOZE_LABELS } from '@/data/sessions/snooze';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { SheetRows } from '@/ui/components/sheets/sheet';
import { Detail, Txt } from '@/ui/components/text/txt';
import { useFollowedValue } from '@/ui/hooks/use-followed-value';
import { useOnce } from '@/ui/hooks/use-once';

import { DeviceAllowedRows } from './device-allowed-rows';
import type { MenuEntry } from './menu-entries';

/**
 * Ids whose rows carry a chevron. The sheet's `choose` opens a page for these same three, so a
 * change there needs the same change here. It also opens a page for archiving, which has no
 * chevron.
 */
const LEAD_ON = new Set(['snooze', 'share', 'moveDevice']);

interface MenuPageProps {
  threadId: string;
  entries: MenuEntry[];
  onChoose: (id: string) => void;
}

/**
 * The rows keep the order of `entries`, and what an id leads to is left wholly to `onChoose`. The
 * device rows below them load their own data and may draw nothing.
 */
export const MenuPage = ({ threadId, entries, onChoose }: MenuPageProps) => (
  <>
    <SheetRows>
      {entries.map(({ id, label, icon, detail, danger }) => (
        <ListRow
          key={id}
          testID={`menu-${id}`}
          icon={icon}
          title={label}
          subtitle={detail}
          tone={danger ? 'danger' : 'text'}
          chevron={LEAD_ON.has(id)}
          onPress={() => onChoose(id)}
        />
      ))}
    </SheetRows>
    <DeviceAllowedRows threadId={threadId} />
  </>
);

interface RenamePageProps {
  title: string;
  busy: boolean;
  /**
   * A returned promise is awaited before the page closes, so it should settle only when the title
   * has been saved or has failed to save.
   */
  onRename: (text: string) => unknown;
  onClose: () => void;
  ref: Ref<TextFieldHandle>;
}

export function RenamePage({ title, busy, onRename, onClose, ref }: RenamePageProps) {
  // The box starts from the session's title, and from there `text` is what the page shows and
  // saves.
  const [text, setText] = useFollowedValue(title);
  // The newest typed text, readable from a rename that is already running. It is undefined until
  // the first keystroke, and then the submitted text counts as the newest.
  const typed = useRef<string>(undefined);
  // `text` is fixed at the render in which the press came. Save "Plan A", type "Plan B" during the
  // wait, and `text` is still "Plan A" while the ref says "Plan B", so the page stays open. A
  // rejected rename never gets to the comparison, which also keeps the page open.
  const [rename] = useOnce(async () => {
    await onRename(text);
    // If another title was typed meanwhile, that one is not saved yet, and the page stays.
    if ((typed.current ?? text) === text) onClose();
  });
  return (
    <>
      <TextBox
        ref={ref}
        testID="rename-title"
        accessibilityLabel="Title"
        autoFocus
        selectTextOnFocus
        returnKeyType="done"
        value={text}
        onChangeText={(now) => {
          // The ref is set along with the state because a running rename cannot see state from
          // later renders.
          typed.current = now;
          setText(now);
        }}
        onSubmitEditing={rename}
      />
      <Key
        testID="rename-save"
        label="Save"
        kind="primary"
        wide
        busy={busy}
        disabled={text.trim() === '' || text.trim() === title}
        onPress={rename}
      />
    </>
  );
}

export function SnoozePage({ onSnooze }: { onSnooze: (choice: SnoozeChoice) => unknown }) {
  // One guard serves all the rows: while the promise of one choice is open, a press on another row
  // does nothing either. The page does not close itself; that is up to whoever handles `onSnooze`.
  const [snooze] = useOnce(onSnooze);
  return (
    <>
      <Detail>It leaves the list until then, and comes back unread.</Detail>
      <SheetRows>
        {SNOOZE_CHOICES.map((choice) => (
          <ListRow
            key={choice}
            testID={`snooze-${choice}`}
            icon="calendar"
            title={SNOOZE_LABELS[choice]}
            onPress={() => snooze(choice)}
          />
        ))}
      </SheetRows>
    </>
  );
}

interface ArchivePageProps {
  title: string;
  busy: boolean;
  onArchive: () => unknown;
  onCancel: () => void;
}

export function ArchivePage({ title, busy, onArchive, onCancel }: ArchivePageProps) {
  // The wrapper calls `onArchive` without arguments, whatever the key passes to its press handler.
  const [archive] = useOnce(() => onArchive());
  return (
    <>
      <Txt tone="muted">
        {`“${title || 'Session'}” leaves the list. You can find it again in the archive, and unarchive it to go on.`}
      </Txt>
      <Key testID="archive-confirm" label="Archive" icon="archive" kind="danger" wide busy={busy} onPress={archive} />
      <Key testID="archive-cancel" label="Cancel" kind="quiet" wide onPress={onCancel} />
    </>
  );
}
