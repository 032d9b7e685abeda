import glyphMap from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/FontAwesome.json';
import { type ReactElement, useEffect, useState } from 'react';
import { Text, type TextProps } from 'react-native';
import { loadFont } from '../startUp/loadFonts';

type Props = TextProps & { name: keyof typeof glyphMap; size?: number; color?: string };

const FILE = require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/FontAwesome.ttf');

const FONT = { fontFamily: 'FontAwesome', fontStyle: 'normal', fontWeight: 'normal' } as const;

let isLoaded = false;
let loading: Promise<void> | undefined;

async function load() {
  try {
    await loadFont(FONT.fontFamily, FILE);
    isLoaded = true;
  } finally {
    // After a failure, the next icon tries again.
    loading = undefined;
  }
}

function useFont() {
  const [isReady, setReady] = useState(isLoaded);
  useEffect(() => {
    if (isReady) return;
    loading ??= load();
    loading.then(
      () => setReady(true),
      () => {},
    );
  }, [isReady]);
  return isReady;
}

/**
 * Replaces the icons in browsers. The package's own ones render two components more for each, and
 * bring the whole core of Expo's native modules into the first screen. This can go when they are a
 * single text that browsers load.
 */
export default function FontAwesome({
  name,
  size = 12,
  color,
  style,
  children,
  ...text
}: Props): ReactElement {
  if (!useFont()) return <Text />;
  // Screen readers would read the icon's code with the name of its button.
  const isDecoration = !text.accessibilityLabel && !children;
  return (
    <Text
      aria-hidden={isDecoration}
      selectable={false}
      {...text}
      style={[{ ...FONT, color, fontSize: size }, style]}
    >
      {String.fromCodePoint(glyphMap[name])}
      {children}
    </Text>
  );
}

FontAwesome.glyphMap = glyphMap;
