// Browsers need no root view for gestures.
export { View as WindowRoot } from 'react-native';
