/*
 * Lays the plans out as cards that scroll sideways and snap into place. PlanCarousel takes the
 * order of the cards from orderedPlans and tells each card which plan comes before it and whether
 * it is the company's own. A card then shows its price, its allowances and its modules as told
 * against that earlier plan. It ends in a Soon foot unless it is the current plan or the free one.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { contactLink, FREE_PLAN, modulesText, orderedPlans, planAmount } from '@/data/company-plan/offers';
import type { CompanyPlan, PlanOffer } from '@/data/company-plan/records';
import { clamp } from '@/lib/clamp';
import { Press } from '@/ui/components/keys/press';
import { RowDivider } from '@/ui/components/lists/list-row';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { openAddress } from '@/ui/richtext/open-address';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** The plans side by side, with the edge of the next one in sight. */
export function PlanCarousel({ plan }: { plan: CompanyPlan }) {
  // Four fifths of the window, held between 250 and 310: a window 360 wide gives 288, one 390 wide
  // gives 312 and so 310. The snap interval is this width plus the gap between cards, so a new gap
  // must change in both places.
  const width = clamp(Math.round(useWindowDimensions().width * 0.8), 250, 310);
  // With firstForSale at 1, card 2 is told against card 1, while cards 0 and 1 get no previous
  // plan.
  const { cards, firstForSale } = orderedPlans(plan);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      snapToInterval={width + SPACE.md}
      decelerationRate="fast"
      style={styles.carousel}
      contentContainerStyle={styles.cards}
    >
      {cards.map((card, at) => (
        <PlanCard
          key={card.key}
          card={card}
          previous={at > firstForSale ? cards[at - 1] : undefined}
          current={card.key === plan.plan.key}
          plan={plan}
          width={width}
        />
      ))}
    </ScrollView>
  );
}

interface PlanCardProps {
  card: PlanOffer;
  /** The smaller plan against which its modules are told. */
  previous?: PlanOffer;
  /** This is the company's plan. */
  current: boolean;
  plan: CompanyPlan;
  width: number;
}

function PlanCard({ card, previous, current, plan, width }: PlanCardProps) {
  const { c } = useTheme();
  // A label such as "$20, per seat, monthly" puts "$20" in large type and "per seat, monthly"
  // beside it. An empty label gives an empty price, which leaves the whole line out.
  const [price, ...terms] = card.price_label.split(', ');
  return (
    <Surface
      testID={`plan-card-${card.key}`}
      kind="flat"
      style={[styles.card, { width, borderColor: c[current ? 'color-accent' : 'color-border'] }]}
    >
      <View style={styles.line}>
        <Txt variant="heading" style={styles.giving}>
          {card.name}
        </Txt>
        {current && <Badge label="Your plan" tone="accent" />}
      </View>
      {!!price && (
        <View style={styles.price}>
          <Txt variant="title">{price}</Txt>
          <Txt variant="caption" tone="muted" style={styles.giving}>
            {terms.join(', ')}
          </Txt>
        </View>
      )}
      <Line variant="small" tone="muted" text={card.description} />
      <RowDivider inset={0} />
      {plan.limits.map(({ key, label }) => {
        // The rows follow the company's limits, not the card's, so that every card lists the same
        // ones in the same order.
        const allowance = card.limits.find((limit) => limit.key === key);
        return (
          <View key={key} style={styles.line}>
            <Txt variant="caption" tone="muted" style={styles.giving}>
              {label}
            </Txt>
            <Txt variant="caption">{allowance ? planAmount(key, allowance.value) : 'No limit'}</Txt>
          </View>
        );
      })}
      <Caption>{modulesText(card, previous, plan.modules)}</Caption>
      {!current && card.key !== FREE_PLAN && <Soon card={card} link={contactLink(plan.contact, card)} />}
    </Surface>
  );
}

/**
 * Without a link there is nothing to press, so the foot is plain text.
 */
const Soon = ({ card, link }: { card: PlanOffer; link: string }) =>
  link ? (
    <Press
      testID={`plan-contact-${card.key}`}
      accessibilityRole="link"
      hitSlop={SPACE.md}
      onPress={() => openAddress(link)}
      style={styles.foot}
    >
      <Txt variant="smallStrong" tone="accent">
        Soon · write to us
      </Txt>
    </Press>
  ) : (
    <Caption style={styles.foot}>Soon</Caption>
  );

/**
 * The negative margin widens the scroll area on both sides, and the equal padding inside moves the
 * first card back in line. The foot's automatic top margin pushes it to the bottom of a card that
 * is taller than its content.
 */
const styles = StyleSheet.create({
  carousel: { marginHorizontal: -SPACE.lg },
  cards: { gap: SPACE.md, paddingHorizontal: SPACE.lg },
  card: { gap: SPACE.sm, padding: SPACE.lg, borderWidth: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  price: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.sm },
  giving: { flex: 1 },
  foot: { marginTop: 'auto', paddingVertical: SPACE.xs },
});
