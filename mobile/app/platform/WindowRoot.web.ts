// In the browser gestures need no root, and few screens need gestures.
export { View as WindowRoot } from 'react-native';
