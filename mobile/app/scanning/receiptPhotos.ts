import { keptPhotos } from '../components/camera/keptPhotos';
import { defineChange } from '../core/data/change';
import {
  GET_RECEIPT_UPLOAD_URL_MUTATION,
  SAVE_BLINK_RECEIPT_MUTATION,
} from './catalog/receiptsCatalog';

export const RECEIPT_PHOTOS = defineChange(
  keptPhotos({
    name: 'receipt photos',
    mutation: GET_RECEIPT_UPLOAD_URL_MUTATION,
    responsePath: 'getReceiptUploadUrlMutation',
    read: (imageUrls, post) => post(SAVE_BLINK_RECEIPT_MUTATION, { imageUrls }),
    arrived: 'Your receipt has been sent. Choose “Scan receipt” to review it.',
  }),
);
