/*
 * Draws a provider's mark as a single vector path, hidden from screen readers.
 */
import Svg, { Path } from 'react-native-svg';

import { ICON } from '@/ui/theme/tokens';

import { FALLBACK_LOGO, PROVIDER_LOGOS } from './provider-logos';

interface ProviderLogoProps {
  provider: string;
  size?: number;
  /** The colour for marks that have none of their own. */
  color: string;
}

export function ProviderLogo({ provider, size = ICON.md, color }: ProviderLogoProps) {
  // An unlisted provider gets the fallback mark. The passed colour applies only where the entry
  // has no `colour`.
  const { path, colour = color } = PROVIDER_LOGOS.get(provider) ?? FALLBACK_LOGO;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      <Path d={path} fill={colour} fillRule="evenodd" />
    </Svg>
  );
}
