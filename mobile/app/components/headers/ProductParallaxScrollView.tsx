import { type ReactNode, useState } from 'react';
import {
  Animated,
  type ImageStyle,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  TouchableWithoutFeedback,
  View,
  type ViewStyle,
} from 'react-native';
import { openSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { ResponsiveStyleSheet } from '../../core/theme/responsive';
import { largePicture, showProductUploadButton } from '../../core/utils/images';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { useScreenWidth } from '../hooks/useScreenWidth';
import { Pages } from '../lists/Pages';
import { ImageViewModal } from '../pictures/ImageViewModal';
import { TransparentImagePercent } from '../pictures/TransparentImagePercent';
import { FadingPlaceholder } from '../waiting/FadingPlaceholder';
import { ParallaxHeader } from './ParallaxHeader';

/** A wider picture would lose most of its height in a wide window. */
const WIDEST_RATIO = 1.5;

type UploadButtonLook = { style: ViewStyle; color: string; skipClassifyStep: true };

type PictureProps = Omit<Parameters<typeof TransparentImagePercent>[0], 'source' | 'style'>;

type Props = {
  images?: string[];
  loading?: boolean;
  product?: { default?: boolean | null } | null;
  /** Renders the button that is shown if the product has no picture. */
  renderUploadButton?: (look: UploadButtonLook) => ReactNode;
  imageStyle?: StyleProp<ImageStyle>;
  imageProps?: PictureProps;
  imageContainerStyle?: StyleProp<ViewStyle>;
  renderHeaderExpanded?: () => ReactNode;
  renderHeaderCollapsed?: () => ReactNode;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  children?: ReactNode;
};

type PicturesProps = Pick<Props, 'imageStyle' | 'imageProps'> & {
  images: string[];
  width: number;
  height: number;
};

function Pictures({ images, width, height, imageStyle, imageProps }: PicturesProps) {
  const renderPicture = (uri: string, index?: number) => (
    <TouchableWithoutFeedback
      accessibilityLabel="Enlarge picture"
      accessibilityRole="button"
      onPress={() =>
        openSheet(<ImageViewModal images={images.map(largePicture)} startingIndex={index} />)
      }
    >
      <View>
        <TransparentImagePercent
          // The list from which one comes has loaded the small size.
          defaultSource={{ uri }}
          resizeMode="cover"
          source={{ uri: largePicture(uri) }}
          style={[{ height, width: Math.min(width, height * WIDEST_RATIO) }, imageStyle]}
          {...imageProps}
        />
      </View>
    </TouchableWithoutFeedback>
  );

  if (images.length === 1) return <View style={styles.single}>{renderPicture(images[0])}</View>;
  return (
    <Pages
      dots={{ bottom: 10, color: '#ccc', currentColor: '#999' }}
      items={images}
      renderPage={({ item, index }) => (
        <View style={styles.page}>{renderPicture(item, index)}</View>
      )}
      style={[styles.carousel, { height: Math.max(height, styles.carousel.minHeight), width }]}
      width={width}
    />
  );
}

/**
 * The layout of the product screen: pictures above the content, below a header that becomes white.
 */
export function ProductParallaxScrollView({
  images = [],
  loading = false,
  product,
  renderUploadButton,
  imageStyle,
  imageProps,
  imageContainerStyle,
  renderHeaderExpanded,
  renderHeaderCollapsed,
  onScroll,
  children,
}: Props) {
  const { currentScreenWidth, currentScreenHeight } = useScreenWidth();
  const [scrollY] = useState(() => new Animated.Value(0));
  const distance = styles.fade.height;
  const fade = (inputRange: number[], outputRange: number[]) =>
    scrollY.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  const pictureOpacity = fade([0, distance / 2, distance], [1, 1, 0]);

  const renderPictures = () => {
    const tile = { ...StyleSheet.flatten(styles.tile), width: currentScreenWidth - 80 };
    if (loading) return <FadingPlaceholder style={tile} />;
    if (images.length < 2 && renderUploadButton && showProductUploadButton(product, images[0])) {
      return renderUploadButton({ style: tile, color: THEME_GREEN, skipClassifyStep: true });
    }
    if (images.length === 0) return <View style={tile} />;
    return (
      <Pictures
        height={currentScreenHeight * 0.4}
        imageProps={imageProps}
        imageStyle={imageStyle}
        images={images}
        // The carousel reads the number of pages only when it mounts.
        key={images.length}
        width={currentScreenWidth}
      />
    );
  };

  return (
    <View style={styles.screen}>
      <Animated.ScrollView
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
          useNativeDriver: true,
          listener: onScroll,
        })}
        scrollEventThrottle={1}
        showsVerticalScrollIndicator={false}
        style={styles.screen}
      >
        <Animated.View style={[styles.pictures, imageContainerStyle, { opacity: pictureOpacity }]}>
          {renderPictures()}
        </Animated.View>
        {children}
      </Animated.ScrollView>
      <ParallaxHeader
        collapsed={renderHeaderCollapsed?.()}
        collapsedOpacity={fade([0, distance / 2], [0, 1])}
        expanded={renderHeaderExpanded?.()}
        expandedOpacity={pictureOpacity}
      />
    </View>
  );
}

const styles = ResponsiveStyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  pictures: { alignItems: 'center', width: '100%' },
  /** The scroll distance over which the headers change. */
  fade: { height: 240 },
  tile: { borderRadius: 6, height: 270, marginTop: 50 },
  single: { marginBottom: 52, marginTop: 53 },
  carousel: {
    marginTop: PLATFORM_STYLES.productPictures.top,
    minHeight: PLATFORM_STYLES.productPictures.minHeight,
  },
  page: { alignItems: 'center', flex: 1, justifyContent: 'center' },
});
