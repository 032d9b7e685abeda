import {
  UPLOAD_PROFILE_PICTURE,
  UPLOAD_PROFILE_PICTURE_FAILED,
  UPLOAD_PROFILE_PICTURE_SUCCESS,
} from '../../actions/actionTypes';
import type {
  uploadProfilePicture,
  uploadProfilePictureFailed,
  uploadProfilePictureSuccess,
} from '../../actions/profileActions';

type ProfileState = { uploadingProfilePicture: boolean };

const INITIAL_STATE: ProfileState = { uploadingProfilePicture: false };

type Answered = ReturnType<
  | typeof uploadProfilePicture
  | typeof uploadProfilePictureSuccess
  | typeof uploadProfilePictureFailed
>;

export function profile(state = INITIAL_STATE, action: Answered): ProfileState {
  switch (action.type) {
    case UPLOAD_PROFILE_PICTURE:
      return { uploadingProfilePicture: true };
    case UPLOAD_PROFILE_PICTURE_SUCCESS:
    case UPLOAD_PROFILE_PICTURE_FAILED:
      return { uploadingProfilePicture: false };
    default:
      return state;
  }
}
