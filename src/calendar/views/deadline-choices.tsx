import { useMoveDeadline } from '@/data/calendar/changes';
import { addDays } from '@/data/calendar/days';
import type { CalendarDeadline } from '@/data/calendar/records';
import { go } from '@/shell/go';
import { Chip } from '@/ui/components/chip';
import { ListRow } from '@/ui/components/list-row';
import { SheetRows } from '@/ui/components/sheet';
import { Txt } from '@/ui/components/txt';
import { Wrap } from '@/ui/components/wrap';

import { useSettle } from './use-settle';

export interface DeadlineChoicesProps {
  deadline: CalendarDeadline;
  title: string;
  onClose: () => void;
}

/** Leads to the issue or milestone that is due, and moves its day. */
export function DeadlineChoices({ deadline, title, onClose }: DeadlineChoicesProps) {
  const { source, id, project_id, day, can_move } = deadline;
  const settle = useSettle(onClose);
  const move = useMoveDeadline();
  const moveBy = (days: number) => settle(move, { source, id, day: addDays(day, days) });

  function openWork() {
    onClose();
    go[source](project_id, id);
  }

  return (
    <>
      <SheetRows>
        <ListRow
          testID={`calendar-link-${id}`}
          icon={source === 'issue' ? 'issues' : 'milestone'}
          title={title}
          subtitle={source === 'issue' ? 'Open the issue' : 'Open the milestone'}
          chevron
          onPress={openWork}
        />
      </SheetRows>
      {can_move ? (
        <Wrap>
          <Chip testID="calendar-deadline-earlier" icon="back" label="Due a day earlier" onPress={() => moveBy(-1)} />
          <Chip testID="calendar-deadline-later" icon="forward" label="Due a day later" onPress={() => moveBy(1)} />
        </Wrap>
      ) : (
        <Txt tone="muted">{"Only its project's people can move this."}</Txt>
      )}
    </>
  );
}
