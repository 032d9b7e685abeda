import { graphql } from '../../core/data/graphql';

export const GET_RECEIPT_UPLOAD_URL_MUTATION = graphql(`
  mutation getReceiptUploadUrlMutation($position: Int) {
    getReceiptUploadUrlMutation(position: $position) {
      uploadUrl
      imageUrl
      success
      message
    }
  }
`);

export const SAVE_BLINK_RECEIPT_MUTATION = graphql(`
  mutation saveBlinkReceiptMutation($imageUrls: [String]) {
    saveBlinkReceiptMutation(imageUrls: $imageUrls) {
      success
      message
    }
  }
`);
