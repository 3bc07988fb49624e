import { Geist_400Regular } from '@expo-google-fonts/geist/400Regular';
import { Geist_400Regular_Italic } from '@expo-google-fonts/geist/400Regular_Italic';
import { Geist_500Medium } from '@expo-google-fonts/geist/500Medium';
import { Geist_600SemiBold } from '@expo-google-fonts/geist/600SemiBold';
import { Geist_600SemiBold_Italic } from '@expo-google-fonts/geist/600SemiBold_Italic';
import { Geist_700Bold } from '@expo-google-fonts/geist/700Bold';
import { GeistMono_400Regular } from '@expo-google-fonts/geist-mono/400Regular';
import { GeistMono_500Medium } from '@expo-google-fonts/geist-mono/500Medium';

import { FONT } from '@/ui/theme/tokens';

/** By the names under which texts ask for them. */
export const FONT_FILES = {
  [FONT.regular]: Geist_400Regular,
  [FONT.medium]: Geist_500Medium,
  [FONT.semibold]: Geist_600SemiBold,
  [FONT.bold]: Geist_700Bold,
  [FONT.italic]: Geist_400Regular_Italic,
  [FONT.semiboldItalic]: Geist_600SemiBold_Italic,
  [FONT.mono]: GeistMono_400Regular,
  [FONT.monoMedium]: GeistMono_500Medium,
};
