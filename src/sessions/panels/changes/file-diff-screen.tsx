import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import type { ThreadDiff } from '@/core/hub/threads/records';
import type { DiffSource } from '@/data/sessions/diff-source';
import { sourceLabel } from '@/data/sessions/diff-source';
import { reviewDiffQuery } from '@/data/sessions/working-copy';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import { DiffCounts } from '@/ui/code/diff-counts';
import { baseNameOf, parentOf } from '@/ui/code/file-paths';
import { StatusBadge } from '@/ui/code/status-mark';
import { InsetError } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { HIT, SPACE } from '@/ui/theme/tokens';

import { copyPath } from '../copy-path';
import { FileBar } from '../file-bar';
import { asAdvice } from '../git/git-advice';
import { NotThereYet } from '../not-there-yet';
import { changesHref, fileHref } from '../panel-links';

import { DiffLines, DiffNote } from './diff-lines';
import { DIFF_TEXT } from './diff-text';
import { findFile, parsedFiles } from './parsed-files';

interface FileDiffProps {
  id: string;
  path: string;
  repo: string;
  source: DiffSource;
}

export function FileDiff({ id, path, repo, source }: FileDiffProps) {
  const { data: answer, error } = useQuery({ ...reviewDiffQuery(id, source, repo), subscribed: useFocused() });
  const status = answer?.files.find((file) => file.path === path)?.status;
  return (
    <Screen>
      <ScreenHeader
        title={baseNameOf(path)}
        subtitle={dotted(parentOf(path), repo, sourceLabel(source))}
        parent={changesHref(id, source)}
        divider
        actions={
          <>
            <IconKey testID="diff-copy-path" icon="copy" label="Copy path" onPress={() => copyPath(path)} />
            {status !== 'deleted' && (
              <IconKey
                testID="diff-whole-file"
                icon="file"
                label="Whole file"
                onPress={() => go.to(fileHref(id, path, repo))}
              />
            )}
          </>
        }
      />
      {answer ? (
        <>
          <InsetError error={asAdvice(error)} />
          <ChangedLines path={path} answer={answer} status={status} />
        </>
      ) : (
        <NotThereYet error={asAdvice(error)} />
      )}
    </Screen>
  );
}

function ChangedLines({ path, answer, status }: { path: string; answer: ThreadDiff; status?: string }) {
  const file = findFile(parsedFiles(answer), path);
  return (
    <>
      <FileBar>
        {!!status && <StatusBadge status={status} />}
        {file && <DiffCounts added={file.added} removed={file.removed} />}
        <Caption numberOfLines={1} style={styles.hunks}>
          {!!file?.hunks.length && counted(file.hunks.length, 'hunk')}
        </Caption>
        {answer.files.length > 1 && <Stepper paths={answer.files.map((each) => each.path)} path={path} />}
      </FileBar>
      {answer.truncated && file && (
        <View style={styles.notice}>
          <Notice tone="warning" message={DIFF_TEXT.cut} />
        </View>
      )}
      <View testID="diff-lines" style={styles.lines}>
        {file ? (
          // The next file starts at its top.
          <DiffLines key={path} file={file} />
        ) : (
          <DiffNote>{answer.truncated ? DIFF_TEXT.cut : DIFF_TEXT.none}</DiffNote>
        )}
      </View>
    </>
  );
}

function Stepper({ paths, path }: { paths: string[]; path: string }) {
  const at = paths.indexOf(path);
  const stepTo = (file: string | undefined) => ({
    size: HIT - 10,
    disabled: at < 0 || file === undefined,
    onPress: () => router.setParams({ file }),
  });
  return (
    <View style={styles.stepper}>
      <IconKey testID="diff-previous" icon="chevronUp" label="Previous file" {...stepTo(paths[at - 1])} />
      <Txt variant="caption" tone="muted">{`${at + 1} of ${paths.length}`}</Txt>
      <IconKey testID="diff-next" icon="chevronDown" label="Next file" {...stepTo(paths[at + 1])} />
    </View>
  );
}

const styles = StyleSheet.create({
  hunks: { flex: 1 },
  lines: { flex: 1 },
  notice: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
  stepper: { flexDirection: 'row', alignItems: 'center', marginRight: -SPACE.sm },
});
