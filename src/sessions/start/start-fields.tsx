import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import type { DraftMessage } from '@/common/drafts/draft';
import { draftFiles, useDraftFact } from '@/common/drafts/drafts';
import { AgentMark } from '@/common/models/agent-mark';
import { whenArrived } from '@/core/hub/changes/posts';
import { useStartThread } from '@/core/hub/threads/changes';
import type { Thread } from '@/core/session/thread';
import { choiceLabel, placeOf } from '@/data/models/places';
import { rememberChoice } from '@/data/models/remembered-choice';
import { Composer } from '@/sessions/composer/composer';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Badge } from '@/ui/components/marks/badge';
import { Caption, Detail } from '@/ui/components/text/txt';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { ChoiceChip } from './choice-chip';
import { ChoiceRail } from './choice-rail';
import { CHECKOUT_HINT } from './rail-repos';
import { startBlocked } from './start-body';
import type { StartForm } from './start-form';
import { formBody, startHint } from './start-form';
import { rememberStartProject, startProjectStore } from './start-project';
import { chipLabel, modeList, openByText } from './start-words';
import type { Choose } from './use-start-form';

interface StartFieldsProps {
  form: StartForm;
  draftKey: string;
  autoFocus: boolean;
  choose: Choose;
  onOpen: (sheet: string) => void;
}

export function StartFields({ form, draftKey, autoFocus, choose, onOpen }: StartFieldsProps) {
  const { projectId, device, issue, choice, places, also } = form;
  const start = useStartThread();
  const whenFocused = useWhenFocused();
  const blocked = useDraftFact(draftKey, (draft) => {
    const { ids, uploading } = draftFiles(draft);
    return startBlocked({ text: draft.text, attachments: ids, also }, uploading);
  });

  function started({ id }: Thread) {
    rememberChoice(device.id, choice);
    rememberStartProject(startProjectStore, projectId);
    choose({ also: [] });
    whenFocused(() => router.replace({ pathname: '/session/[id]', params: { id } }));
  }
  const submit = (message: DraftMessage) =>
    start.mutateAsync(formBody(form, message)).then(started, (error: Error) => {
      whenArrived(error, started);
      throw error;
    });

  return (
    <>
      {issue && (
        <View testID="new-session-issue" style={styles.issue}>
          <Badge label={issue.ref} tone="accent" icon="issues" />
          <Detail numberOfLines={1} style={styles.title}>
            {issue.title}
          </Detail>
        </View>
      )}
      <Composer
        testID="new-session"
        draftKey={draftKey}
        action="Start"
        projectId={projectId}
        machineId={device.id}
        account={choice.account}
        autoFocus={autoFocus}
        ready={device.online && blocked === null && !form.branchProblem}
        busy={start.isPending}
        hint={startHint(form, blocked)}
        onSubmit={submit}
        accessories={
          <ChoiceChip
            sheet="model"
            tone="accent"
            leading={<AgentMark provider={choice.provider} size={18} lit />}
            label={chipLabel(placeOf(places, choice)?.models ?? [], choice.model, choice.effort)}
            accessibilityLabel={`Agent and model: ${choiceLabel(places, choice)}. Change`}
            onOpen={onOpen}
          />
        }
      />
      <ChoiceRail form={form} onOpen={onOpen} />
      {!form.inWorktree && form.rail.length > 0 && <Caption>{CHECKOUT_HINT}</Caption>}
      {!device.mine && device.access && (
        <Caption>
          {`${openByText(device)}: your session gets a worktree of its own there. Modes: ${modeList(device.access.modes)}.`}
        </Caption>
      )}
      <ErrorNotice error={start.error} />
      <Caption>Type / for commands and skills. The device names the branch and the session from what you ask.</Caption>
    </>
  );
}

const styles = StyleSheet.create({
  issue: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  title: { flex: 1 },
});
