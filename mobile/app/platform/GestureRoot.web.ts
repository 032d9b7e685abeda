// In the browser gestures need no root, and few screens need gestures.
export { View as GestureRoot } from 'react-native';
