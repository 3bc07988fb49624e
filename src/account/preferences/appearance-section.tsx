/*
 * Sets how the app looks: light or dark, a palette, one of the person's themes, and an accent.
 * Each control shows the current colour choice and writes a new one, the mode straight to that
 * choice and the rest through usePickColours. The built-in palettes need no query, so only the
 * grid of themes waits for the hub.
 */
import { useQuery } from '@tanstack/react-query';

import { ChoiceRow } from '@/account/setting-rows/choice-row';
import { themesQuery } from '@/core/hub/preferences/queries';
import type { ThemeRecord } from '@/core/hub/preferences/records';
import { RowSection } from '@/ui/components/lists/row-section';
import { Later } from '@/ui/components/pages/later';
import { MODE_CHOICES, MODE_LABELS, setColourChoice, useColourChoice } from '@/ui/theme/colour-choice';

import { AccentCard } from './accent-card';
import { paletteCards, themeCards } from './palette-cards';
import { PaletteGrid } from './palette-grid';
import { usePickColours } from './use-pick-colours';

const MODES = MODE_CHOICES.map((id) => ({ id, label: MODE_LABELS[id] }));

/**
 * Kept outside the component so that its identity stays the same: React Query then works the cards
 * out again only when the records change, not on each render.
 */
const cardsOf = ({ themes }: { themes: ThemeRecord[] }) => themeCards(themes);

/** How the app looks. It works without the hub. */
export function AppearanceSection() {
  // A theme takes the place of the palette. While one is in use, no palette card is marked, though
  // a palette may still be stored.
  const { mode, palette, theme } = useColourChoice();
  // The empty list stands in while the query loads or after it fails, and the themes grid is then
  // left out.
  const { data: themes = [] } = useQuery({ ...themesQuery, select: cardsOf });
  const { pickPalette, pickTheme, pickAccent } = usePickColours();
  return (
    <>
      <RowSection label="Appearance">
        <ChoiceRow
          testID="theme-mode"
          label="Light or dark"
          hint="On this phone. System follows the phone's own setting."
          segments={MODES}
          value={mode}
          onChange={(chosen) => setColourChoice({ mode: chosen })}
        />
      </RowSection>
      <PaletteGrid
        testID="palette-grid"
        title="Palette"
        hint="Yours on every device and in the desktop app. Each has a light and a dark half."
        cards={paletteCards()}
        picked={theme ? undefined : palette}
        onPick={({ id }) => pickPalette(id)}
      />
      <Later>
        {themes.length > 0 && (
          <PaletteGrid
            testID="theme-grid"
            title="Your themes"
            hint="Made by you, or shared with your company. Create and edit them in Orvane on the web or the desktop app."
            cards={themes}
            picked={theme?.id}
            onPick={({ id, doc }) => pickTheme({ id, doc })}
          />
        )}
        <AccentCard onPick={pickAccent} />
      </Later>
    </>
  );
}
