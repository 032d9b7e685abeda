import * as pictureUpload from '../../platform/pictures/pictureUpload';
import * as resizing from '../../platform/pictures/resizePicture';
import * as log from '../logging/log';
import { GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION } from '../user/userCatalog';
import { answerTo } from './testing';
import { uploadImage } from './uploadImage';

const giveAddress = answerTo(GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION);
const putFile = jest.spyOn(pictureUpload, 'putFile');
const logMessage = jest.spyOn(log, 'logMessage');
const logError = jest.spyOn(log, 'logError');
const resizePicture = jest.spyOn(resizing, 'resizePicture');

beforeEach(() => {
  jest.clearAllMocks();
  resizePicture.mockResolvedValue('file://small.jpg');
  putFile.mockResolvedValue();
});

const SIGNED = 'https://storage/signed';

const upload = (answer: object) => {
  giveAddress.mockResolvedValue({
    getProfilePictureUploadUrlMutation: {
      uploadUrl: SIGNED,
      imageUrl: 'https://served',
      ...answer,
    },
  });
  return uploadImage({
    imagePath: 'file://photo.jpg',
    mutation: GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
    responsePath: 'getProfilePictureUploadUrlMutation',
  });
};

test('a smaller copy of the picture is uploaded, and its address is returned', async () => {
  expect(await upload({ success: true })).toBe('https://served');
  expect(resizePicture).toHaveBeenCalledWith('file://photo.jpg', 1024, 800);
  expect(putFile.mock.calls).toEqual([['file://small.jpg', SIGNED]]);
});

test.each([
  ['a refused address', { success: false, message: 'Storage is full' }, () => {}, 0],
  ['an unreadable picture', { success: true }, () => resizePicture.mockRejectedValue('bad'), 0],
  [
    'a refused picture',
    { success: true },
    () => putFile.mockRejectedValue(new Error('The upload was answered with status 403')),
    1,
  ],
])('%s answers nothing, and no report holds the signed address', async (_, answer, fail, sent) => {
  fail();
  expect(await upload(answer)).toBeUndefined();
  expect(putFile).toHaveBeenCalledTimes(sent);
  const reported = [...logMessage.mock.calls, ...logError.mock.calls].flat();
  expect(reported).not.toHaveLength(0);
  expect(reported.map(part => `${part} ${JSON.stringify(part)}`).join()).not.toContain(SIGNED);
});
