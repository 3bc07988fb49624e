import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { hasStatus, isRefusal, reworded } from '@/core/hub/client/api-error';
import { meQuery } from '@/core/hub/people/queries';
import { formatTime } from '@/core/hub/time-words';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { goBack } from '@/ui/components/pages/go-back';
import { Surface } from '@/ui/components/pages/surface';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { phoneApprovalQuery, useDecideApproval } from './approval';
import { describeDevice } from './describe-device';
import type { PhoneApproval } from './records';

const OVER = 'This sign-in has been answered already, or has waited too long. The other screen shows which.';

/** Shows who waits with the code, and asks whether that is the person. */
export function Asked({ code }: { code: string }) {
  const { data: me } = useQuery(meQuery);
  const { data: request, error } = useQuery(phoneApprovalQuery(code));
  const decide = useDecideApproval(code);
  // The hub refuses a second answer, and the screen would then show nothing but that refusal.
  const [decideOnce, deciding] = useOnce(decide.mutateAsync);

  if (decide.isSuccess) return <Decided approved={decide.variables.decision === 'approve'} />;
  const refusal = error ?? (isRefusal(decide.error) ? decide.error : null);
  // Perhaps an earlier decision has arrived, and only its answer was lost.
  const over = decide.error && hasStatus(decide.error, 404) && reworded(decide.error, OVER);
  if (refusal) {
    return (
      <>
        <ErrorNotice error={over || refusal} tone={over ? 'info' : undefined} />
        <Key testID="approve-done" label="Done" size="lg" wide onPress={goBack} />
      </>
    );
  }
  if (!request) return <SkeletonRows rows={3} />;
  return (
    <>
      <Asking request={request} />
      <Txt tone="muted">
        {request.second_step
          ? 'Someone typed your password there and needs your OK.'
          : 'This signs that screen in as you.'}
        {me && ` (${me.user.email})`}
      </Txt>
      <Txt variant="strong" style={styles.centred}>
        Tap the number shown on that screen
      </Txt>
      <View style={styles.numbers}>
        {request.numbers.map((number) => (
          <NumberTile
            key={number}
            number={number}
            disabled={deciding}
            onPress={() => decideOnce({ decision: 'approve', number })}
          />
        ))}
      </View>
      <ErrorNotice error={decide.error} />
      <Key
        testID="deny"
        label="Deny"
        kind="danger"
        size="lg"
        wide
        disabled={deciding}
        onPress={() => decideOnce({ decision: 'deny' })}
      />
      <Caption style={styles.centred}>{"Didn't start this yourself? Deny it, and change your password."}</Caption>
    </>
  );
}

function Asking({ request: { user_agent, ip, created_at, same_network } }: { request: PhoneApproval }) {
  const { c } = useTheme();
  const device = describeDevice(user_agent);
  return (
    <Surface style={styles.device}>
      <Icon name={device.phone ? 'smartphone' : 'monitor'} size={ICON.xl} color={c['color-muted']} />
      <View style={styles.words}>
        <Txt variant="heading">{device.name}</Txt>
        <Detail>
          From {ip} at {formatTime(created_at)}
        </Detail>
        <Detail>{same_network ? "On this phone's network" : 'On another network than this phone'}</Detail>
      </View>
    </Surface>
  );
}

function NumberTile({
  number,
  disabled,
  onPress,
}: {
  number: number | string;
  disabled: boolean;
  onPress: () => void;
}) {
  const { p } = useTheme();
  return (
    <Press
      testID={`number-${number}`}
      accessibilityLabel={`Approve with number ${number}`}
      haptic="medium"
      disabled={disabled}
      onPress={onPress}
      style={[styles.number, { backgroundColor: p.raised, borderColor: p.border }, disabled && styles.disabled]}
    >
      <Txt variant="display">{number}</Txt>
    </Press>
  );
}

function Decided({ approved }: { approved: boolean }) {
  const { c } = useTheme();
  return (
    <>
      <View style={styles.outcome}>
        <View style={[styles.mark, { backgroundColor: c[approved ? 'color-success-soft' : 'color-danger-soft'] }]}>
          <Icon name={approved ? 'check' : 'ban'} size={32} color={c[approved ? 'color-success' : 'color-danger']} />
        </View>
        <Txt variant="heading">{approved ? 'Approved' : 'Denied'}</Txt>
        <Txt tone="muted" style={styles.centred}>
          {approved ? 'You can go back to the other screen.' : 'Nobody was signed in.'}
        </Txt>
      </View>
      <Key testID="approve-done" label="Done" kind="primary" size="lg" wide onPress={goBack} />
    </>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  device: { flexDirection: 'row', alignItems: 'center', gap: SPACE.lg, padding: SPACE.lg },
  words: { flex: 1, gap: SPACE.xxs },
  // A gap, so that nobody who aims at a number presses the key below, which refuses.
  numbers: { flexDirection: 'row', gap: SPACE.md, marginBottom: SPACE.md },
  number: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    height: 84,
    borderRadius: RADIUS.xl,
    borderWidth: StyleSheet.hairlineWidth,
  },
  disabled: { opacity: 0.5 },
  outcome: { alignItems: 'center', gap: SPACE.sm, paddingVertical: SPACE.xl },
  mark: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 72,
    height: 72,
    borderRadius: 36,
    marginBottom: SPACE.sm,
  },
});
