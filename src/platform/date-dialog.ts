import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';

/** The system's own dialog for a day or a time of day, starting at `value`. Gives null when it was dismissed or failed. */
export const askDate = (mode: 'date' | 'time', value: Date) =>
  new Promise<Date | null>((resolve) =>
    DateTimePickerAndroid.open({
      mode,
      value,
      is24Hour: true,
      onValueChange: (_event, date) => resolve(date),
      onDismiss: () => resolve(null),
      // An error counts as an answer, as the field that asked is waiting for one.
      onError: () => resolve(null),
    }),
  );
