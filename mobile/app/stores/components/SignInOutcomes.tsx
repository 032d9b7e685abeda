import { importedRetailerOf } from 'backend/stores/retailerList';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import type { ScreenParams } from '../../core/navigation/routeParams';
import { ConnectingOutcome } from './ConnectingOutcome';
import { StoreImportSource } from './StoreImportSource';

type Store = ScreenParams['ConnectingStoreContainer']['store'];

type NextStep = {
  notificationsEnabled: boolean;
  onContinue: () => void;
  /** Called to go on after asking for the permission to send notifications. */
  askAndContinue: () => void;
};

const ContinueButtons = ({
  text,
  notificationsEnabled,
  onContinue,
  askAndContinue,
}: NextStep & { text: string }) =>
  notificationsEnabled ? (
    <ThemeButton onPress={onContinue} text="Continue" wide />
  ) : (
    <>
      <ThemeButton onPress={askAndContinue} text={text} wide />
      <ThemeButtonText onPress={onContinue} text="Continue without notifications" />
    </>
  );

function importText({ nativeWebviewConnectEnabled, name }: Store, canReview: boolean) {
  const isReadHere = !!nativeWebviewConnectEnabled && importedRetailerOf(name);
  if (!isReadHere) {
    return 'Recent purchases are being imported into your pantry and new purchases will import into Larderix within 24 hours';
  }
  return canReview
    ? 'Review your recent purchases to import them to your pantry on the next screen'
    : 'New purchases will automatically import into Larderix in the future';
}

type ConnectedProps = NextStep & {
  store: Store;
  /** The next screen shows the first purchases. */
  canReview: boolean;
};

export const Connected = ({ store, canReview, ...nextStep }: ConnectedProps) => (
  <ConnectingOutcome
    mark="good"
    text={importText(store, canReview)}
    title={`${store.name ?? ''} Connected!`}
  >
    <StoreImportSource store={store} />
    <ContinueButtons {...nextStep} text="Notify me when purchases are imported" />
  </ConnectingOutcome>
);

type RefusedProps = {
  /** The retailer has asked for a proof that the user is a person. */
  isCaptcha: boolean;
  importingFromShoppingList?: boolean;
  onSignIn: () => void;
  onContinue: () => void;
};

export const Refused = (props: RefusedProps) => (
  <ConnectingOutcome
    mark="bad"
    text={
      props.isCaptcha
        ? 'Please tap below to resolve the Captcha on the website'
        : 'Please make sure you have the right email and password and try connecting again'
    }
    title={props.isCaptcha ? 'Encountered Captcha' : 'Invalid credentials...'}
  >
    <ThemeButton
      onPress={props.onSignIn}
      text={props.isCaptcha ? 'Resolve Captcha' : 'Update credentials'}
      wide
    />
    <ThemeButtonText
      onPress={props.onContinue}
      text={
        props.importingFromShoppingList
          ? 'Import without connecting to store'
          : 'Continue with another store'
      }
    />
  </ConnectingOutcome>
);

export const StillWaiting = ({ store, ...nextStep }: NextStep & { store: Store }) => (
  <ConnectingOutcome
    mark="waiting"
    text={`${store.name ?? ''} is taking longer than usual to respond. We will keep checking your account and email you if there is a problem.`}
    title={`Waiting on ${store.name ?? ''}`}
  >
    <ContinueButtons {...nextStep} text="Notify me if connection succeeds or fails" />
  </ConnectingOutcome>
);
