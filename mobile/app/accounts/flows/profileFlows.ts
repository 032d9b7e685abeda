import { call, put, race, take } from 'typed-redux-saga';
import { LOGOUT, UPLOAD_PROFILE_PICTURE } from '../../core/actions/actionTypes';
import {
  type uploadProfilePicture,
  uploadProfilePictureFailed,
  uploadProfilePictureSuccess,
} from '../../core/actions/profileActions';
import { request } from '../../core/data/send';
import { sendImage } from '../../core/data/uploadImage';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { refetchUserQuerySilent } from '../../core/user/currentUser';
import {
  GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
  UPDATE_PROFILE_PICTURE_URL_MUTATION,
} from '../../core/user/userCatalog';

const PICTURE_SIZE = 1000;

const sendPicture = (imagePath: string) =>
  sendImage({
    imagePath,
    mutation: GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
    responsePath: 'getProfilePictureUploadUrlMutation',
    resizeWidth: PICTURE_SIZE,
    resizeHeight: PICTURE_SIZE,
  });

async function saveProfilePictureUrl(url: string) {
  expectSuccess(await request(UPDATE_PROFILE_PICTURE_URL_MUTATION, { url }));
  // Until the user's record arrives, screens would show the old picture again.
  await refetchUserQuerySilent();
}

function* uploadProfilePictureTask(imagePath: string) {
  try {
    const url = yield* call(sendPicture, imagePath);
    yield* call(saveProfilePictureUrl, url);
    yield* put(uploadProfilePictureSuccess());
  } catch (error) {
    yield* put(uploadProfilePictureFailed());
    showFailure(error);
  }
}

function* uploadProfilePictureFlow() {
  while (true) {
    const { payload } =
      yield* take<ReturnType<typeof uploadProfilePicture>>(UPLOAD_PROFILE_PICTURE);
    yield* race([call(uploadProfilePictureTask, payload.imagePath), take(LOGOUT)]);
  }
}

export function* rootProfile() {
  yield* uploadProfilePictureFlow();
}
