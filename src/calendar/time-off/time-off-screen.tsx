import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { useDecideTimeOff, useRequestTimeOff } from '@/data/calendar/changes';
import { dayOr } from '@/data/calendar/days';
import { calendarSettingsQuery } from '@/data/calendar/queries';
import type { TimeOff, TimeOffRequest } from '@/data/calendar/records';
import { toastError } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Chip } from '@/ui/components/keys/chip';
import { Screen } from '@/ui/components/pages/screen';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { Wrap } from '@/ui/components/pages/wrap';
import { Aside } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import { DayTimeField } from '../day-time-field';
import { FormHeader, useLeave } from '../form-header';

import type { TimeOffForm } from './time-off-body';
import { TIME_OFF_KINDS, timeOffBody } from './time-off-body';

function newForm(wanted?: string): TimeOffForm {
  const day = dayOr(wanted, new Date());
  return { kind: 'vacation', from: day, to: day, note: '' };
}

export function TimeOffScreen({ day }: { day?: string }) {
  const needsApproval = useQuery(calendarSettingsQuery).data?.approval_needed;
  const [blank] = useState(() => newForm(day));
  const kept = useKeptForm('new-time-off', blank, {
    words: ['note'],
    together: ['from', 'to'],
    named: day ? ['from'] : [],
  });
  const { form, change } = kept;
  const { body, problem } = timeOffBody(form);

  const { mutateAsync } = useRequestTimeOff();
  const { mutate: decide } = useDecideTimeOff();
  const leave = useLeave();
  const [save, saving] = useOnce((request: TimeOffRequest) => {
    const ask = () => mutateAsync(request);
    function then({ status }: TimeOff, isOpen: boolean) {
      if (isOpen) leave();
      showToast(status === 'pending' ? 'Asked: waiting for approval' : 'Time off added', 'success');
    }
    // Time off cannot be changed.
    async function askInPlaceOf({ id }: TimeOff) {
      const made = await ask();
      decide({ id, decision: 'cancel' });
      return made;
    }
    return kept.send(ask, then, askInPlaceOf).catch(toastError);
  });

  return (
    <Screen>
      <FormHeader
        title="Time off"
        save={{
          testID: 'off-save',
          label: needsApproval ? 'Ask' : 'Add',
          busy: saving,
          disabled: !body,
          onPress: () => body && save(body),
        }}
      />
      <ScrollPage>
        <KeptNote kept={kept} />
        <Wrap>
          {TIME_OFF_KINDS.map(({ id, label }) => (
            <Chip
              key={id}
              testID={`off-kind-${id}`}
              label={label}
              selected={id === form.kind}
              onPress={() => change({ kind: id })}
            />
          ))}
        </Wrap>
        <Surface style={styles.days}>
          <DayTimeField
            testID="off-from"
            label="From"
            day={form.from}
            onDay={(from) => change({ from, to: form.to < from ? from : form.to })}
          />
          <DayTimeField testID="off-to" label="To" day={form.to} onDay={(to) => change({ to })} />
        </Surface>
        {problem && <Notice tone="warning" message={problem} />}
        <TextBox testID="off-note" label="Note" placeholder="Optional" multiline {...kept.box('note')} />
        <Aside>
          {needsApproval
            ? 'Your company approves time off: an owner or admin is asked.'
            : 'It shows on the calendar for everyone in the company.'}
        </Aside>
      </ScrollPage>
    </Screen>
  );
}

const styles = StyleSheet.create({
  days: { paddingVertical: SPACE.xs },
});
