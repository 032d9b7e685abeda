import { useDispatch } from 'react-redux';
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { SheetPicture } from './SheetPicture';

export function CreateRecipePromptModal() {
  const dispatch = useDispatch();
  const answer = () => dispatch(completeOnboardingStep('CREATE_RECIPE_PROMPT'));
  const write = () => {
    NavigationService.navigate('CreateRecipeNameContainer');
    answer();
  };
  return (
    <QuestionSheet
      mainButton="Create my First Recipe"
      onMainPress={write}
      onOtherPress={answer}
      onPressOutside={answer}
      otherButton="Maybe later"
      picture={<SheetPicture source={require('../../../assets/icons/onboarding/recipe.png')} />}
      text="Add your personal recipes to Larderix and use them with your Meal Plans and Shopping List!"
      title="Add Your Recipes"
    />
  );
}
