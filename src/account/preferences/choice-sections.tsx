// The sections of the preferences that are plain switches and choices.
import { ChoiceRow } from '@/account/setting-rows/choice-row';
import { ToggleRow } from '@/account/setting-rows/toggle-row';
import { useSavePreferences } from '@/data/preferences/changes';
import { usePreferences } from '@/data/preferences/queries';
import { NOTIFY_EVENTS, NOTIFY_LABELS, setNotify, useNotifyChoice } from '@/shell/notifications/notify-choices';
import { RowSection } from '@/ui/components/lists/row-section';

/** These stay on the phone. */
export function NotifySection() {
  // Read and written through the notification choices, not through the saved preferences that the
  // other two sections use. A new entry in NOTIFY_EVENTS brings its own switch, provided it has
  // labels.
  const wanted = useNotifyChoice();
  return (
    <RowSection label="Notifications on this phone">
      {NOTIFY_EVENTS.map((event) => (
        <ToggleRow
          key={event}
          testID={`notify-${event}`}
          {...NOTIFY_LABELS[event]}
          value={wanted[event]}
          onChange={(on) => setNotify(event, on)}
        />
      ))}
    </RowSection>
  );
}

/**
 * The ids are the values stored as session_sort. Declaring the list constant keeps them as exact
 * literal types, so a misspelt id can fail type checking.
 */
const SORTS = [
  { id: 'activity', label: 'Last activity' },
  { id: 'created', label: 'When started' },
] as const;

/**
 * The rows keep no state of their own: each shows the value from the preferences and saves a
 * change at once.
 */
export function SessionsSection() {
  const preferences = usePreferences();
  // Each switch sends only its own field, such as { confirm_archive: false }, so changing one does
  // not send along old values of the others.
  const { mutate: save } = useSavePreferences();
  return (
    <RowSection label="Sessions">
      <ToggleRow
        testID="pref-next-prompts"
        label="Suggest next messages"
        hint="When the agent finishes, a few likely next messages wait above the box. Nothing is sent by itself."
        value={preferences.next_prompts}
        onChange={(next_prompts) => save({ next_prompts })}
      />
      <ToggleRow
        testID="pref-resume"
        label="Go on after a plan limit"
        hint="When a limit stops a session, Orvane sends “continue” as soon as it resets."
        value={preferences.resume_after_limit}
        onChange={(resume_after_limit) => save({ resume_after_limit })}
      />
      <ToggleRow
        testID="pref-confirm-archive"
        label="Ask before archiving"
        value={preferences.confirm_archive}
        onChange={(confirm_archive) => save({ confirm_archive })}
      />
      <ChoiceRow
        testID="pref-sort"
        label="Sort sessions by"
        hint="Sessions that need you always come first."
        segments={SORTS}
        value={preferences.session_sort}
        onChange={(session_sort) => save({ session_sort })}
      />
    </RowSection>
  );
}

/**
 * The order is the order of the segments, and ConversationSection also relies on it: the third
 * entry is its fallback. Put a new choice elsewhere and that index may need to change.
 */
const TOOL_CALLS = [
  { id: 'show', label: 'All', hint: 'Every tool call the agent made.' },
  { id: 'hide_ok', label: 'Failed', hint: 'Only those that failed or still run.' },
  { id: 'answers', label: 'Answers', hint: "Only the agent's answers." },
] as const;

/**
 * The labels are samples of each style instead of names; the last two write the same moment on a
 * 24-hour and a 12-hour clock.
 */
const TIMES = [
  { id: 'relative', label: '5m ago' },
  { id: 'clock_24', label: '14:05' },
  { id: 'clock_12', label: '2:05 PM' },
] as const;

/**
 * These two choices are saved like those for sessions, but the note tells the person that their
 * effect is not seen on this phone.
 */
export function ConversationSection() {
  const preferences = usePreferences();
  const { mutate: save } = useSavePreferences();
  // The hint under the row changes with the choice: "hide_ok" shows "Only those that failed or
  // still run." A value that matches no entry borrows the hint for answers, so that there is
  // always a text to show.
  const { hint } = TOOL_CALLS.find(({ id }) => id === preferences.tool_calls) ?? TOOL_CALLS[2];
  return (
    <RowSection
      label="Conversation"
      note="Both change nothing on this phone. Fonts, the keyboard and the other settings are on the web and in the desktop app."
    >
      <ChoiceRow
        testID="pref-tools"
        label="Tool calls"
        hint={hint}
        segments={TOOL_CALLS}
        value={preferences.tool_calls}
        onChange={(tool_calls) => save({ tool_calls })}
      />
      <ChoiceRow
        testID="pref-times"
        label="Times"
        segments={TIMES}
        value={preferences.timestamps}
        onChange={(timestamps) => save({ timestamps })}
      />
    </RowSection>
  );
}
