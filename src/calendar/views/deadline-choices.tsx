import { useMoveDeadline } from '@/data/calendar/changes';
import { addDays } from '@/data/calendar/days';
import type { CalendarDeadline } from '@/data/calendar/records';
import { go } from '@/shell/go';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { Wrap } from '@/ui/components/pages/wrap';
import { SheetRows } from '@/ui/components/sheets/sheet';
import { Txt } from '@/ui/components/text/txt';

import type { LinkedWork } from '../event/event-details';

import { useSettle } from './use-settle';

export interface DeadlineChoicesProps {
  deadline: CalendarDeadline;
  work: LinkedWork[];
  onClose: () => void;
}

export function DeadlineChoices({ deadline, work, onClose }: DeadlineChoicesProps) {
  const { source, id, day, can_move } = deadline;
  const settle = useSettle(onClose);
  const move = useMoveDeadline();
  function moves(days: number) {
    const call = { source, id, day: addDays(day, days) };
    return { busy: move.isPending && move.variables.day === call.day, onPress: () => settle(move, call) };
  }

  function openWork({ kind, projectId, id }: LinkedWork) {
    onClose();
    go[kind](projectId, id);
  }

  return (
    <>
      <SheetRows>
        {work.map((one) => (
          <ListRow
            key={one.id}
            testID={`calendar-link-${one.id}`}
            icon={one.kind === 'issue' ? 'issues' : 'milestone'}
            title={one.label}
            subtitle={one.kind === 'issue' ? 'Open the issue' : 'Open the milestone'}
            chevron
            onPress={() => openWork(one)}
          />
        ))}
      </SheetRows>
      {can_move ? (
        <Wrap>
          <Key testID="calendar-deadline-earlier" icon="back" label="Due a day earlier" size="sm" {...moves(-1)} />
          <Key testID="calendar-deadline-later" icon="forward" label="Due a day later" size="sm" {...moves(1)} />
        </Wrap>
      ) : (
        <Txt tone="muted">{"Only its project's people can move this."}</Txt>
      )}
    </>
  );
}
