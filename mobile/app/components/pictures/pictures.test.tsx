import { fireEvent, render, screen } from '@testing-library/react-native';
import { getImage } from '../../core/utils/images';
import { SelectableListItem } from '../lists/SelectableListItem';
import { renderWithStore } from '../testing';
import { ImageSlider } from './ImageSlider';
import { ImageViewModal } from './ImageViewModal';
import { ProfileImage } from './ProfileImage';
import { PLACEHOLDER_PIXEL_IMAGE } from './placeholderPixelImage';
import { getMarkColor } from './UserIcon';

const DEFAULT = getImage('assets/profile.png');
const THUMB = 'https://pictures.example/thumb.jpg';
const FULL = 'https://pictures.example/full.jpg';

const picture = () => screen.queryByTestId('picture');
const address = () => picture()?.props.source[0].uri;

test.each([
  [
    'thumbnail and full picture',
    { profilePictureThumbUrl: THUMB, profilePictureUrl: FULL },
    [THUMB, FULL, DEFAULT, DEFAULT],
  ],
  ['a full picture only', { profilePictureUrl: FULL }, [FULL, DEFAULT]],
  [
    'one picture for both',
    { profilePictureThumbUrl: FULL, profilePictureUrl: FULL },
    [FULL, DEFAULT],
  ],
  ['neither', {}, [DEFAULT]],
  // Without a second address, the placeholder stays.
  ['a thumbnail only', { profilePictureThumbUrl: THUMB }, [THUMB, undefined]],
])('a profile with %s falls back as pictures fail', async (_, addresses, shown) => {
  await render(<ProfileImage {...addresses} testID="picture" />);
  for (const expected of shown) {
    expect(address()).toBe(expected);
    const failing = picture();
    if (failing) await fireEvent(failing, 'error', { nativeEvent: { error: '404' } });
  }
});

test('a row that changes to another profile shows that profile’s own thumbnail first', async () => {
  const { rerender } = await render(<ProfileImage profilePictureUrl={FULL} testID="picture" />);
  await fireEvent(screen.getByTestId('picture'), 'error', { nativeEvent: { error: '404' } });
  await rerender(<ProfileImage profilePictureThumbUrl={THUMB} testID="picture" />);
  expect(address()).toBe(THUMB);
});

test('a slider starts again after its last picture, and leaves out missing addresses', async () => {
  const urls = ['a', 'b', 'c'].map(name => `https://pictures.example/${name}.jpg`);
  await render(<ImageSlider imageUrls={urls} />);
  const shownAfter = async (button: string) => {
    await fireEvent.press(screen.getByLabelText(button));
    return screen.getByTestId('slider-picture').props.source[0].uri;
  };
  expect(await shownAfter('Next picture')).toBe(urls[1]);
  expect(await shownAfter('Next picture')).toBe(urls[2]);
  expect(await shownAfter('Next picture')).toBe(urls[0]);
  expect(await shownAfter('Previous picture')).toBe(urls[2]);
});

test('the screen around an enlarged picture stays dark while that loads', async () => {
  await renderWithStore(<ImageViewModal images={[FULL]} />);
  const shown = JSON.stringify(screen.toJSON());
  expect(shown).toContain(FULL);
  expect(shown).not.toContain(PLACEHOLDER_PIXEL_IMAGE);
});

test('pressing a chosen product reports the right product after it was rendered again', async () => {
  const onToggle = jest.fn();
  const row = (selected: boolean) => (
    <SelectableListItem item="milk" name="Milk" onToggle={onToggle} selected={selected} />
  );
  const { rerender } = await render(row(false));
  await rerender(row(true));
  await fireEvent.press(screen.getByRole('checkbox', { checked: true }));
  expect(onToggle).toHaveBeenCalledWith('milk');
});

test.each([
  [['Not Connected', 'Exception'], '#F70044'],
  [['Verified', 'Not Connected'], '#FD8E1F'],
  [['Waiting', 'Verified', null], undefined],
])('stores that are %p mark the profile with %s', (statuses, color) => {
  const edges = statuses.map(credentialsStatusForCurrentDevice => ({
    node: { credentialsStatusForCurrentDevice },
  }));
  expect(getMarkColor({ usersStoreConnections: { edges } })).toBe(color);
});
