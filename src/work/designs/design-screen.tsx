/*
 * Reads one design by its id and shows its frames one at a time. The query feeds the header and,
 * through `QueryState`, the `Frames` below it. `Frames` holds the choice of frame and version and
 * hands it down to the stepper and the page. A press on a chip or in the stepper comes back as a
 * new choice, which redraws both.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { designQuery } from '@/data/designs/queries';
import type { DesignFrame } from '@/data/designs/records';
import { DESIGN_WORDS, designLine, frameSize } from '@/data/designs/words';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ChipRow } from '@/ui/components/keys/chip';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Line } from '@/ui/components/text/line';
import { Caption } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { FramePage } from './frame-page';
import { VersionStepper } from './version-stepper';

/** Looks through a design: frame by frame, and each version by version. */
export function DesignScreen({ designId }: { designId: string }) {
  // While the screen is out of focus the query is not subscribed, so news in the cache does not
  // redraw it.
  const read = useQuery({ ...designQuery(designId), subscribed: useFocused() });
  const { data: design } = read;
  // Undefined until the design has been read, so the chat key is absent until then.
  const chat = design?.thread_id;
  return (
    <Screen>
      <ScreenHeader
        title={design?.title ?? 'Design'}
        subtitle={design && designLine({ ...design, frames: design.frames ?? [] })}
        keys={!!chat && <Key icon="chat" label={DESIGN_WORDS.chat} size="sm" onPress={() => go.session(chat)} />}
      />
      <ScrollPage onRefresh={read.refetch}>
        <QueryState query={read} failure={DESIGN_WORDS.notFound} rows={3}>
          {({ frames = [] }) => (
            <>
              <Line variant="small" tone="muted" text={!chat && DESIGN_WORDS.noChat} />
              <Frames frames={frames} />
            </>
          )}
        </QueryState>
      </ScrollPage>
    </Screen>
  );
}

function Frames({ frames }: { frames: DesignFrame[] }) {
  // Frame and version are one value, so picking another frame also drops the version. An absent
  // `version` stands for the newest.
  const [chosen, setChosen] = useState<{ id: string; version?: number }>();
  // A chosen frame that has left the list gives way to the first one; only an empty list leaves
  // `frame` undefined.
  const frame = frames.find(({ id }) => id === chosen?.id) ?? frames[0];
  if (!frame) return <EmptyState icon="palette" title={DESIGN_WORDS.noFrames} body={DESIGN_WORDS.noFramesBody} />;
  // The chosen version belongs to its frame, and says nothing about another frame in its place.
  const viewed = chosen?.id === frame.id ? chosen.version : undefined;
  // The key on `FramePage` mounts it anew for each frame. Without it, the page kept while the next
  // one loads could belong to the frame before. With no version picked, the page follows
  // `current_version`: when that goes from 4 to 5, so does the page.
  return (
    <>
      {frames.length > 1 && (
        <ChipRow
          items={frames.map(({ id, name }) => ({ id, label: name }))}
          selected={frame.id}
          onSelect={(id) => setChosen({ id })}
        />
      )}
      <Caption style={styles.size}>{frameSize(frame)}</Caption>
      <VersionStepper frame={frame} viewed={viewed} onVersion={(version) => setChosen({ id: frame.id, version })} />
      <FramePage key={frame.id} frame={frame} version={viewed ?? frame.current_version} />
    </>
  );
}

const styles = StyleSheet.create({
  size: { textAlign: 'center' },
});
