/** One of the form's sheets. "base" has the test id "base-sheet". */
export interface StartSheet {
  open: boolean;
  onClose: () => void;
  testID: string;
}
