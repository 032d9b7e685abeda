import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { putFile } from '../../platform/pictures/pictureUpload';
import { resizePicture } from '../../platform/pictures/resizePicture';
import { logError, logMessage } from '../logging/log';
import { Refusal } from '../toast/failures';
import { client } from './inside/requests/client';

export type UploadAddresses = {
  success: boolean;
  message: string | null;
  uploadUrl: string | null;
  imageUrl: string | null;
};

type Upload<Field extends string, Variables> = {
  /** The picture's local address. */
  imagePath: string;
  /** The mutation that returns a signed upload address. */
  mutation: TypedDocumentNode<{ [field in Field]: UploadAddresses | null }, Variables>;
  variables?: Variables;
  /** The name of the mutation's field in the answer. */
  responsePath: Field;
  resizeWidth?: number;
  resizeHeight?: number;
};

/** Browsers let users choose any file, and some picture formats can't be read everywhere. */
function refuseUnreadable(error: unknown): never {
  logError(error);
  throw new Refusal("This picture can't be read. Please choose another one.");
}

/**
 * Uploads a picture to the storage and returns its permanent address. If the back end refuses, this
 * throws with its message.
 */
export async function sendImage<Field extends string, Variables extends OperationVariables>({
  imagePath,
  mutation,
  variables,
  responsePath,
  resizeWidth = 1024,
  resizeHeight = 800,
}: Upload<Field, Variables>) {
  const [picture, { data }] = await Promise.all([
    resizePicture(imagePath, resizeWidth, resizeHeight).catch(refuseUnreadable),
    client.mutate<{ [field in Field]: UploadAddresses | null }, OperationVariables>({
      mutation,
      variables,
    }),
  ]);
  const addresses = data?.[responsePath];
  if (!addresses?.success || !addresses.uploadUrl || !addresses.imageUrl) {
    // The whole answer must not be logged: anybody who has the signed address can write to it.
    const answer = { success: addresses?.success, message: addresses?.message };
    logMessage('Error in util uploadImage apiResponse', {
      section: 'api response in uploadImage util',
      ...answer,
    });
    throw new Refusal(addresses?.message);
  }
  await putFile(picture, addresses.uploadUrl);
  return addresses.imageUrl;
}

/** Like `sendImage`, but returns undefined after a failure; the caller tells the user. */
export async function uploadImage<Field extends string, Variables extends OperationVariables>(
  upload: Upload<Field, Variables>,
) {
  try {
    return await sendImage(upload);
  } catch (error) {
    logMessage(`Error in util uploadImage: ${error}`, { imagePath: upload.imagePath });
    logError(error);
  }
}
