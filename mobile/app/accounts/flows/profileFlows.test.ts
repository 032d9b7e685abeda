import { LOGOUT } from '../../core/actions/actionTypes';
import { uploadProfilePicture } from '../../core/actions/profileActions';
import { answerTo } from '../../core/data/testing';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
  UPDATE_PROFILE_PICTURE_URL_MUTATION,
  USER_QUERY,
} from '../../core/user/userCatalog';
import * as pictureUpload from '../../platform/pictures/pictureUpload';
import * as resizing from '../../platform/pictures/resizePicture';
import { rootProfile } from './profileFlows';

const resizePicture = jest.spyOn(resizing, 'resizePicture');
const putFile = jest.spyOn(pictureUpload, 'putFile');
const showToast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

beforeEach(() => {
  jest.clearAllMocks();
  resizePicture.mockResolvedValue('file://small.jpg');
  putFile.mockResolvedValue();
});

const address = answerTo(GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION, {
  getProfilePictureUploadUrlMutation: {
    success: true,
    uploadUrl: 'https://put',
    imageUrl: 'https://get',
  },
});
const save = answerTo(UPDATE_PROFILE_PICTURE_URL_MUTATION, {
  updateProfilePictureUrlMutation: { success: true },
});

function upload() {
  const store = startFlow(rootProfile);
  store.dispatch(uploadProfilePicture('file://photo.jpg'));
  expect(store.getState().profile.uploadingProfilePicture).toBe(true);
  return store;
}

test('a picture is made smaller and uploaded, then its address is saved', async () => {
  const store = upload();
  await settled();
  expect(putFile).toHaveBeenCalledWith('file://small.jpg', 'https://put');
  expect(save).toHaveBeenCalledWith({ url: 'https://get' });
  expect(store.getState().profile.uploadingProfilePicture).toBe(false);
});

test('the old picture doesn’t come back while the user’s record is on its way', async () => {
  const record = Promise.withResolvers<object>();
  answerTo(USER_QUERY).mockReturnValueOnce(record.promise);
  const store = upload();
  await settled();
  expect(save).toHaveBeenCalled();
  expect(store.getState().profile.uploadingProfilePicture).toBe(true);
  record.resolve({});
  await settled();
  expect(store.getState().profile.uploadingProfilePicture).toBe(false);
});

test('a picture that was not stored is not saved', async () => {
  putFile.mockRejectedValue(new Error('The upload was answered with status 403'));
  const store = upload();
  await settled();
  expect(address).toHaveBeenCalled();
  expect(save).not.toHaveBeenCalled();
  expect(showNetworkErrorToast).toHaveBeenCalled();
  expect(store.getState().profile.uploadingProfilePicture).toBe(false);
});

test('a file that isn’t a picture is refused with a message of its own', async () => {
  resizePicture.mockRejectedValue(new Error('The source image cannot be decoded'));
  upload();
  await settled();
  expect(showToast).toHaveBeenCalledWith(expect.stringContaining("can't be read"));
});

test('a refusal shows the back end’s message', async () => {
  address.mockResolvedValueOnce({
    getProfilePictureUploadUrlMutation: { success: false, message: 'Pictures are resting today.' },
  });
  upload();
  await settled();
  expect(showToast.mock.calls).toEqual([['Pictures are resting today.']]);
  expect(putFile).not.toHaveBeenCalled();
});

test('nothing is saved after the user has signed out', async () => {
  upload().dispatch({ type: LOGOUT });
  await settled();
  expect(address).toHaveBeenCalled();
  expect(save).not.toHaveBeenCalled();
});
