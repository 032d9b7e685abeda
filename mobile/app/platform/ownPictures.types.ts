import type { ImageSourcePropType } from 'react-native';

/** Has the application's own pictures at hand before they are drawn, also without a network. */
export type FetchOwnPictures = (pictures: ImageSourcePropType[]) => void;
