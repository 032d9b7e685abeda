/*
 * Sends the photos of a receipt and waits until the back end has read them. Once they have
 * arrived, a progress channel and a repeated query both look for the finished receipt, and the
 * first to report it opens the next screen. `isDone` is shared by all of these ways, so that late
 * answers do nothing once one has won or the user has left. If the photos belong to a shopping
 * trip, leaving the screen can also complete that trip.
 */
import { useEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useKeptPhotos } from '../../components/camera/keptPhotos';
import { PhotosNotSent } from '../../components/camera/PhotosNotSent';
import { useHasPassed } from '../../components/hooks/useHasPassed';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useOnMount } from '../../components/hooks/useOnMount';
import { CurrentStep } from '../../components/waiting/CurrentStep';
import { LoadingSwiper, type Slide } from '../../components/waiting/LoadingSwiper';
import { ReadingFailure } from '../../components/waiting/ReadingFailure';
import { useProgress } from '../../components/waiting/useProgress';
import { setTooltipAsSeen } from '../../core/actions/modalActions';
import { readNow } from '../../core/data/read';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { RECEIPT_SCANNER_TOOLTIP } from '../../core/store/slices/tooltip';
import { ToastService } from '../../core/toast/toastService';
import { INVOICE_TO_REVIEW_QUERY } from '../../invoices/catalog/invoicesCatalog';
import { completeTrip } from '../../shoppingList/trip';
import { RECEIPT_PHOTOS } from '../receiptPhotos';

const SLIDES: Slide[] = [
  { icon: '🤖', text: 'The Larderix AI is finding items on your receipt' },
  { icon: '👀', text: 'Review each match to make sure it found the right products' },
  { icon: '✏️', text: 'Tap any row to reassign it to the correct product' },
  { icon: '🙌', text: 'Finish by selecting the items you want imported in your pantry' },
];

const ASK_EVERY_MS = 5000;
const BACK_AFTER_MS = 10_000;

/**
 * A failed question gives undefined, like an answer without a receipt. `review` ignores it, and
 * the next question follows as usual.
 */
const askForReceipt = () =>
  readNow(INVOICE_TO_REVIEW_QUERY)
    .then(({ invoiceToReview }) => invoiceToReview?.id)
    .catch(() => undefined);

/** Shown while the back end reads a receipt. Afterwards the review opens. */
export default function ScanReceiptLoadingContainer({
  navigation,
  route,
}: ScreenProps<'ScanReceiptLoadingContainer'>) {
  const { images, onboarding, endsTrip } = route.params;
  const [step, setStep] = useState('Sending the photo');
  const [error, setError] = useState('');
  const canGoBack = useHasPassed(BACK_AFTER_MS);
  // A ref and not a state, because callbacks must see the change at once, even after the screen
  // has been unmounted.
  const isDone = useRef(false);
  // While the screen is open this callback does nothing, as `leave` completes the trip later. If
  // the user leaves before the photos have arrived, `leave` doesn't complete it, and this callback
  // has to.
  const photos = useKeptPhotos(RECEIPT_PHOTOS, images, () => {
    // The user has left before.
    if (endsTrip && isDone.current) completeTrip();
  });
  const isSent = photos === 'arrived';

  /** Both the channel and the query may report the receipt, so this must run only once. */
  const review = useLatestCallback((invoiceId?: string | number) => {
    if (isDone.current || !invoiceId) return;
    isDone.current = true;
    navigation.replace('ReviewReceiptContainer', {
      invoiceId: String(invoiceId),
      hideTabNav: true,
      onboarding,
    });
  });

  /** A second review would bring back food that has been used up since. */
  const showReviewed = (invoiceId: number) => {
    if (isDone.current) return;
    isDone.current = true;
    navigation.replace('InvoiceDetailsContainer', { invoice: { id: String(invoiceId) } });
    ToastService.showToast('This receipt has been added before.');
  };

  // Until the photos have arrived, the channel and the query could still report an earlier receipt.
  useProgress(
    'receiptprogress',
    message => {
      if ('error' in message) setError(message.error);
      else if ('step' in message) setStep(message.step);
      else if (message.is_reviewed && !onboarding) showReviewed(message.invoice_id);
      else review(message.invoice_id);
    },
    isSent,
  );
  // An error ends the questions, since the failure view is shown from then on.
  const isBeingRead = isSent && !error;
  useEffect(() => {
    if (!isBeingRead) return;
    // Questions can overlap if an answer takes longer than the interval. That does no harm, as
    // `review` acts only once.
    const question = setInterval(() => askForReceipt().then(review), ASK_EVERY_MS);
    return () => clearInterval(question);
  }, [isBeingRead, review]);

  // The bought items stay on the list if the photos can't be read.
  const leave = useLatestCallback(() => {
    // Also blocks answers that arrive after the user has gone back, which would otherwise open the
    // review unasked.
    isDone.current = true;
    if (endsTrip && isBeingRead) completeTrip();
  });
  const dispatch = useDispatch();
  useOnMount(() => {
    dispatch(setTooltipAsSeen({ tooltipId: RECEIPT_SCANNER_TOOLTIP }));
    // The returned function runs when the screen is unmounted, whether the user goes back or
    // another screen replaces this one.
    return leave;
  });

  // Passes `endsTrip` on, so that the trip can still be completed with the new photos.
  const takeOthers = () =>
    navigation.replace('ScanReceiptContainer', { hideTabNav: true, onboarding, endsTrip });
  // These photos haven't reached the back end, so the same ones can be sent again.
  if (photos === 'waiting' || photos === 'refused') {
    return (
      <PhotosNotSent
        areWaiting={photos === 'waiting'}
        onSendAgain={() => navigation.replace('ScanReceiptLoadingContainer', route.params)}
        onTakeOthers={takeOthers}
      />
    );
  }
  // Here the photos did arrive but reading them failed, so a retry means taking others.
  if (error) return <ReadingFailure onRetry={takeOthers} text={error} />;
  return (
    <LoadingSwiper
      backVisible={canGoBack}
      goBack={navigation.goBack}
      headerBody={<CurrentStep step={step} />}
      headerTitle="Reviewing receipt..."
      items={SLIDES}
    />
  );
}
