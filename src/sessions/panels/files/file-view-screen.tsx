import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { threadFilesQuery } from '@/core/hub/threads/queries';
import { LAST_TURN, UNCOMMITTED } from '@/data/sessions/diff-source';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { formatSize } from '@/lib/size-words';
import { go } from '@/shell/go';
import { baseNameOf, parentOf } from '@/ui/code/file-paths';
import { StatusBadge } from '@/ui/code/status-mark';
import { copyText } from '@/ui/components/feedback/copy-text';
import { errorText, InsetError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import type { MenuAction } from '@/ui/components/sheets/action-menu';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { Caption } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

import { copyPath } from '../copy-path';
import { FileBar } from '../file-bar';
import { asAdvice } from '../git/git-advice';
import { NotThereYet } from '../not-there-yet';
import { diffHref, panelHref } from '../panel-links';

import { FileContent } from './file-content';
import { openRawFile, rawFileUrl, shareRawFile } from './raw-files';
import { useStatuses } from './use-statuses';

interface FileViewProps {
  id: string;
  path: string;
  repo: string;
  line?: number;
  /** The words to mark in the file. */
  find?: string;
}

const tellNotOpened = (error: unknown) => showToast(errorText(error, 'The file could not be opened.'), 'danger');

/** One file of a working copy, as the session's device has it now. */
export function FileView({ id, path, repo, line, find }: FileViewProps) {
  const { data, error } = useQuery({ ...threadFilesQuery(id, path, repo), subscribed: useFocused() });
  // A link in what an agent wrote can name a folder.
  const file = data && 'entries' in data ? null : data;
  const failure = file === null ? new Error('This is a folder, not a file.') : asAdvice(error);
  const status = useStatuses(id, repo).get(path);
  const name = baseNameOf(path);
  const text = file?.text;

  const [menuOpen, setMenuOpen] = useState(false);
  const [open, opening] = useOnce((act: typeof openRawFile) => act(id, repo, path).catch(tellNotOpened));
  const copyFile = () => void copyText(text ?? '', 'File copied', 'success');
  const actions: MenuAction[] = [
    {
      id: 'share',
      label: 'Download / Share',
      detail: 'Open it in another app or save it',
      icon: 'download',
      onPress: () => open(shareRawFile),
    },
    { id: 'copy-path', label: 'Copy path', icon: 'copy', onPress: () => copyPath(path) },
    { id: 'copy-file', label: 'Copy file', icon: 'file', hidden: text === undefined, onPress: copyFile },
    {
      id: 'diff',
      label: 'See its changes',
      detail: 'Not committed yet',
      icon: 'diff',
      hidden: !status,
      onPress: () => go.to(diffHref(id, path, repo, UNCOMMITTED)),
    },
    {
      id: 'turn',
      label: 'What the last turn changed',
      icon: 'diff',
      hidden: !status,
      onPress: () => go.to(diffHref(id, path, repo, LAST_TURN)),
    },
  ];

  return (
    <Screen>
      <ScreenHeader
        title={name}
        subtitle={dotted(parentOf(path), repo)}
        parent={panelHref(id, 'files', { repo })}
        divider
        actions={
          <>
            {text !== undefined && <IconKey testID="file-copy" icon="copy" label="Copy file" onPress={copyFile} />}
            <IconKey testID="file-more" icon="more" label="More" onPress={() => setMenuOpen(true)} />
          </>
        }
      />
      {file ? (
        <>
          <InsetError error={failure} />
          <FileBar>
            {!!status && <StatusBadge status={status} />}
            <Caption>
              {dotted(formatSize(file.size), text !== undefined && counted(text.split(/\n(?!$)/).length, 'line'))}
            </Caption>
          </FileBar>
          <FileContent
            file={file}
            name={name}
            rawPath={rawFileUrl(id, repo, path)}
            line={line}
            find={find}
            onOpen={() => open(openRawFile)}
            opening={opening}
          />
        </>
      ) : (
        <NotThereYet error={failure} />
      )}
      <ActionMenu open={menuOpen} onClose={() => setMenuOpen(false)} title={name} subtitle={path} actions={actions} />
    </Screen>
  );
}
