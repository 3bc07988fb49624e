/*
 * Draws the limits of a set of logins: a live bar, then a headline or an empty state, then one
 * card for each login. One reading of the clock goes to the sort, the headline, the bar and the
 * cards, so that they all speak of the same moment. The order is settled once, here, and the parts
 * below take the sorted list as it is.
 */
import { StyleSheet, View } from 'react-native';

import type { LimitsCard } from '@/core/hub/usage/records';
import { cardKey } from '@/data/usage/limits-cards';
import type { LimitsHeadline } from '@/data/usage/limits-glance';
import { limitsHeadline, sortAccounts } from '@/data/usage/limits-glance';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { useOnScreen } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { AccountLimitsCard } from './account-limits-card';
import { withBankedResets } from './banked-resets';
import { LimitsLiveBar } from './limits-live-bar';
import { TONE_INK } from './meter-tones';

export interface LimitsViewProps {
  /**
   * May be empty: the empty state then takes the place of the headline, while the live bar stays.
   */
  accounts: LimitsCard[];
  /**
   * Not used here by name. With `onRefresh` it travels in `refresh` to the live bar, and so would
   * a new prop that is not taken out of the rest.
   */
  reading: boolean;
  onRefresh: () => void;
  /** Test builds show resets that are not there, and with `asking` their question. */
  fixture?: { asking: boolean };
}

/** The limits of every login. The clock is here, so that the rest of the screen stands still. */
export function LimitsView({ accounts, fixture, ...refresh }: LimitsViewProps) {
  // Each new `now` draws this component again, so the sort and the headline are worked out anew at
  // that pace.
  const now = useNow(1000, useOnScreen());
  // The test resets go in before the sort, so that the order, the headline and the cards come from
  // one list.
  const cards = sortAccounts(fixture ? withBankedResets(accounts, now) : accounts, now);
  return (
    <>
      <LimitsLiveBar accounts={cards} now={now} {...refresh} />
      {cards.length === 0 ? (
        <EmptyState
          icon="gauge"
          title="No limits read yet"
          body="Each connected device reads the limits of every Claude and Codex login it has, every 5 minutes. Connect one and its meters show here."
        />
      ) : (
        <Headline {...limitsHeadline(cards, now)} />
      )}
      {cards.map((card) => (
        <AccountLimitsCard key={cardKey(card)} account={card} now={now} asking={fixture?.asking} />
      ))}
    </>
  );
}

/**
 * The stripe's colour takes two lookups: `warn` gives `color-warning` in `TONE_INK`, and that
 * token gives the colour of the theme in use.
 */
function Headline({ tone, lead, note }: LimitsHeadline) {
  const { c } = useTheme();
  return (
    <Surface testID="limits-headline" kind="flat" style={styles.headline}>
      <View style={[styles.bar, { backgroundColor: c[TONE_INK[tone]] }]} />
      <View style={styles.words}>
        <Txt variant="strong">{lead}</Txt>
        <Line variant="small" tone="muted" text={note} />
      </View>
    </Surface>
  );
}

const styles = StyleSheet.create({
  headline: { flexDirection: 'row' },
  bar: { width: 4 },
  words: { flex: 1, gap: SPACE.xxs, padding: SPACE.md },
});
