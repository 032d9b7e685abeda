import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { closeModal } from '../../core/actions/modalActions';
import { TEXTS } from '../../core/theme/texts';
import { ThemeButton } from '../buttons/ThemeButton';
import { ProductParallaxScrollView } from '../headers/ProductParallaxScrollView';
import { RecipeParallaxScrollView } from '../headers/RecipeParallaxScrollView';
import { SimpleHeaderPure } from '../headers/SimpleHeader';
import { ImageSlideshow } from '../pictures/ImageSlideshow';
import { useSlideshow } from '../pictures/useSlideshow';
import type { GallerySection } from './gallerySection';
import { opener } from './overlays';
import { picture } from './samples';

const three = ['pasta', 'vegetables', 'dairy'].map(picture);

function Header({ title }: { title: string }) {
  const dispatch = useDispatch();
  return (
    <SimpleHeaderPure
      backgroundColor="transparent"
      goBack={() => dispatch(closeModal())}
      title={title}
    />
  );
}

const Content = () => (
  <View style={styles.content}>
    <Text style={styles.text}>
      {'The content of the screen goes on below its pictures.\n\n'.repeat(12)}
    </Text>
  </View>
);

function Product(props: Parameters<typeof ProductParallaxScrollView>[0]) {
  const header = () => <Header title="Oat milk" />;
  return (
    <ProductParallaxScrollView
      renderHeaderCollapsed={header}
      renderHeaderExpanded={header}
      {...props}
    >
      <Content />
    </ProductParallaxScrollView>
  );
}

const Recipe = (props: Partial<Parameters<typeof RecipeParallaxScrollView>[0]>) => (
  <RecipeParallaxScrollView
    background
    imageUrls={three}
    renderHeaderCollapsed={() => <Header title="Pasta" />}
    renderHeaderExpanded={() => <Header title="" />}
    renderLowerImageContent={() => <ThemeButton text="Add To" />}
    renderUpperImageContent={() => <Text style={styles.title}>Pasta with tomatoes</Text>}
    {...props}
  >
    <Content />
  </RecipeParallaxScrollView>
);

/** Has the same size as beside a recipe's text in a wide window. */
const Framed = ({ imageUrls }: { imageUrls: string[] }) => (
  <ImageSlideshow
    height={200}
    imageUrls={imageUrls}
    slideshow={useSlideshow(imageUrls.length)}
    style={styles.frame}
    width={320}
  />
);

const styles = StyleSheet.create({
  frame: { borderRadius: 20, overflow: 'hidden' },
  content: { backgroundColor: 'white', gap: 24, padding: 20 },
  text: { ...TEXTS.text, lineHeight: 24 },
  title: { color: 'white', fontFamily: 'Lato-Black', fontSize: 28, margin: 15 },
  tile: { alignItems: 'center', backgroundColor: '#EEEEEE', justifyContent: 'center' },
});

export const frames: GallerySection[] = [
  {
    title: 'Screens with pictures',
    pieces: [
      opener('modal', 'ProductParallaxScrollView', <Product images={three} />),
      opener(
        'modal',
        'one picture, half used up',
        <Product imageProps={{ visibleFraction: 0.5 }} images={[picture('dairy')]} />,
      ),
      opener(
        'modal',
        'no picture yet',
        <Product
          images={['']}
          product={{ default: false }}
          renderUploadButton={({ style }) => (
            <View style={[styles.tile, style]}>
              <Text style={styles.text}>The button for a photo</Text>
            </View>
          )}
        />,
      ),
      opener('modal', 'loading', <Product loading />),
      opener('modal', 'RecipeParallaxScrollView', <Recipe pageX={20} pageY={300} />),
      { name: 'ImageSlideshow', piece: <Framed imageUrls={three} /> },
      { name: 'of one picture', piece: <Framed imageUrls={[picture('dairy')]} /> },
      opener('modal', 'without pictures', <Recipe imageUrls={[]} />),
    ],
  },
];
