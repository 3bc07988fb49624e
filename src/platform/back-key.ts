import { BackHandler } from 'react-native';

/** The system's Back calls this and leaves the screen where it is, until the function that is given back is called. */
export function catchBackKey(onBack: () => void): () => void {
  const listening = BackHandler.addEventListener('hardwareBackPress', () => {
    onBack();
    return true;
  });
  return () => listening.remove();
}
