/*
 * Shows what is known about one touched file in a sheet: its kind, how it was touched, its
 * branches, summary, symbols and import links. Everything comes from the GraphEntry it is given,
 * and nothing is fetched here. Parts without content are left out. Tapping a linked file reports
 * its path through onPick, and the key at the bottom closes the sheet and goes to the file.
 */
import { StyleSheet, View } from 'react-native';

import type { FileSymbol } from '@/data/sessions/records';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import { baseNameOf, parentOf } from '@/ui/code/file-paths';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Badge } from '@/ui/components/marks/badge';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { Aside, Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { fileHref } from '../panel-links';

import type { GraphEntry } from './graph-groups';
import { KIND_NAMES, KIND_TONE, touchedWords } from './touched-files';

/**
 * Caps the lines, not the count in the heading: with 11 symbols the heading says 11, eight are
 * listed and "+3 more" follows.
 */
const MOST_SYMBOLS = 8;

interface GraphFileSheetProps {
  open: boolean;
  onClose: () => void;
  threadId: string;
  /**
   * Its `imports` and `importedBy` are plain paths within the same repository, as graphEntries
   * collects them.
   */
  entry: GraphEntry;
  /** Called with a file that this one imports, or that imports this one. */
  onPick: (path: string) => void;
}

export function GraphFileSheet({ open, onClose, threadId, entry, onPick }: GraphFileSheetProps) {
  const { file, kind, imports, importedBy } = entry;
  const { repo, path, lang, summary } = file;
  // An empty list joins to an empty string, which is what hides the branch line below.
  const branches = file.branches.join(', ');

  // Closes before navigating, so the sheet is not still open when the person comes back from the
  // file.
  function openFile() {
    onClose();
    go.to(fileHref(threadId, path, repo));
  }

  // The branch line depends on the kind: a new file on two branches reads "Only on x, y so far",
  // any other kind just "On x, y".
  return (
    <Sheet
      testID="graph-file-sheet"
      open={open}
      onClose={onClose}
      title={baseNameOf(path)}
      subtitle={dotted(repo, parentOf(path))}
    >
      <View style={styles.badges}>
        <Badge label={KIND_NAMES[kind]} tone={KIND_TONE[kind]} />
        {lang !== '' && <Badge label={lang} />}
      </View>
      <Detail>{`${touchedWords(file)}.`}</Detail>
      {branches !== '' && (
        <Aside>{kind === 'new' ? `Only on ${branches} so far: not on the base branch yet.` : `On ${branches}`}</Aside>
      )}
      {summary !== '' && <Txt>{summary}</Txt>}
      {file.symbols.length > 0 && <Symbols symbols={file.symbols} />}
      <Linked label="Imports" testID="graph-import" icon="arrowRight" paths={imports} onPick={onPick} />
      <Linked label="Imported by" testID="graph-importer" icon="arrowLeft" paths={importedBy} onPick={onPick} />
      <Key testID="graph-open-file" icon="file" label="Open file" kind="primary" wide onPress={openFile} />
    </Sheet>
  );
}

/**
 * The key joins `n` and `l`, so symbols with the same `n` stay apart as long as their `l` differs.
 */
const Symbols = ({ symbols }: { symbols: FileSymbol[] }) => (
  <View style={styles.symbols}>
    <SectionHeader label="Names in the file" count={symbols.length} />
    {symbols.slice(0, MOST_SYMBOLS).map(({ k, n, l }) => (
      <Txt key={`${n}:${l}`} variant="monoSmall" numberOfLines={1}>
        <Txt variant="monoSmall" tone="faint">{`${k} `}</Txt>
        {n}
      </Txt>
    ))}
    {symbols.length > MOST_SYMBOLS && <Aside>{`+${symbols.length - MOST_SYMBOLS} more`}</Aside>}
  </View>
);

/**
 * Takes the type of onPick from the sheet's props, so the two signatures cannot drift apart.
 */
interface LinkedProps extends Pick<GraphFileSheetProps, 'onPick'> {
  label: string;
  icon: IconName;
  paths: string[];
  testID: string;
}

/**
 * An empty list yields false, which React draws as nothing, heading included. Rows are keyed by
 * position because a path may occur twice: graphEntries adds one for each edge without removing
 * duplicates. The full path, not the shortened title, goes to onPick.
 */
const Linked = ({ label, icon, paths, testID, onPick }: LinkedProps) =>
  paths.length > 0 && (
    <View>
      <SectionHeader label={label} count={paths.length} />
      <SheetRows>
        {paths.map((path, at) => (
          <ListRow
            key={at}
            testID={`${testID}-${path}`}
            icon={icon}
            title={baseNameOf(path)}
            subtitle={parentOf(path)}
            onPress={() => onPick(path)}
          />
        ))}
      </SheetRows>
    </View>
  );

const styles = StyleSheet.create({
  badges: { flexDirection: 'row', gap: SPACE.sm },
  symbols: { gap: SPACE.xs, paddingBottom: SPACE.xs },
});
