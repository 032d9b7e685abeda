import type { ImageSourcePropType } from 'react-native';

/** Loads pictures of the application in advance, so that they can be shown without a connection. */
export type FetchOwnPictures = (pictures: ImageSourcePropType[]) => void;
