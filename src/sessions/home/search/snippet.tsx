import type { TxtVariant } from '@/ui/components/text/txt';
import { Txt } from '@/ui/components/text/txt';
import { FONT } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { snippetParts } from './session-search';

interface SnippetProps {
  /** The text as the hub sends it, with the marks. */
  text: string;
  variant?: TxtVariant;
  lines?: number;
}

/** Text around a match, with the matched words lit. */
export function Snippet({ text, variant = 'small', lines = 2 }: SnippetProps) {
  const { c } = useTheme();
  const lit = { fontFamily: FONT.semibold, color: c['color-accent-ink'], backgroundColor: c['color-accent-soft'] };
  return (
    <Txt variant={variant} tone="muted" numberOfLines={lines}>
      {snippetParts(text.replace(/\s+/g, ' ')).map((part, place) => (
        <Txt key={place} variant={variant} tone="muted" style={part.match && lit}>
          {part.text}
        </Txt>
      ))}
    </Txt>
  );
}
