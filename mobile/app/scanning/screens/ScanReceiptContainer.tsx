/*
 * Opens the camera for a receipt and asks at the same time whether an earlier receipt still awaits
 * its review. If so, the review replaces the camera; otherwise the photos go on to the loading
 * screen.
 */
import { useEffect } from 'react';
import { ScanImagesContainer } from '../../components/camera/ScanImagesContainer';
import { readNow } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { INVOICE_TO_REVIEW_QUERY } from '../../invoices/catalog/invoicesCatalog';

/** Asks for photos of a receipt, or continues with one that still has to be reviewed. */
export default function ScanReceiptContainer({
  navigation,
  route,
}: ScreenProps<'ScanReceiptContainer'>) {
  const { onboarding, endsTrip } = route.params ?? {};

  useEffect(() => {
    let isOpen = true;
    // The camera is usable while the question is under way. If it fails, that is only logged, and
    // the user can still take photos.
    readNow(INVOICE_TO_REVIEW_QUERY)
      .then(({ invoiceToReview }) => {
        const invoiceId = invoiceToReview?.id;
        // An answer may arrive after the user has gone on to the next screen, which must not be
        // replaced by an old review.
        if (!isOpen || !invoiceId) return;
        navigation.replace('ReviewReceiptContainer', { invoiceId, hideTabNav: true, onboarding });
      })
      .catch(logError);
    return () => {
      isOpen = false;
    };
  }, [navigation, onboarding]);

  return (
    <ScanImagesContainer
      cameraOnly
      confirmClearText="Is the receipt clear?"
      edgeTextLeft="receipt edge"
      edgeTextRight="receipt edge"
      longImageText="Long receipt? Add more sections in next step"
      onUploadPhotos={images =>
        navigation.replace('ScanReceiptLoadingContainer', {
          images: [...images],
          hideTabNav: true,
          onboarding,
          endsTrip,
        })
      }
      title="Scan Receipt"
      topAlignText="Align to top of receipt"
    />
  );
}
