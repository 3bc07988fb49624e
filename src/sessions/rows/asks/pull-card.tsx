import { StyleSheet } from 'react-native';

import { askWords } from '@/data/pulls/github/action-words';
import { useAnswerPullAction } from '@/data/pulls/github/changes';
import { isMergeMethod, MERGE_METHOD_LABELS } from '@/data/pulls/github/merge';
import { REVIEW_EVENT_LABELS } from '@/data/pulls/github/reviews';
import { go } from '@/shell/go';
import { Press } from '@/ui/components/keys/press';
import { Caption, Txt } from '@/ui/components/text/txt';
import { Verbatim, VerbatimTxt } from '@/ui/components/text/verbatim';
import { SPACE } from '@/ui/theme/tokens';

import type { RowOf } from '../conversation-row';
import { QuietLine } from '../quiet-line';
import { useRowActions } from '../row-actions';

import { AnswerKeys, AskCard, Fact } from './ask-card';
import { furtherOutcome, outcomeWords } from './pull-outcome';

const verdictOf = (event: string) =>
  Object.entries(REVIEW_EVENT_LABELS).find(([known]) => known === event)?.[1] ?? event;

/** The agent wants to act on a pull request on GitHub. */
export function PullCard({ row: { key, card } }: { row: RowOf<'pull'> }) {
  const answer = useAnswerPullAction(useRowActions().threadId);
  const { state, error } = furtherOutcome(card, answer.data);
  const reference = `${card.repository}#${card.number}`;

  if (state !== 'asked') {
    return (
      <QuietLine
        icon={state === 'ok' ? 'checkCircle' : state === 'error' ? 'alert' : 'pullRequest'}
        tone={state === 'error' ? 'danger' : 'muted'}
        text={`The request to ${askWords(card.action)} ${reference} ${outcomeWords(state)}`}
        after={error}
        // An error is shown in full, as the person needs to read the reason.
        lines={error ? 0 : 2}
      />
    );
  }
  return (
    <AskCard testID={`pull-${key}`} icon="pullRequest" head={`The agent asks to ${askWords(card.action)}`}>
      {card.pullId ? (
        <Press
          accessibilityRole="link"
          accessibilityLabel={reference}
          scale={1}
          hitSlop={SPACE.md}
          onPress={() => go.pull(card.pullId, 'github')}
          style={styles.link}
        >
          <Txt variant="strong" tone="accent">
            {reference}
          </Txt>
        </Press>
      ) : (
        <Txt variant="strong">{reference}</Txt>
      )}
      {!!card.title && <VerbatimTxt variant="small">{card.title}</VerbatimTxt>}
      <Fact label="How" value={isMergeMethod(card.method) && MERGE_METHOD_LABELS[card.method]} />
      <Fact label="Verdict" value={verdictOf(card.event)} />
      <Fact label="Commit" value={card.commitTitle} />
      <Fact label="Branch" value={card.deleteBranch && 'Deleted after the merge'} />
      {!!card.body && <Verbatim text={card.body} />}
      {!!card.attribution && <Verbatim label="Orvane adds" text={card.attribution} />}
      <Caption>
        {"It reaches GitHub, where others see it, so Orvane asks every time, whatever this session's mode."}
      </Caption>
      <AnswerKeys
        yes={{ label: 'Allow', testID: `pull-allow-${key}` }}
        no={{ label: 'Decline', testID: `pull-decline-${key}` }}
        error={answer.error}
        onAnswer={(allow) => answer.mutateAsync({ actionId: card.actionId, allow })}
      />
    </AskCard>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start', maxWidth: '100%' },
});
