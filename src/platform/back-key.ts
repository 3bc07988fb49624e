import { BackHandler } from 'react-native';

/** The system's Back calls `onBack`, and leaves the screen where it is. The function that this gives ends that. */
export function catchBackKey(onBack: () => void): () => void {
  const listening = BackHandler.addEventListener('hardwareBackPress', () => {
    onBack();
    return true;
  });
  return () => listening.remove();
}
