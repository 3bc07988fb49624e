import { useQuery } from '@tanstack/react-query';

import { threadQuery } from '@/core/hub/threads/queries';
import { titleOf } from '@/sessions/home/session-words';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { shareFile } from '@/ui/files/local-files';
import { useKept } from '@/ui/hooks/use-kept';

import { addShotToSession, keepShot } from './screenshots';

export interface Shot {
  png: string;
  /** The device's name. */
  name: string;
}

async function share({ png, name }: Shot) {
  try {
    await shareFile(keepShot(png, name));
  } catch {
    showToast('The screenshot could not be shown', 'danger');
  }
}

async function addToSession(threadId: string, { png, name }: Shot) {
  try {
    await addShotToSession(threadId, keepShot(png, name));
    showToast("Added to the session's message", 'success');
  } catch (error) {
    toastError(error);
  }
}

/** The menu is open while there is a screenshot. The chosen action keeps the screenshot until the menu has gone. */
export function ShotMenu({ shot, threadId, onClose }: { shot?: Shot; threadId: string; onClose: () => void }) {
  const { value: name, open } = useKept(shot?.name);
  // The screen of a computer's devices chooses a session by itself, so the menu says which one it is.
  const { data: session = 'the session' } = useQuery({
    ...threadQuery(threadId),
    select: (thread) => `“${titleOf(thread)}”`,
  });
  return (
    <ActionMenu
      testID="device-shot-menu"
      open={open}
      onClose={onClose}
      title="Screenshot"
      subtitle={name ?? ''}
      actions={[
        {
          id: 'share',
          icon: 'download',
          label: 'Save or share',
          detail: 'Save to Photos, AirDrop, or send it',
          onPress: () => shot && share(shot),
        },
        {
          id: 'session',
          icon: 'paperclip',
          label: "Add to the session's message",
          detail: `It waits in the box under ${session}`,
          onPress: () => shot && addToSession(threadId, shot),
        },
      ]}
    />
  );
}
