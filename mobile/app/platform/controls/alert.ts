import { Alert } from 'react-native';
import type { ShowAlert } from './alert.types';

export const alert: ShowAlert = (title = '', message, buttons = [{ text: 'OK' }]) =>
  new Promise(answer => {
    const answering = buttons.map(button => ({
      ...button,
      onPress: () => {
        answer(button.text);
        button.onPress?.();
      },
    }));
    Alert.alert(title, message, answering);
  });
