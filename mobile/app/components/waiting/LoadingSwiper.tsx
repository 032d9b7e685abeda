import { memo, type ReactNode, type Ref, useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { CONTROL_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { SimpleHeaderPure } from '../headers/SimpleHeader';
import { useLatestCallback } from '../hooks/useLatestCallback';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { Pages } from '../lists/Pages';
import type { PagesHandle } from '../lists/SwipedPages';
import { Emoji, type EmojiCharacter } from '../pictures/Emoji';
import { PulsingDiscs } from './PulsingDiscs';

const NEXT_SLIDE_MS = 5000;

export type Slide = {
  icon: EmojiCharacter;
  text: string;
};

type SlidesProps = {
  items: Slide[];
  screenWidth: number;
  screenHeight: number;
  ref: Ref<PagesHandle>;
  onChange: (index: number) => void;
};

const renderSlide = ({ item }: { item: Slide }) => (
  <View style={styles.page}>
    <View style={styles.card}>
      <View style={styles.badge}>
        <Emoji character={item.icon} size={24} />
      </View>
      <Text style={styles.text}>{item.text}</Text>
    </View>
  </View>
);

/**
 * Renders only once for each size of the window, so that the page costs nothing while the back end
 * works.
 */
const SwiperContent = memo(
  function SwiperContent({ items, screenWidth, screenHeight, ref, onChange }: SlidesProps) {
    return (
      <View style={StyleSheet.absoluteFill}>
        <PulsingDiscs screenHeight={screenHeight} screenWidth={screenWidth} />
        <Pages
          dots={{ bottom: 40, color: CONTROL_GRAY, currentColor: THEME_GREEN }}
          items={items}
          loop
          onChange={onChange}
          ref={ref}
          renderPage={renderSlide}
          style={styles.slides}
          width={screenWidth}
        />
      </View>
    );
  },
  () => true,
);

type Props = {
  /** Only the first value is used. */
  items: Slide[];
  headerTitle?: string;
  backVisible?: boolean;
  iconName?: 'close';
  goBack?: () => void;
  /** Shown above the slides. */
  headerBody?: ReactNode;
  onIndexChanged?: (index: number) => void;
  /** Keeps the page as it was first rendered. */
  noRerender?: boolean;
};

function WaitingPage({
  items,
  headerTitle,
  backVisible,
  iconName,
  goBack,
  headerBody,
  onIndexChanged,
}: Props) {
  const { currentScreenWidth, currentScreenHeight } = useScreenWidth();
  const swiper = useRef<PagesHandle>(null);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);

  const startTimer = useLatestCallback((index: number) => {
    clearInterval(timer.current);
    timer.current = setInterval(() => swiper.current?.next(), NEXT_SLIDE_MS);
    onIndexChanged?.(index);
  });
  useEffect(() => {
    startTimer(0);
    return () => clearInterval(timer.current);
  }, [startTimer]);

  const slides = (
    <SwiperContent
      items={items}
      key={`${currentScreenWidth} ${currentScreenHeight}`}
      onChange={startTimer}
      ref={swiper}
      screenHeight={currentScreenHeight}
      screenWidth={currentScreenWidth}
    />
  );
  if (!headerTitle) {
    return (
      <SafeAreaView edges={['top']} style={styles.screen}>
        {slides}
        {headerBody}
      </SafeAreaView>
    );
  }
  return (
    <View style={styles.screen}>
      {slides}
      <SimpleHeaderPure
        backgroundColor="transparent"
        goBack={goBack}
        hideLeftIcon={!backVisible}
        iconName={iconName}
        title={headerTitle}
      />
      {headerBody}
    </View>
  );
}

/** A page for waiting times of seconds to minutes, with short texts that change by themselves. */
export const LoadingSwiper = memo(WaitingPage, (_, { noRerender }) => !!noRerender);
const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1, overflow: 'hidden' },
  slides: { flex: 1 },
  page: {
    flex: 1,
    justifyContent: 'center',
    padding: 21,
    paddingTop: PLATFORM_STYLES.waitingPageTop,
  },
  card: {
    ...COLUMN,
    alignItems: 'center',
    backgroundColor: 'white',
    borderColor: '#EAECF0',
    borderRadius: 16,
    borderWidth: 1,
    boxShadow: '0 8px 24px rgba(16, 24, 40, 0.08)',
    flexDirection: 'row',
    gap: 16,
    padding: 20,
  },
  badge: {
    alignItems: 'center',
    backgroundColor: '#CFF5E7',
    borderRadius: 28,
    height: 56,
    justifyContent: 'center',
    width: 56,
  },
  text: { color: '#101828', flex: 1, fontFamily: 'Lato', fontSize: 16, lineHeight: 24 },
});
