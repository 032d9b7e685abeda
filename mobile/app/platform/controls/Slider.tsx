import NativeSlider from '@react-native-community/slider';
import type { SliderType } from './Slider.types';

export const Slider: SliderType = NativeSlider;
