import { LOGOUT } from '../../core/actions/actionTypes';
import { uploadProfilePicture } from '../../core/actions/profileActions';
import { client } from '../../core/graphql/client';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import * as pictureUpload from '../../platform/pictureUpload';
import { rootProfile } from './profileFlows';

const mutate = jest.spyOn(client, 'mutate');
const resizePicture = jest.spyOn(pictureUpload, 'resizePicture');
const putFile = jest.spyOn(pictureUpload, 'putFile');
const showToast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

beforeEach(() => {
  jest.clearAllMocks();
  resizePicture.mockResolvedValue('file://small.jpg');
  putFile.mockResolvedValue();
});

const ADDRESSES = { success: true, uploadUrl: 'https://put', imageUrl: 'https://get' };

function answer(address: object, save = { success: true }) {
  mutate
    .mockReset()
    .mockResolvedValueOnce({ data: { getProfilePictureUploadUrlMutation: address } } as never)
    .mockResolvedValueOnce({ data: { updateProfilePictureUrlMutation: save } } as never);
}

function upload() {
  const store = startFlow(rootProfile);
  store.dispatch(uploadProfilePicture('file://photo.jpg'));
  expect(store.getState().profile.uploadingProfilePicture).toBe(true);
  return store;
}

test('the small copy is stored, then its address is saved', async () => {
  answer(ADDRESSES);
  const store = upload();
  await settled();
  expect(putFile).toHaveBeenCalledWith('file://small.jpg', 'https://put');
  expect(mutate).toHaveBeenLastCalledWith(
    expect.objectContaining({ variables: { url: 'https://get' } }),
  );
  expect(store.getState().profile.uploadingProfilePicture).toBe(false);
});

test('a picture that was not stored is not saved', async () => {
  answer(ADDRESSES);
  putFile.mockRejectedValue(new Error('The upload was answered with status 403'));
  const store = upload();
  await settled();
  expect(mutate).toHaveBeenCalledTimes(1);
  expect(showNetworkErrorToast).toHaveBeenCalled();
  expect(store.getState().profile.uploadingProfilePicture).toBe(false);
});

test('a file that is no picture is not blamed on the network', async () => {
  answer(ADDRESSES);
  resizePicture.mockRejectedValue(new Error('The source image cannot be decoded'));
  upload();
  await settled();
  expect(showToast).toHaveBeenCalledWith(expect.stringContaining("can't be read"));
});

test('a refusal is shown in the words of the back end', async () => {
  answer({ success: false, message: 'Pictures are resting today.' });
  upload();
  await settled();
  expect(showToast.mock.calls).toEqual([['Pictures are resting today.']]);
  expect(putFile).not.toHaveBeenCalled();
});

test('nothing is saved for a user who has signed out', async () => {
  answer(ADDRESSES);
  upload().dispatch({ type: LOGOUT });
  await settled();
  expect(mutate).toHaveBeenCalledTimes(1);
});
