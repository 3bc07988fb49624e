import { StyleSheet } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/errors';
import type { SheetProps } from '@/ui/components/sheet';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

import { ConversationChoices } from './conversation-choices';

interface ShareInChatProps extends Pick<SheetProps, 'open' | 'onClose' | 'onDismissed' | 'title' | 'subtitle'> {
  /** Under this key the note is kept until it has been posted. */
  noteKey: string;
  /** What a pick does, and what it has done: "Share in", "Shared in". */
  action: string;
  done: string;
  post: (
    channelId: string,
    note: string,
    then: { onSuccess: () => void; onError: (error: unknown) => void },
  ) => Promise<unknown>;
  /** Why the posting failed. */
  error: Error | null;
  testID: string;
}

/** A sheet that posts something into a conversation, with a note, and then opens that. Made anew for each opening. */
export function ShareInChat({ noteKey, action, done, post, error, testID, ...sheet }: ShareInChatProps) {
  const kept = useKeptForm(noteKey, { note: '' }, { words: ['note'] });
  const { note } = kept.form;
  const stillFocused = useStillFocused();
  const [share] = useOnce(async (channelId: string, name: string) => {
    function onSuccess() {
      sheet.onClose();
      if (stillFocused()) go.to({ pathname: '/chat/[id]', params: { id: channelId } });
    }
    // The notice stands above the list, out of sight for somebody who has scrolled down.
    await kept.send(() => post(channelId, note, { onSuccess, onError: toastError }));
    showToast(`${done} ${name}`, 'success');
  });

  return (
    <WritingSheet testID={`${testID}-to-chat`} {...sheet}>
      <KeptNote kept={kept} />
      <TextBox
        testID={`${testID}-note`}
        multiline
        placeholder="Add a note (optional)"
        value={note}
        onChangeText={(typed) => kept.change({ note: typed })}
        style={styles.note}
      />
      <ConversationChoices action={action} testIDOf={(id) => `${testID}-to-${id}`} failure={error} onPick={share} />
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  note: { minHeight: 72 },
});
