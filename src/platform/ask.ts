import { Alert } from 'react-native';

import type { Question } from './question';

/** The system's own dialog. Gives the id of the key that was pressed, or null when it was cancelled. */
export const ask = <Id extends string>({ title, message, keys, cancel = 'Cancel' }: Question<Id>) =>
  new Promise<Id | null>((resolve) =>
    Alert.alert(
      title,
      message,
      [
        { text: cancel, style: 'cancel', onPress: () => resolve(null) },
        ...keys.map(({ id, label, danger }) => ({
          text: label,
          style: danger ? ('destructive' as const) : ('default' as const),
          onPress: () => resolve(id),
        })),
      ],
      { cancelable: true, onDismiss: () => resolve(null) },
    ),
  );
