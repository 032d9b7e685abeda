import {
  UPLOAD_PROFILE_PICTURE,
  UPLOAD_PROFILE_PICTURE_FAILED,
  UPLOAD_PROFILE_PICTURE_SUCCESS,
} from './actionTypes';

export const uploadProfilePicture = (imagePath: string) =>
  ({ type: UPLOAD_PROFILE_PICTURE, payload: { imagePath } }) as const;

export const uploadProfilePictureSuccess = () =>
  ({ type: UPLOAD_PROFILE_PICTURE_SUCCESS }) as const;

export const uploadProfilePictureFailed = () => ({ type: UPLOAD_PROFILE_PICTURE_FAILED }) as const;
