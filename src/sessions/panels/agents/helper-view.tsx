// One helper's conversation: what it was asked, what it did, and what it reported.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Helper } from '@/core/session/log/log-item';
import type { Thread } from '@/core/session/thread';
import type { HelperCall } from '@/data/sessions/agents/entries';
import { helperFacts, helperLabel } from '@/data/sessions/agents/words';
import { textOf } from '@/lib/wire-data';
import { Boundary } from '@/ui/components/feedback/boundary';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Press } from '@/ui/components/keys/press';
import { Badge } from '@/ui/components/marks/badge';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Aside, Caps, Detail, Txt } from '@/ui/components/text/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';

import { RightBubble } from '../../rows/bubble';
import { RowCache } from '../../rows/row-cache';
import { RowFrame, RowView } from '../../rows/row-view';
import { NotThereYet } from '../not-there-yet';

import { ReadingRows } from './reading-rows';

/**
 * A prompt over either limit is folded, and the line limit is also the height of the folded text.
 */
const SHORT_PROMPT = { characters: 220, lines: 4 };
const BADGE_TONES = { running: 'accent', done: 'neutral', failed: 'danger', stopped: 'neutral' } as const;

interface HelperViewProps {
  /** The session that the helper works for. */
  thread: Thread;
  /**
   * Undefined when the log read so far does not hold the call that started the helper.
   */
  call: HelperCall | undefined;
  /** What the helper says that it is doing now. */
  doing?: string;
  /** Why the log could not be read. */
  error: Error | null;
}

export function HelperView({ thread, call, doing, error }: HelperViewProps) {
  // Must stay above the early returns: `call` can turn up in a later render, and hooks have to run
  // in the same order each time.
  const [cache] = useState(() => new RowCache());
  // Without a call, a failed log explains why; otherwise the helper may be in an older part of the
  // log, so the words claim no more than that.
  if (!call) {
    if (error) return <NotThereYet error={error} />;
    return <EmptyState icon="users" title="This helper is not in the part of the log read so far" />;
  }
  const { helper } = call;
  const rows = cache.rows(helper.items);
  // The helper's own prompt comes first; when it is empty, the text is taken from the input of the
  // call that started it.
  const prompt = helper.prompt || textOf(call.input.prompt);
  const summary = helper.summary.trim();
  // A helper often ends by writing its report as its last text. Both sides are trimmed before they
  // are compared, so a final line break does not make the same report show twice. Any other
  // difference does show it.
  const saidAlready = helper.items.some((item) => item.type === 'text' && item.text.trim() === summary);
  const running = helper.status === 'running';

  // From top to bottom this follows the course of the work: the prompt, the rows, the report, and
  // the working line while it runs. "Nothing yet." needs no rows, no report and a helper that has
  // stopped running; a running one without rows has the working line instead. Each row has its own
  // boundary, so that one that fails to draw does not take the others with it.
  return (
    <ScrollPage testID="helper-chat" flush>
      <View>
        <RowFrame>
          <Head helper={helper} />
        </RowFrame>
        {!!prompt && (
          <RowFrame>
            <Prompt text={prompt} />
          </RowFrame>
        )}
        {rows.length === 0 && !summary && !running && (
          <RowFrame>
            <Aside>Nothing yet.</Aside>
          </RowFrame>
        )}
        <ReadingRows id={thread.id} workDir={thread.work_dir} rows={rows}>
          {rows.map((row) => (
            <Boundary key={row.key} shows={row}>
              <RowView row={row} />
            </Boundary>
          ))}
        </ReadingRows>
        {!!summary && !saidAlready && (
          <RowFrame>
            <Surface kind="flat" style={styles.report}>
              <Caps>Its report</Caps>
              <Markdown text={summary} />
            </Surface>
          </RowFrame>
        )}
        {running && (
          <RowFrame>
            <View testID="helper-working" style={[styles.line, styles.working]}>
              <LiveDot live />
              <Detail numberOfLines={2} style={styles.grow}>
                {doing?.trim() || 'Working…'}
              </Detail>
            </View>
          </RowFrame>
        )}
      </View>
    </ScrollPage>
  );
}

/**
 * The name, status and facts of the helper. The badge looks its tone up by status, so a new status
 * needs an entry in `BADGE_TONES`.
 */
function Head({ helper }: { helper: Helper }) {
  // `helperFacts` reads the number of tools under the name `calls`, hence the renaming.
  const facts = helperFacts({ ...helper, calls: helper.tools });
  return (
    <>
      <View style={styles.line}>
        <Txt variant="heading" style={styles.grow}>
          {helper.description || 'Helper'}
        </Txt>
        <Badge label={helperLabel(helper.status)} tone={BADGE_TONES[helper.status]} />
      </View>
      <Line variant="small" tone="muted" text={facts} />
    </>
  );
}

/**
 * Shows a long prompt folded until it is pressed. The folded form is plain text because the cut is
 * made by `numberOfLines` on a single text; the whole form is drawn as Markdown.
 */
function Prompt({ text }: { text: string }) {
  const [whole, setWhole] = useState(false);
  // Either limit is enough: 100 characters over 5 lines is long, as 5 is more than 4, while
  // exactly 220 characters on one line is not.
  const long = text.length > SHORT_PROMPT.characters || text.split('\n').length > SHORT_PROMPT.lines;
  return (
    <RightBubble>
      <Txt variant="caps" tone="accent">
        Asked to
      </Txt>
      {long && !whole ? <Txt numberOfLines={SHORT_PROMPT.lines}>{text}</Txt> : <Markdown text={text} />}
      {long && (
        <Press testID="helper-prompt-toggle" scale={1} hitSlop={SPACE.md} onPress={() => setWhole(!whole)}>
          <Txt variant="smallStrong" tone="accent">
            {whole ? 'Show less' : 'Show full prompt'}
          </Txt>
        </Press>
      )}
    </RightBubble>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  grow: { flex: 1 },
  report: { gap: SPACE.sm, padding: SPACE.md },
  working: { paddingLeft: SPACE.sm },
});
