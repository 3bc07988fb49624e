/*
 * Brings together four queries, for sessions, automation questions, digests and the inbox, and
 * shows them in one list. Their counts make up `waiting`, which gives the subtitle and decides
 * whether all is clear. Their contents become items of different kinds, which `draw` turns into
 * rows. A chain of flags, from `listed` to `settled`, tells how much has been answered:
 * placeholder rows stand until it is settled, and a count of zero is believed only when `known`.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { membersQuery } from '@/core/hub/people/queries';
import { threadsQuery } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';
import { automationQuestionsQuery, digestsQuery } from '@/data/automations/queries';
import { inboxQuery } from '@/data/chat/queries';
import type { Mention } from '@/data/chat/records';
import { useProjectKey } from '@/data/projects/use-project-key';
import { useNeedsYou } from '@/sessions/home/cards/use-needs-you';
import { useSessionMenu } from '@/sessions/home/row-menu';
import type { SessionCell } from '@/sessions/home/session-cells';
import { sessionCells } from '@/sessions/home/session-cells';
import { SessionInCard } from '@/sessions/home/session-in-card';
import { useSections } from '@/sessions/home/use-sections';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { CardRow } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { TITLE_INSET } from '@/ui/components/lists/list-row';
import { RowList } from '@/ui/components/lists/row-list';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Aside, EMPTY_LINE } from '@/ui/components/text/txt';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useSettled } from '@/ui/hooks/use-settled';
import { IssueCell } from '@/work/issues/issue-cell';

import { AutomationInbox } from './automation-inbox';
import type { InboxItem, Waiting } from './inbox-items';
import { inboxItems, inboxSubtitle, nothingWaits } from './inbox-items';
import { MentionMenu, openMention } from './mention-menu';
import { MentionRow } from './mention-row';

/**
 * One array for all renders, so that the hooks that take `threads` do not see a new list each time
 * while there is no data.
 */
const NO_THREADS: Thread[] = [];
/** What stands above the mentions is little: the cards are one item of the list, and all of the automations another. */
const CARDS = { kind: 'cards', key: 'cards' } as const;
const AUTOMATIONS = { kind: 'automations', key: 'automations' } as const;
/**
 * `draw` has no case for this kind; drawing it is left to `RowList`.
 */
const LOADING = [{ kind: 'query-loading', key: 'loading' } as const];

/** All that waits for the person: sessions, automations, mentions and issues. */
export function InboxScreen() {
  const subscribed = useFocused();
  const [withRead, setWithRead] = useState(false);
  // The mention whose menu is open, or null when it is closed.
  const [held, setHeld] = useState<Mention | null>(null);

  const inbox = useQuery({ ...inboxQuery(undefined, withRead), subscribed });
  const sessions = useQuery({ ...threadsQuery(), subscribed });
  const questions = useQuery({ ...automationQuestionsQuery, subscribed });
  const digests = useQuery({ ...digestsQuery, subscribed });
  // No flag below waits for the members: a mention may be drawn while they are still undefined.
  const { data: members } = useQuery(membersQuery);
  const projectKey = useProjectKey();
  const menu = useSessionMenu();

  const threads = sessions.data ?? NO_THREADS;
  const needs = useNeedsYou(threads);
  // A query that failed is no longer pending, so an error counts as an answer here and in
  // `answered`.
  const listed = !inbox.isPending && !sessions.isPending;
  // What the hub refuses is absent without a word.
  const answered = listed && !questions.isPending && !digests.isPending;
  // Stricter than `answered`: the inbox and the sessions must have been read without an error.
  // Otherwise their missing data would count as zero and the screen could say that nothing waits.
  const known = answered && inbox.isSuccess && sessions.isSuccess;
  // The session cards depend on `needs`, so it has to be settled as well.
  const settled = useSettled(answered && needs.settled, listed);
  // Questions and digests that come late stand below the rest, until the inbox is opened again.
  const inTime = useHeldBack(answered, answered, settled);
  const sections = useSections(threads, sessions, needs, settled);
  // Without a `needs` section no session is waiting, and the count is zero.
  const needing = sections.find(({ id }) => id === 'needs')?.data ?? NO_THREADS;
  const asked = questions.data ?? [];
  // The string changes when a question comes, goes or moves, and stays the same when equal
  // questions are read again.
  useTapsHeldFor(asked.map(({ run_id, step }) => `${run_id} ${JSON.stringify(step)}`).join());
  const unreadDigests = digests.data?.inbox ?? [];
  // The order of these keys is that of the subtitle, which walks the entries and skips zeros: with
  // 2 sessions, 1 issue and nothing else, only those two are named.
  const waiting: Waiting = {
    session: needing.length,
    mention: inbox.data?.mentions.length ?? 0,
    issue: inbox.data?.assigned.length ?? 0,
    question: asked.length,
    digest: unreadDigests.length,
  };
  // A count above zero can be told at once, even if another query is still out. When all are zero
  // and not everything is known, an empty line stands in, so that the subtitle does not claim too
  // early that nothing waits.
  const subtitle = known || !nothingWaits(waiting) ? inboxSubtitle(waiting) : EMPTY_LINE;
  const rows = inbox.data ? inboxItems(inbox.data, withRead) : [];
  // `CARDS` is in the list even when no session waits, since it carries the error notice and the
  // all-clear card.
  const above = [CARDS, ...sessionCells(needing, needing.length)];
  // Left out when both lists are empty, so that no blank item stands in the list.
  const automations = asked.length + unreadDigests.length > 0 ? [AUTOMATIONS] : [];

  function draw(item: InboxItem | SessionCell | typeof CARDS | typeof AUTOMATIONS) {
    switch (item.kind) {
      // With read mentions shown, the all-clear card is held back, since it would stand above a
      // list of them.
      case 'cards':
        return (
          <PageBlocks>
            <ErrorNotice error={inbox.error} />
            {known && !withRead && nothingWaits(waiting) && <AllClear />}
          </PageBlocks>
        );
      case 'session':
        return (
          <SessionInCard
            thread={item.thread}
            projectKey={projectKey(item.thread.project_id)}
            reason={needs.reasons.get(item.thread.id)}
            needing={item.needing}
            first={item.first}
            last={item.last}
            onAct={menu.run}
            onMenu={menu.open}
          />
        );
      case 'automations':
        return (
          <PageBlocks>
            <AutomationInbox questions={asked} digests={unreadDigests} />
          </PageBlocks>
        );
      // `inboxItems` gives this heading whenever `withRead` is set, even without mentions, so the
      // key to hide them again stays within reach.
      case 'mentions': {
        const readKey = (
          <Key
            testID="inbox-show-read"
            label={withRead ? 'Hide read' : 'Show read'}
            kind="quiet"
            size="sm"
            onPress={() => setWithRead(!withRead)}
          />
        );
        return (
          <ListHeading
            label="Mentions"
            count={item.count}
            tone={item.count > 0 ? 'accent' : 'faint'}
            action={readKey}
          />
        );
      }
      case 'no-mentions':
        return (
          <PageBlocks>
            <Aside>No unread mentions.</Aside>
          </PageBlocks>
        );
      // Only an unread mention opens the menu on a long press; a read one has no such handler.
      case 'mention': {
        const { mention, read, first, last } = item;
        return (
          <CardRow first={first} last={last} inset={TITLE_INSET}>
            <MentionRow
              mention={mention}
              projectKey={projectKey(mention.channel.project_id)}
              members={members}
              read={read}
              onPress={() => openMention(mention)}
              onLongPress={read ? undefined : () => setHeld(mention)}
            />
          </CardRow>
        );
      }
      case 'heading':
        return <ListHeading label={item.label} count={item.count} />;
      case 'issue':
        return <IssueCell issue={item.issue} first={item.first} last={item.last} />;
    }
  }

  // Until `settled`, the placeholder rows replace everything below the title, the error notice
  // included. After that the sessions come first, and `inTime` decides whether the automations go
  // above the mentions and issues or below them. A refresh asks all four queries again, but not
  // the members.
  return (
    <Screen>
      <ScreenHeader parent="/you" />
      <RowList
        testID="inbox"
        header={<LargeTitle title="Inbox" subtitleLines={2} subtitle={subtitle} />}
        items={!settled ? LOADING : [...above, ...(inTime ? [...automations, ...rows] : [...rows, ...automations])]}
        draw={draw}
        onRefresh={() => [inbox.refetch(), sessions.refetch(), questions.refetch(), digests.refetch()]}
      />
      {menu.sheet}
      <MentionMenu mention={held} onClose={() => setHeld(null)} />
    </Screen>
  );
}

const AllClear = () => (
  <EmptyState
    icon="checkCircle"
    title="All clear"
    body="Sessions that need you, messages that mention you and issues assigned to you show here."
  />
);
