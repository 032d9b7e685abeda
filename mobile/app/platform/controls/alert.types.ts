export type AlertButton = {
  text: string;
  onPress?: () => void;
  style?: 'default' | 'cancel' | 'destructive';
};

/**
 * Asks a question that the user must answer. It calls the pressed button's `onPress`, and resolves
 * to the button's text. By default, there is one button, "OK".
 */
export type ShowAlert = (
  title?: string,
  message?: string,
  buttons?: AlertButton[],
) => Promise<string>;
