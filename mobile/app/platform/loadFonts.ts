import { loadAsync } from 'expo-font';
import type { LoadFonts } from './loadFonts.types';

// The files lie in the application: this takes milliseconds, and a text drawn before keeps its face.
export const loadFonts: LoadFonts = files => loadAsync(files);
