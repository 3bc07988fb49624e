import { moveRecordLine } from '@/core/session/asks/session-move';
import { useAnswerSessionMove } from '@/data/sessions/moves';
import { Caption, Detail } from '@/ui/components/text/txt';
import { Verbatim } from '@/ui/components/text/verbatim';

import type { RowOf } from '../conversation-row';
import { QuietLine } from '../quiet-line';
import { useRowActions } from '../row-actions';

import { AnswerKeys, AskCard } from './ask-card';

/** The agent wants the session to go on on another device. */
export function MoveCard({ row: { key, card } }: { row: RowOf<'move'> }) {
  const answer = useAnswerSessionMove(useRowActions().threadId);
  const { askId, state, from, to, prompt } = card;

  if (state !== 'asked') {
    return (
      <QuietLine
        icon={state === 'moved' ? 'checkCircle' : state === 'failed' ? 'alert' : 'machine'}
        tone={state === 'failed' ? 'danger' : 'muted'}
        text={moveRecordLine(card)}
        lines={0}
      />
    );
  }
  return (
    <AskCard testID={`move-${key}`} icon="machine" head={`Move this session to ${to}?`} variant="strong">
      <Detail>{`The agent asks to continue this session on ${to} instead of ${from}.`}</Detail>
      {!!prompt && <Verbatim label="First message" text={prompt} />}
      <Caption>
        {"Nothing moves unless you accept. It starts when the agent's turn ends; this message goes first there."}
      </Caption>
      <AnswerKeys
        yes={{ label: 'Accept', testID: `move-accept-${key}` }}
        no={{ label: 'Decline', testID: `move-decline-${key}` }}
        error={answer.error}
        onAnswer={(accept) => answer.mutateAsync({ askId, accept })}
      />
    </AskCard>
  );
}
