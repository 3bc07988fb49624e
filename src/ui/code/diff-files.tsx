import { View } from 'react-native';

import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

import { DiffFileCard } from './diff-file-card';
import type { DiffFile } from './parse-diff';

const OPEN_AT_FIRST = 3;

/** The files of a change, with their totals above them. */
export function DiffFiles({ files }: { files: DiffFile[] }) {
  const added = files.reduce((sum, file) => sum + file.added, 0);
  const removed = files.reduce((sum, file) => sum + file.removed, 0);
  return (
    <View style={{ gap: SPACE.sm }}>
      <Txt variant="caption" tone="muted">
        {files.length} {files.length === 1 ? 'file' : 'files'} ·{' '}
        <Txt variant="caption" tone="success">{`+${added}`}</Txt>{' '}
        <Txt variant="caption" tone="danger">{`−${removed}`}</Txt>
      </Txt>
      {keyed(files).map(([key, file], index) => (
        <DiffFileCard key={key} file={file} initiallyOpen={index < OPEN_AT_FIRST} />
      ))}
    </View>
  );
}

/** A card belongs to its path. Git names one path twice when a file became a link, so the key counts them. */
function keyed(files: DiffFile[]): [string, DiffFile][] {
  const seen = new Map<string, number>();
  return files.map((file) => {
    const before = seen.get(file.path) ?? 0;
    seen.set(file.path, before + 1);
    return [`${before} ${file.path}`, file];
  });
}
