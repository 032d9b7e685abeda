import type { SliderProps } from '@react-native-community/slider';
import type { ComponentType } from 'react';

export type SliderType = ComponentType<SliderProps>;
