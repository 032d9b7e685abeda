import { useDispatch } from 'react-redux';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { PagedIntro } from './PagedIntro';

const PAGES = [
  {
    title: 'Keeping Your Pantry Updated',
    picture: require('../../../assets/icons/onboarding/pantry.png'),
    text: 'Larderix works best when your digital pantry is up to date with your real kitchen',
  },
  {
    title: 'Set Quantity Remaining',
    picture: require('../../../assets/icons/onboarding/quantity.png'),
    text: 'Keep track of your products as you use them and remove them when they are finished',
  },
  {
    title: 'Search and Select',
    picture: require('../../../assets/icons/onboarding/list.png'),
    text: 'Use the plus button to browse categories of ingredients to add',
  },
  {
    title: 'Scan Barcodes',
    picture: require('../../../assets/icons/onboarding/scan.png'),
    text: 'The barcode scanner can quickly add exact products to your pantry',
  },
];

export function AddRemovePantryIntroModal() {
  const dispatch = useDispatch();
  const finish = () => dispatch(completeOnboardingStep('ADD_REMOVE_PANTRY_INTRO'));
  // The offer to connect a store comes next.
  return <PagedIntro lastButton="NEXT" onEnd={finish} pages={PAGES} />;
}
