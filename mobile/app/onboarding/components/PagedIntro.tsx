import { useRef, useState } from 'react';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, Text, View } from 'react-native';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { Pages } from '../../components/lists/Pages';
import type { PagesHandle } from '../../components/lists/SwipedPages';
import { Explanation } from '../../components/sheets/Explanation';
import { useCloseOnBack } from '../../components/sheets/useCloseOnBack';
import { CONTROL_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

export type IntroPage = { title: string; picture: ImageSourcePropType; text: string };

const WIDEST = 345;

const renderPage = ({ item: { title, picture, text } }: { item: IntroPage }) => (
  <View style={styles.page}>
    <Text accessibilityRole="header" style={TEXTS.title}>
      {title}
    </Text>
    <Image accessible={false} resizeMode="contain" source={picture} style={styles.picture} />
    <Explanation>{text}</Explanation>
  </View>
);

type Props = {
  pages: IntroPage[];
  /** The text of the last page's button. */
  lastButton?: 'DONE' | 'NEXT';
  onEnd: () => void;
};

/** A card with several pages of explanation. A tap outside the card also shows the next page. */
export function PagedIntro({ pages, lastButton = 'DONE', onEnd }: Props) {
  const { currentScreenWidth } = useScreenWidth();
  const [current, setCurrent] = useState(0);
  const pager = useRef<PagesHandle>(null);
  const isLast = current === pages.length - 1;
  const goOn = () => (isLast ? onEnd() : pager.current?.next());
  useCloseOnBack(onEnd);
  const width = Math.min(currentScreenWidth - 30, WIDEST);
  return (
    <View style={styles.screen}>
      <Pressable accessible={false} onPress={goOn} style={StyleSheet.absoluteFill} tabIndex={-1} />
      <View style={[styles.card, { width }]}>
        <Pages
          items={pages}
          onChange={setCurrent}
          ref={pager}
          renderPage={renderPage}
          style={styles.pages}
          width={width}
        />
        <View style={styles.footer}>
          <View style={styles.dots}>
            {pages.map(({ title }, place) => (
              <View key={title} style={[styles.dot, place === current && styles.currentDot]} />
            ))}
          </View>
          <ThemeButtonText onPress={goOn} text={isLast ? lastButton : 'NEXT'} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { alignItems: 'center', flex: 1, justifyContent: 'center' },
  card: { backgroundColor: 'white', borderRadius: 16, overflow: 'hidden' },
  pages: { minHeight: 260 },
  page: { alignItems: 'center', flex: 1, gap: 16, justifyContent: 'center', padding: 24 },
  picture: { height: 80, width: 200 },
  footer: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: 56,
    paddingHorizontal: 24,
  },
  dots: { flexDirection: 'row', gap: 8 },
  dot: { backgroundColor: CONTROL_GRAY, borderRadius: 4, height: 8, width: 8 },
  currentDot: { backgroundColor: THEME_GREEN },
});
