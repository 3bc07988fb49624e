import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { DRAFT_KEYS, seedDraft } from '@/common/drafts/drafts';
import { NoDevice } from '@/common/first-steps/no-device';
import type { Project } from '@/core/hub/projects/records';
import { issuePrompt } from '@/data/models/prefill';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Icon } from '@/ui/components/marks/icon';
import { goBack } from '@/ui/components/pages/go-back';
import { Screen } from '@/ui/components/pages/screen';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { useSheets } from '@/ui/hooks/use-sheets';
import { HIT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { StartFields } from './start-fields';
import { StartSheets } from './start-sheets';
import type { StartParams } from './use-start-form';
import { useStartForm } from './use-start-form';

const CHIP_HEIGHT = 34;

interface NewSessionScreenProps extends StartParams {
  /** The first words, if the box is empty. */
  prompt?: string;
  /** The sheet that is open at first. */
  sheet?: string;
}

/** The first message of a session, and where and how it runs. */
export function NewSessionScreen({ prompt, sheet: firstSheet, ...params }: NewSessionScreenProps) {
  const { loaded, error, issueError, projects, project, devices, issue, form, choose } = useStartForm(params);
  const [sheet, openSheet] = useSheets(firstSheet);

  const projectId = form?.projectId ?? '';
  const draftKey = params.issue
    ? DRAFT_KEYS.issueSession(params.project ?? '', params.issue)
    : DRAFT_KEYS.newSession(projectId);
  const firstWords = issue ? issuePrompt(issue) : prompt;
  useEffect(() => {
    if (projectId) seedDraft(draftKey, firstWords);
  }, [projectId, draftKey, firstWords]);

  function content() {
    if (form) {
      return (
        <>
          <ErrorNotice error={issueError} />
          <StartFields form={form} draftKey={draftKey} autoFocus={!firstSheet} choose={choose} onOpen={openSheet} />
        </>
      );
    }
    if (!loaded) return error ? <ErrorNotice error={error} /> : <SkeletonRows rows={3} />;
    if (devices.length === 0) return <NoDevice />;
    const message =
      projects.mine.length === 0
        ? "Join a project on the web app first: a session works on a project's code."
        : 'You may start sessions in none of your projects. Ask an admin of one for the right to.';
    return <Notice tone="info" message={message} />;
  }

  return (
    <Screen testID="new-session-screen">
      <View style={styles.header}>
        <IconKey testID="close" icon="close" label="Close" onPress={goBack} />
        <Txt variant="title" accessibilityRole="header" style={styles.title}>
          New session
        </Txt>
        {project && form && <ProjectChip project={project} onPress={() => openSheet('project')} />}
      </View>
      <ScrollPage keyBelow keepsKeyboard>
        {content()}
      </ScrollPage>
      {form && (
        <StartSheets
          form={form}
          draftKey={draftKey}
          projects={projects.startable}
          devices={devices}
          choose={choose}
          sheet={(name) => ({ ...sheet(name), testID: `${name}-sheet` })}
          onOpen={openSheet}
        />
      )}
    </Screen>
  );
}

function ProjectChip({ project: { key, name }, onPress }: { project: Project; onPress: () => void }) {
  const { c, p } = useTheme();
  const largeText = useLargeText();
  return (
    <Press
      testID="project-switch"
      accessibilityLabel={`Project: ${name}. Change`}
      hitSlop={touchSlop(CHIP_HEIGHT)}
      onPress={onPress}
      style={[styles.project, { backgroundColor: p.fill, borderColor: p.border }]}
    >
      <Txt variant="monoSmall" tone="accent">
        {key}
      </Txt>
      <Line variant="smallStrong" numberOfLines={1} style={styles.name} text={!largeText && name} />
      <Icon name="chevronsUpDown" size={ICON.sm} color={c['color-faint']} />
    </Press>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: HIT + 8,
    paddingLeft: SPACE.xs,
    paddingRight: SPACE.lg,
  },
  title: { flexGrow: 1, flexShrink: 0, paddingRight: SPACE.md },
  project: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: 6,
    minHeight: CHIP_HEIGHT,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  name: { flexShrink: 1 },
});
