import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { threadGraphQuery } from '@/data/sessions/queries';
import type { SessionGraph } from '@/data/sessions/records';
import { counted } from '@/lib/counted';
import { toggled } from '@/lib/toggled';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { Chip } from '@/ui/components/keys/chip';
import { CardRow } from '@/ui/components/lists/card-cell';
import { RowList } from '@/ui/components/lists/row-list';
import { Wrap } from '@/ui/components/pages/wrap';
import { Detail } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { PanelFrame } from '../panel-frame';

import { GraphFileSheet } from './graph-file-sheet';
import type { GraphEntry, GraphItem } from './graph-groups';
import { fileKey, graphEntries, graphGroups, graphItems } from './graph-groups';
import { FolderHeading, TOUCHED_INSET, TouchedRow } from './graph-rows';
import type { FileKind } from './touched-files';
import { FILE_KINDS, KIND_ICON, KIND_NAMES, kindCounts } from './touched-files';

function readGraph({ files = [], edges = [] }: SessionGraph) {
  return { entries: graphEntries(files, edges), counts: kindCounts(files), imports: edges.length };
}

/** The files that the agent touched. The hub knows them, so they show while the device is offline too. */
export function GraphScreen({ id }: { id: string }) {
  const graph = useQuery({ ...threadGraphQuery(id), select: readGraph, subscribed: useFocused() });
  const [hidden, setHidden] = useState<FileKind[]>([]);
  const items = withStates(graph, ({ entries }) => graphItems(graphGroups(entries.values(), hidden)));
  const touched = graph.data?.entries.size ? graph.data : undefined;

  const [shownKey, show] = useState<string>();
  const shown = useKept<GraphEntry>(shownKey === undefined ? undefined : touched?.entries.get(shownKey));
  const { value: entry } = shown;

  function draw(item: GraphItem) {
    if (item.kind === 'folder') return <FolderHeading group={item.group} />;
    return (
      <CardRow first={item.first} last={item.last} inset={TOUCHED_INSET}>
        <TouchedRow entry={item.entry} onPress={() => show(item.entry.key)} />
      </CardRow>
    );
  }

  function follow(repo: string, path: string) {
    const key = fileKey({ repo, path });
    show(touched?.entries.has(key) ? key : undefined);
  }

  return (
    <PanelFrame id={id} panel="graph" title="Knowledge graph">
      <RowList
        testID="graph-list"
        header={touched && <GraphHead graph={touched} hidden={hidden} onHidden={setHidden} />}
        items={items}
        draw={draw}
        empty={touched ? <AllHidden /> : <NothingTouched />}
        onRefresh={graph.refetch}
      />
      {entry && (
        <GraphFileSheet
          open={shown.open}
          onClose={() => show(undefined)}
          threadId={id}
          entry={entry}
          onPick={(path) => follow(entry.file.repo, path)}
        />
      )}
    </PanelFrame>
  );
}

interface GraphHeadProps {
  graph: ReturnType<typeof readGraph>;
  hidden: FileKind[];
  onHidden: (hidden: FileKind[]) => void;
}

const GraphHead = ({ graph: { entries, counts, imports }, hidden, onHidden }: GraphHeadProps) => (
  <View style={styles.head}>
    <Detail>
      {`${counted(entries.size, 'file')} the agent touched, by folder. `}
      {imports > 0 && `${imports} imports between them.`}
    </Detail>
    <Wrap>
      {FILE_KINDS.filter((kind) => counts[kind] > 0).map((kind) => (
        <Chip
          key={kind}
          testID={`graph-kind-${kind}`}
          icon={KIND_ICON[kind]}
          label={KIND_NAMES[kind]}
          count={counts[kind]}
          selected={!hidden.includes(kind)}
          onPress={() => onHidden(toggled(hidden, kind))}
        />
      ))}
    </Wrap>
  </View>
);

const AllHidden = () => <EmptyState icon="filter" title="Every kind is switched off" body="Turn one on above." />;

const NothingTouched = () => (
  <EmptyState
    icon="graph"
    title="Nothing touched yet"
    body="As the agent reads, edits and searches, the files it touches show here, grouped by folder, with the imports between them."
  />
);

const styles = StyleSheet.create({
  head: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingTop: SPACE.sm },
});
