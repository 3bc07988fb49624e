import { useWindowDimensions } from 'react-native';

/** The person has chosen texts so large that two of them have no room side by side. */
export const useLargeText = () => useWindowDimensions().fontScale >= 1.4;
