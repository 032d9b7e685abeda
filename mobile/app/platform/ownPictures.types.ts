import type { ImageSourcePropType } from 'react-native';

/** Loads the application's own pictures before they are needed, so that they show without a network. */
export type FetchOwnPictures = (pictures: ImageSourcePropType[]) => void;
