import type { ColourTokens } from '@/ui/theme/color-tokens';
import { tinted } from '@/ui/theme/native-color';

export const inputColours = (c: ColourTokens) => ({
  placeholderTextColor: c['color-faint'],
  cursorColor: c['color-accent'],
  selectionHandleColor: c['color-accent'],
  // Android shows this colour behind selected text as it is. In the full accent the text could not be read.
  selectionColor: tinted(c['color-accent'], 0.3),
});
