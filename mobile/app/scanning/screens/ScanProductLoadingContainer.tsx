/*
 * Uploads the two photos, has a product created from them and replaces itself with the form for
 * its details. The work starts once, on mounting, and its outcome ends up in two states. `error`
 * holds a text for the user, and `isUnsent` tells that something threw on the way, so that the
 * same photos are worth another try. If either is set, the failure view takes the place of the
 * slides.
 */
import { useState } from 'react';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useHasPassed } from '../../components/hooks/useHasPassed';
import { useOnMount } from '../../components/hooks/useOnMount';
import { LoadingSwiper, type Slide } from '../../components/waiting/LoadingSwiper';
import { ReadingFailure } from '../../components/waiting/ReadingFailure';
import { request } from '../../core/data/send';
import { sendImage } from '../../core/data/uploadImage';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { messageOf } from '../../core/toast/failures';
import { readProduct } from '../../productCreation/catalog/editedProduct';
import {
  CREATE_PRODUCT_FROM_IMAGES_MUTATION,
  GET_SCAN_PRODUCT_UPLOAD_URL_MUTATION,
} from '../../productCreation/catalog/productEditingCatalog';

const SLIDES: Slide[] = [
  { icon: '🤖', text: 'The Larderix AI is extracting the product from your photo' },
  { icon: '🔪', text: 'The title, brand, size and nutrition info will be parsed and formatted ' },
  { icon: '⚠️', text: 'Sometimes mistakes happen, so review everything for errors' },
  { icon: '🛒', text: 'You can save, plan and shop the products you import to Larderix' },
  { icon: '⌛️', text: 'Hang tight, some products can take a minute to import' },
];

const BACK_AFTER_MS = 10_000;

/**
 * `map` passes the index as the second argument, so the front is sent with position 0 and the back
 * with position 1.
 */
const upload = (imagePath: string, position: number) =>
  sendImage({
    imagePath,
    mutation: GET_SCAN_PRODUCT_UPLOAD_URL_MUTATION,
    variables: { position },
    responsePath: 'getScanProductUploadUrlMutation',
    resizeWidth: 2800,
    resizeHeight: 2200,
  });

/** Some reasons already say what to do. */
const withAdvice = (reason: string) =>
  reason.endsWith('.') ? reason : `${reason}. Please try again.`;

/**
 * Shown while the back end creates a product from two photos. Afterwards the user reviews its
 * details.
 */
export default function ScanProductLoadingContainer({
  navigation,
  route,
}: ScreenProps<'ScanProductLoadingContainer'>) {
  // Separates the images from the other parameters, so that `product` can be handed to screens
  // that don't need the photos.
  const { images = [], ...product } = route.params;
  const canGoBack = useHasPassed(BACK_AFTER_MS);
  const [error, setError] = useState('');
  const [isUnsent, setUnsent] = useState(false);

  // Takes a function instead of a boolean, because the screen may be closed during the waiting and
  // the value must be read afterwards.
  async function create(isOpen: () => boolean) {
    // `Promise.all` keeps the order of the images, whichever upload finishes first. If one upload
    // fails, the whole attempt fails.
    const [frontImageUrl, backImageUrl] = await Promise.all(images.map(upload));
    const { barcodeScanUpc, createPurchase, pantryCategoryId } = product;
    const created = await request(
      CREATE_PRODUCT_FROM_IMAGES_MUTATION,
      { frontImageUrl, backImageUrl, barcodeScanUpc, createPurchase, pantryCategoryId },
      images,
    );
    if (!created?.success || !created.product) {
      // `||` also replaces an empty message. The default text has no full stop, so it becomes “No
      // product was found in the photo. Please try again.”
      return setError(withAdvice(created?.message || 'No product was found in the photo'));
    }
    const known = await readProduct(created.product.id);
    // If the user has left meanwhile, navigating now would interrupt what they are doing.
    if (!isOpen()) return;
    navigation.replace('CreateProductContainer', {
      ...product,
      product: known,
      hideTabNav: true,
    });
  }

  useOnMount(() => {
    let isOpen = true;
    // Catches a failure at any step of `create`. It is logged even if the screen is closed, but
    // the state is left alone then.
    create(() => isOpen).catch(failure => {
      logError(failure);
      if (!isOpen) return;
      const reason = messageOf(failure);
      // There may be no reason to show. `isUnsent` is set regardless, so the failure view still
      // appears, with its general text.
      if (reason) setError(withAdvice(reason));
      setUnsent(true);
    });
    return () => {
      isOpen = false;
    };
  });

  if (error || isUnsent) {
    // Replacing the screen with itself mounts it anew, which starts the upload again with the same
    // images.
    const sendAgain = () => navigation.replace('ScanProductLoadingContainer', route.params);
    const takeOthers = () =>
      navigation.replace('ScanProductContainer', { ...product, hideTabNav: true });
    const typeDetails = () =>
      navigation.replace('CreateProductContainer', { ...product, hideTabNav: true });
    // Photos that failed on the way are sent again, but photos in which no product was found have
    // to be taken anew.
    return (
      <ReadingFailure
        onRetry={isUnsent ? sendAgain : takeOthers}
        text={error || 'There was a problem uploading the photos. Please, try again.'}
      >
        <ThemeButtonText onPress={typeDetails} text="Type the details instead" />
      </ReadingFailure>
    );
  }
  return (
    <LoadingSwiper
      backVisible={canGoBack}
      goBack={navigation.goBack}
      headerTitle="Searching for product..."
      items={SLIDES}
    />
  );
}
