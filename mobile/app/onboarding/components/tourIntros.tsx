import { useDispatch } from 'react-redux';
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { SheetPicture } from './SheetPicture';

type Props = {
  step: 'PANTRY_INTRO' | 'RECIPE_TABS';
  type: 'PANTRY' | 'COOK';
  picture: number;
  title: string;
  text: string;
};

function TourIntro({ step, type, picture, title, text }: Props) {
  const dispatch = useDispatch();
  const start = () => dispatch(completeOnboardingStep(step));
  const skip = () => {
    track('SKIP_SHOWCASE_TOUR', { type });
    dispatch(completeOnboardingStep(step, { skipShowcase: true }));
  };
  return (
    <QuestionSheet
      mainButton="Start Tour"
      onBack={skip}
      onMainPress={start}
      onOtherPress={skip}
      onPressOutside={start}
      otherButton="Skip Tour"
      picture={<SheetPicture source={picture} />}
      text={text}
      title={title}
    />
  );
}

export const PantryIntroV2Modal = () => (
  <TourIntro
    picture={require('../../../assets/icons/onboarding/pantry.png')}
    step="PANTRY_INTRO"
    text="This is your place to keep track of all the ingredients you have in your kitchen"
    title="Welcome to Your Pantry!"
    type="PANTRY"
  />
);

export const CookIntroModal = () => (
  <TourIntro
    picture={require('../../../assets/icons/onboarding/chef.png')}
    step="RECIPE_TABS"
    text="Find recipes to cook with ingredients in your pantry."
    title="Pantry To Recipes!"
    type="COOK"
  />
);
