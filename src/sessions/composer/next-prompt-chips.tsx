import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DRAFT_KEYS, fillDraft, useDraftFact } from '@/common/drafts/drafts';
import { nextPromptsQuery } from '@/core/hub/threads/queries';
import type { ThreadState } from '@/core/session/thread';
import { usePreferences } from '@/data/preferences/queries';
import { eventsFact, useLog } from '@/data/sessions/use-log';
import { Chip } from '@/ui/components/keys/chip';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { RowPress } from '@/ui/components/lists/row-press';
import { Icon } from '@/ui/components/marks/icon';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { Line } from '@/ui/components/text/line';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { withoutUnseen } from '@/ui/components/text/verbatim-text';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { NextPrompt, Offer } from './next-prompts';
import {
  dismissNextPrompts,
  lastMessageSeq,
  offeredPrompts,
  promptIcon,
  promptKey,
  promptReason,
  stillThinking,
  useDismissedNextPrompts,
} from './next-prompts';

interface NextPromptChipsProps {
  threadId: string;
  state: ThreadState;
  /** Whether messages wait in the session's queue. */
  busy: boolean;
}

const lastMessageIn = eventsFact(lastMessageSeq);

const fillLabel = (prompt: NextPrompt) => `${promptReason(prompt).source}: put “${prompt.text}” in the box`;

/** What the person may want to say next. A tap only fills the box. */
export function NextPromptChips({ threadId, state, busy }: NextPromptChipsProps) {
  const draftKey = DRAFT_KEYS.session(threadId);
  const { data: next } = useQuery(nextPromptsQuery(threadId));
  const hasFiles = useDraftFact(draftKey, ({ attachments }) => attachments.length > 0);
  const offer: Offer = {
    enabled: usePreferences().next_prompts,
    next,
    state,
    lastMessageSeq: useLog(threadId, lastMessageIn) ?? 0,
    // Only whether there is a text matters. So nothing re-renders for the letters after the first.
    text: useDraftFact(draftKey, ({ text }) => text.slice(0, 1)),
    busy: busy || hasFiles,
    dismissedSeq: useDismissedNextPrompts(threadId),
  };
  const prompts = offeredPrompts(offer);

  if (next && prompts.length > 0) {
    return (
      <Offered
        prompts={prompts}
        onPick={({ text }) => fillDraft(draftKey, withoutUnseen(text))}
        onHide={() => dismissNextPrompts(threadId, next.after_seq)}
      />
    );
  }
  return stillThinking(offer) && <Caption style={styles.thinking}>Thinking of what to suggest next…</Caption>;
}

interface OfferedProps {
  prompts: NextPrompt[];
  onPick: (prompt: NextPrompt) => void;
  onHide: () => void;
}

function Offered({ prompts, onPick, onHide }: OfferedProps) {
  const [open, setOpen] = useState(false);
  // This row disappears when the box has a text, and takes the sheet with it. So the box is filled after the sheet has
  // closed.
  const { closeThen, onDismissed } = useAfterDismiss(() => setOpen(false));
  const [first, ...further] = prompts;
  return (
    <View testID="next-prompts" style={styles.chips}>
      <View style={styles.first}>
        {first && (
          <Chip
            testID="next-prompt-0"
            icon={promptIcon(first)}
            label={first.text}
            accessibilityLabel={fillLabel(first)}
            onPress={() => onPick(first)}
          />
        )}
      </View>
      <Key
        testID="next-prompts-more"
        label={further.length > 0 ? `+${further.length} more` : 'Why?'}
        accessibilityLabel={further.length > 0 ? `${further.length} more suggestions and why` : 'Why is this suggested'}
        kind="quiet"
        size="sm"
        onPress={() => setOpen(true)}
      />
      <IconKey testID="next-prompts-dismiss" icon="close" label="Hide the suggestions" size={30} onPress={onHide} />
      <Sheet
        testID="next-prompts-sheet"
        open={open}
        onClose={() => setOpen(false)}
        onDismissed={onDismissed}
        title="Suggested next messages"
        subtitle="A tap puts it in the box to edit; nothing is sent by itself."
      >
        <SheetRows>
          {prompts.map((prompt, at) => (
            <PromptOption
              key={promptKey(prompt)}
              prompt={prompt}
              place={at}
              onPress={() => closeThen(() => onPick(prompt))}
            />
          ))}
        </SheetRows>
      </Sheet>
    </View>
  );
}

function PromptOption({ prompt, place, onPress }: { prompt: NextPrompt; place: number; onPress: () => void }) {
  const { c } = useTheme();
  const { source, detail } = promptReason(prompt);
  return (
    <RowPress
      testID={`next-prompt-option-${place}`}
      accessibilityLabel={fillLabel(prompt)}
      onPress={onPress}
      style={styles.option}
    >
      <View style={[styles.tile, { backgroundColor: c['color-accent-soft'] }]}>
        <Icon name={promptIcon(prompt)} color={c['color-accent-ink']} />
      </View>
      <View style={styles.words}>
        <Txt variant="strong">{prompt.text}</Txt>
        <Detail>{source}</Detail>
        <Line variant="small" tone="faint" text={detail} />
      </View>
    </RowPress>
  );
}

const styles = StyleSheet.create({
  thinking: { paddingHorizontal: SPACE.sm },
  chips: { flexDirection: 'row', alignItems: 'center' },
  first: { flex: 1, flexDirection: 'row' },
  option: { flexDirection: 'row', gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  tile: { alignItems: 'center', justifyContent: 'center', width: 32, height: 32, borderRadius: RADIUS.pill },
  words: { flex: 1, gap: SPACE.xxs },
});
