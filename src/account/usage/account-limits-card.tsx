/*
 * Draws the card for the limits of one login. AccountLimitsCard takes the hub's record and the
 * current time, turns each limit into a meter, and puts warnings above the meters and freshness
 * below. Head names the login and its devices; Extras shows resets and extra usage and holds the
 * key for spending a reset. The wording and the figures of the meters come from the helpers in
 * data/usage.
 */
import { StyleSheet, View } from 'react-native';

import { ResetKey } from '@/common/models/reset-key';
import type { LimitsCard } from '@/core/hub/usage/records';
import { accountDevices, accountTitle, limitMeter } from '@/data/usage/limits-glance';
import { freshLine, resetsLine } from '@/data/usage/reset-words';
import { formatDateClock } from '@/data/usage/times';
import { Rows } from '@/ui/components/lists/rows';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import type { TxtTone } from '@/ui/components/text/txt';
import { Caps, Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { LimitMeterView } from './limit-meter-view';

interface AccountLimitsCardProps {
  account: LimitsCard;
  /**
   * In milliseconds since the epoch, as it is compared with Date.parse.
   */
  now: number;
  /** The question about a reset is open from the start. */
  asking?: boolean;
}

/** The limits of one login. The head and the extras show no time, so they don't re-render when `now` moves on. */
export function AccountLimitsCard({ account, now, asking }: AccountLimitsCardProps) {
  // `forecasts` runs parallel to `limits`: the forecast at an index belongs to the limit there,
  // and may be missing. The stop badge goes once `now` reaches `limited_until`; a date that does
  // not parse gives NaN, which is greater than nothing, so no badge shows. A read error does not
  // hide the meters, hence the added sentence that they are the last ones read.
  const { machine_id, provider, limited_until, read_error, limits, forecasts, resets_note } = account;
  return (
    <Surface testID={`account-${machine_id}-${provider}-${account.account}`} gap={SPACE.md}>
      <Head account={account} />
      {!!limited_until && Date.parse(limited_until) > now && (
        <Badge tone="danger" icon="alert" label={`Stopped until ${formatDateClock(limited_until)}`} />
      )}
      {!!read_error && (
        <Txt variant="small" tone="warning">
          {read_error}
          {limits.length > 0 && ' The limits below are the last ones read.'}
        </Txt>
      )}
      <Line variant="small" tone="faint" text={limits.length === 0 && 'No limits reported yet.'} />
      <Rows inset={0}>
        {limits.map((limit, at) => (
          <LimitMeterView key={at} meter={limitMeter(limit, forecasts?.[at], now)} />
        ))}
      </Rows>
      <Extras account={account} asking={asking} />
      <Line variant="caption" tone="faint" text={resets_note} />
      <Caption testID="account-fresh">{freshLine(account, now)}</Caption>
    </Surface>
  );
}

function Head({ account }: { account: LimitsCard }) {
  // The devices below are keyed by position, so two with the same label do not clash.
  const { agent, name } = accountTitle(account);
  return (
    <View testID="account-head" style={styles.head}>
      <View style={styles.names}>
        <Txt variant="title" numberOfLines={2}>
          {agent}
        </Txt>
        <Line variant="monoSmall" tone="muted" numberOfLines={1} text={name} />
      </View>
      <View style={styles.badges}>
        {account.default && <Badge tone="accent" label="Default" />}
        {accountDevices(account).map(({ label, online }, at) => (
          <Badge key={at} icon="machine" label={label} tone={online ? 'success' : 'neutral'} />
        ))}
      </View>
    </View>
  );
}

function extraText({ enabled, percent }: { enabled: boolean; percent?: number }): string {
  // Being off wins, even if a percentage was sent along.
  if (!enabled) return 'Off';
  // Compared with undefined so that 0 still counts as a figure: 0 gives “On · 0% of the monthly
  // limit used”, 41.6 gives 42%, and no figure gives plain “On”.
  return percent === undefined ? 'On' : `On · ${Math.round(percent)}% of the monthly limit used`;
}

function Extras({ account, asking }: Omit<AccountLimitsCardProps, 'now'>) {
  const resets = resetsLine(account);
  // A login without extras gives two undefined values here instead of throwing.
  const { extra_usage, reset_credits } = account.extras ?? {};
  // ResetKey hangs on this too: without a line about resets or extra usage, it is not drawn
  // either.
  if (!resets && !extra_usage) return null;
  return (
    <View testID="account-extras" style={styles.extras}>
      {!!resets && <Extra label="Resets" text={resets} tone={reset_credits?.available ? 'text' : 'faint'} />}
      {extra_usage && <Extra label="Extra" text={extraText(extra_usage)} tone="muted" />}
      <ResetKey account={account} asking={asking} />
    </View>
  );
}

/**
 * The label's minimum width makes the texts of both rows start at the same place, and `names`
 * lends its flex so that a long text wraps in the space that is left.
 */
const Extra = ({ label, text, tone }: { label: string; text: string; tone: TxtTone }) => (
  <View style={styles.extra}>
    <Caps style={styles.label}>{label}</Caps>
    <Txt variant="small" tone={tone} style={styles.names}>
      {text}
    </Txt>
  </View>
);

/**
 * The badges stop at 55% of the width, so long device names cannot squeeze out the title.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACE.sm },
  names: { flex: 1 },
  badges: { alignItems: 'flex-end', gap: SPACE.xs, maxWidth: '55%' },
  extras: { gap: SPACE.sm },
  extra: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.sm },
  label: { minWidth: 52 },
});
