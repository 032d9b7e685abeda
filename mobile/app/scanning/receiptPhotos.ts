import { keptPhotos } from '../components/camera/keptPhotos';
import { defineChange } from '../core/changes/changeKinds';
import { sendImage } from '../core/graphql/uploadImage';
import {
  GET_RECEIPT_UPLOAD_URL_MUTATION,
  SAVE_BLINK_RECEIPT_MUTATION,
} from './catalog/receiptsCatalog';

/** Large enough to read small print. */
const LARGEST_PHOTO = { resizeWidth: 2800, resizeHeight: 2200 };

export const RECEIPT_PHOTOS = defineChange(
  keptPhotos({
    name: 'receipt photos',
    upload: (imagePath, position) =>
      sendImage({
        imagePath,
        mutation: GET_RECEIPT_UPLOAD_URL_MUTATION,
        variables: { position },
        responsePath: 'getReceiptUploadUrlMutation',
        ...LARGEST_PHOTO,
      }),
    read: (imageUrls, post) => post(SAVE_BLINK_RECEIPT_MUTATION, { imageUrls }),
    arrived: 'Your receipt has been sent. Choose “Scan receipt” to review it.',
  }),
);
