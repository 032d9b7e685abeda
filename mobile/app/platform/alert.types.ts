export type AlertButton = {
  text: string;
  onPress?: () => void;
  style?: 'default' | 'cancel' | 'destructive';
};

/**
 * Asks a question that must be answered. Runs the pressed button's `onPress` and resolves to its text.
 * Without buttons there is one, "OK".
 */
export type ShowAlert = (
  title?: string,
  message?: string,
  buttons?: AlertButton[],
) => Promise<string>;
