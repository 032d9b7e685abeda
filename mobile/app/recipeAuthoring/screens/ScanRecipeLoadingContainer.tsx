import { useState } from 'react';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useKeptPhotos } from '../../components/camera/keptPhotos';
import { PhotosNotSent } from '../../components/camera/PhotosNotSent';
import { CurrentStep } from '../../components/waiting/CurrentStep';
import { LoadingSwiper, type Slide } from '../../components/waiting/LoadingSwiper';
import { ReadingFailure } from '../../components/waiting/ReadingFailure';
import { useProgress } from '../../components/waiting/useProgress';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { alert } from '../../platform/controls/alert';
import { RECIPE_PHOTOS } from '../recipePhotos';

const SLIDES: Slide[] = [
  { icon: '🤖', text: 'The Larderix AI is extracting the recipe from your photo' },
  {
    icon: '🔪',
    text: 'The title, ingredients and direction steps will be parsed and formatted ',
  },
  { icon: '⚠️', text: 'Sometimes mistakes happen, so review everything for errors' },
  { icon: '🛒', text: 'You can cook, plan and shop the recipes you import to Larderix' },
  { icon: '⌛️', text: 'Hang tight, some recipes can take a minute to import' },
];
const TITLES = [
  'Searching for recipe...',
  'Stirring in magic...',
  'Unleashing hidden flavors...',
  'Plating your digital dish...',
];

const GOES_ON =
  'The photo is still being read. If there is a recipe in it, you will find it in your imported recipes.';

const MOST_LOST_CONNECTIONS = 3;

/** Shown while the back end reads a photographed recipe. */
export default function ScanRecipeLoadingContainer({
  navigation,
  route,
}: ScreenProps<'ScanRecipeLoadingContainer'>) {
  const { images } = route.params;
  const [slide, setSlide] = useState(0);
  const [step, setStep] = useState('Sending the photo');
  const photos = useKeptPhotos(RECIPE_PHOTOS, images);
  const [hasFailed, setHasFailed] = useState(false);

  // Opened only after sending, because the channel could still report on an earlier photo.
  const lostConnections = useProgress(
    'recipeimageimportprogress',
    message => {
      if ('error' in message) setHasFailed(true);
      else if ('step' in message) setStep(message.step);
      else {
        const recipeId = message.recipe_id;
        navigation.replace('RecipeFoundLoading', { recipeId, hideTabNav: true });
      }
    },
    photos === 'arrived',
  );

  const leave = () =>
    alert('Leave this page?', GOES_ON, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Leave', onPress: navigation.goBack },
    ]);
  const takeOthers = () =>
    navigation.replace('ImportRecipeFromImageContainer', { hideTabNav: true });
  if (photos === 'waiting' || photos === 'refused') {
    return (
      <PhotosNotSent
        areWaiting={photos === 'waiting'}
        onSendAgain={() => navigation.replace('ScanRecipeLoadingContainer', route.params)}
        onTakeOthers={takeOthers}
      />
    );
  }
  // A result that still arrives opens the recipe.
  if (hasFailed || lostConnections > MOST_LOST_CONNECTIONS) {
    return (
      <ReadingFailure
        onRetry={takeOthers}
        text="No recipe was found in the photo. Please try again."
      >
        <ThemeButtonText
          onPress={() => navigation.replace('CreateRecipeNameContainer')}
          text="Type the recipe instead"
        />
      </ReadingFailure>
    );
  }
  return (
    <LoadingSwiper
      backVisible
      goBack={leave}
      headerBody={<CurrentStep step={step} />}
      headerTitle={TITLES[slide] ?? TITLES[TITLES.length - 1]}
      iconName="close"
      items={SLIDES}
      onIndexChanged={setSlide}
    />
  );
}
