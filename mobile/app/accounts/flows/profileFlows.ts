import { all, call, put, race, take } from 'typed-redux-saga';
import { LOGOUT, UPLOAD_PROFILE_PICTURE } from '../../core/actions/actionTypes';
import {
  type uploadProfilePicture,
  uploadProfilePictureFailed,
  uploadProfilePictureSuccess,
} from '../../core/actions/profileActions';
import { getGraphqlClient } from '../../core/graphql/client';
import { expectSuccess, Refusal, showFailure } from '../../core/toast/failures';
import {
  GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
  UPDATE_PROFILE_PICTURE_URL_MUTATION,
  USER_QUERY,
} from '../../core/user/userCatalog';
import { putFile, resizePicture } from '../../platform/pictureUpload';

const PICTURE_SIZE = 1000;

async function askForUploadUrl() {
  const { data } = await getGraphqlClient().mutate({
    mutation: GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
  });
  const { success, message, uploadUrl, imageUrl } = data?.getProfilePictureUploadUrlMutation ?? {};
  if (!success || !uploadUrl || !imageUrl) throw new Refusal(message ?? undefined);
  return { uploadUrl, imageUrl };
}

async function saveProfilePictureUrl(url: string) {
  const { data } = await getGraphqlClient().mutate({
    mutation: UPDATE_PROFILE_PICTURE_URL_MUTATION,
    variables: { url },
    refetchQueries: [{ query: USER_QUERY }],
  });
  expectSuccess(data?.updateProfilePictureUrlMutation);
}

function* uploadProfilePictureTask(imagePath: string) {
  try {
    const { picture, addresses } = yield* all({
      picture: call(resizePicture, imagePath, PICTURE_SIZE),
      addresses: call(askForUploadUrl),
    });
    yield* call(putFile, picture, addresses.uploadUrl);
    yield* call(saveProfilePictureUrl, addresses.imageUrl);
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
