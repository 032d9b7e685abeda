import { CombinedGraphQLErrors } from '@apollo/client';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { JSX } from 'react';
import { renderSheet, renderWithStore } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { openSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import {
  LIKE_UNLIKE_RATING_MUTATION,
  RATING_MUTATION,
  USER_REVIEW_QUERY,
  USER_REVIEWS_QUERY,
} from '../catalog/reviewsCatalog';
import { getReviewsState, keepUnsentReview, reviewKey } from '../unsentReviews';
import { RateModal } from './RateModal';
import { ReviewedPreview } from './ReviewedPreview';
import { UserReviews } from './UserReviews';

const LONG_COMMENT = `${'so good '.repeat(25)}!`;

const reviewBy = (name: string, review = 'Good', likes = {}) => ({
  node: { id: name, ratingScore: 4, review, user: { id: name, firstName: name }, ...likes },
});
const own = { id: 'own', ratingScore: 2, review: 'Too salty' };
const others = ['Ann', 'Ben', 'Cleo'].map(name => reviewBy(name));

// Each case uses another recipe, because the cache would return earlier answers for the same one.
let recipes = 0;
function nextRecipe(details = {}) {
  recipes += 1;
  const recipe = { id: `${recipes}`, title: 'Leek Soup', numberOfUserReviews: 0, ...details };
  return { recipe, recipeId: recipe.id };
}

beforeEach(() => knowRosa());

test.each([
  [
    'nobody has reviewed it',
    { userReview: null, userReviews: { edges: [] } },
    {},
    ['Be The First to Rate & Review', 'Share your experience to help others'],
    ['Reviews'],
  ],
  [
    'others have',
    { userReview: null, userReviews: { edges: others } },
    { numberOfUserReviews: 3 },
    ['Rate & Review', 'Reviews', 'Cleo'],
    ['My review', /SEE MORE/],
  ],
  [
    'the user and many others have',
    { userReview: own, userReviews: { edges: others, totalCount: 9 } },
    { numberOfUserReviews: 10 },
    ['My review', 'Too salty', 'EDIT', 'SEE MORE REVIEWS (6)'],
    ['Rate & Review'],
  ],
  [
    'the user has reported the author of a fourth one',
    { userReview: null, userReviews: { edges: others, totalCount: 3 } },
    { numberOfUserReviews: 4 },
    ['Cleo'],
    [/SEE MORE/],
  ],
  [
    "it is the user's own and new",
    { userReview: null, userReviews: { edges: [] } },
    { publishedBy: { id: '1' } },
    ['No reviews yet'],
    [/Rate & Review/],
  ],
  [
    "it is the user's own, and liked",
    { userReview: null, userReviews: { edges: others } },
    { publishedBy: { id: '1' } },
    ['Ann'],
    [/Rate & Review/, 'No reviews yet'],
  ],
])('%s', async (_, answer, details, seen, unseen) => {
  answerTo(USER_REVIEWS_QUERY, answer);
  await renderWithStore(<UserReviews {...nextRecipe(details)} emptyText />);
  await screen.findByText(seen[0]);
  for (const text of seen) expect(screen.getByText(text)).toBeTruthy();
  for (const text of unseen) expect(screen.queryByText(text)).toBeNull();
});

test('a long comment can be expanded, and the number of likes excludes the user’s own', async () => {
  const edges = [
    reviewBy('Ann', LONG_COMMENT, { liked: true, totalLikes: 1 }),
    reviewBy('Ben', 'Fine', { liked: true, totalLikes: 3 }),
    reviewBy('Cleo', 'Nice', { liked: false, totalLikes: 1 }),
  ];
  answerTo(USER_REVIEWS_QUERY, { userReviews: { edges } });
  await renderWithStore(<UserReviews {...nextRecipe()} />);
  expect(await screen.findByText(`${LONG_COMMENT.slice(0, 197)}...`)).toBeTruthy();
  await fireEvent.press(screen.getByText('READ MORE'));
  expect(screen.getByText(LONG_COMMENT)).toBeTruthy();
  expect(screen.getAllByText(/found this useful/).map(({ children }) => children[0])).toEqual([
    '2 people found this useful',
    '1 person found this useful',
  ]);
});

test('a like that is refused is removed, with a message', async () => {
  answerTo(USER_REVIEWS_QUERY, { userReviews: { edges: [reviewBy('Ann')] } });
  const like = answerTo(LIKE_UNLIKE_RATING_MUTATION);
  const errors = [{ message: 'Not today', extensions: { code: 'BAD_REQUEST' } }];
  like.mockRejectedValue(new CombinedGraphQLErrors({ errors }));
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  await renderWithStore(<UserReviews {...nextRecipe()} />);
  await fireEvent.press(await screen.findByLabelText('This is useful'));
  expect(like).toHaveBeenCalledWith({ liked: true, ratingId: 'Ann' });
  expect(await screen.findByLabelText('This is useful')).toBeTruthy();
  expect(told).toHaveBeenCalledWith('Not today');
});

test('a guest is asked to register first', async () => {
  knowRosa({ isRegistered: false });
  answerTo(USER_REVIEWS_QUERY, { userReviews: { edges: [reviewBy('Ann')] } });
  const like = answerTo(LIKE_UNLIKE_RATING_MUTATION);
  const store = await renderWithStore(<UserReviews {...nextRecipe()} />);
  await fireEvent.press(await screen.findByLabelText('3 of 5 stars'));
  await fireEvent.press(screen.getByLabelText('This is useful'));
  const offer = () => store.getState().modal.optionsModal.content as JSX.Element | undefined;
  await waitFor(() => expect(offer()?.props).toEqual({ dummyUser: true }));
  expect(like).not.toHaveBeenCalled();
});

test('pressing the stars starts a review or changes the existing one', async () => {
  answerTo(USER_REVIEW_QUERY, { userReview: null });
  const soup = nextRecipe();
  const store = await renderWithStore(<RateModal {...soup} rating={3} />);
  expect(await screen.findByText('Good')).toBeTruthy();
  // A review that could not be posted in an earlier run is read from the device after a moment.
  const unsent = keepUnsentReview(reviewKey(soup), { rating: 4, review: 'Long and witty' });
  await act(() => store.dispatch(unsent));
  expect(screen.getByDisplayValue('Long and witty')).toBeTruthy();
  await screen.unmount();

  answerTo(USER_REVIEW_QUERY, { userReview: own });
  await renderWithStore(<RateModal {...nextRecipe()} rating={5} />);
  expect(await screen.findByText('Okay, but...')).toBeTruthy();
  expect(screen.getByDisplayValue('Too salty')).toBeTruthy();
});

test('a draft gives way to the review that its author has posted on another device since', async () => {
  answerTo(USER_REVIEW_QUERY, { userReview: own });
  const soup = nextRecipe();
  const store = await renderWithStore(<RateModal {...soup} />);
  await screen.findByDisplayValue('Too salty');
  const draft = { rating: 4, review: 'Half a story', reviewedAt: null };
  await act(() => store.dispatch(keepUnsentReview(reviewKey(soup), draft)));
  expect(screen.getByDisplayValue('Too salty')).toBeTruthy();
});

test.each([
  ['offline', async () => Promise.reject(OFFLINE)],
  ['refused', async () => ({ ratingMutation: { success: false, message: 'No' } })],
])('%s: what was written can be posted again', async (_, answer) => {
  answerTo(USER_REVIEW_QUERY, { userReview: null });
  const post = answerTo(RATING_MUTATION);
  post.mockImplementation(answer as never);
  const offer = jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();
  const form = <RateModal {...nextRecipe()} rating={4} />;
  await renderSheet(form);
  await fireEvent.changeText(await screen.findByLabelText('Comment'), 'Long and witty');
  await fireEvent.press(screen.getByText('POST REVIEW'));
  const [message, , tryAgain] = offer.mock.lastCall ?? [];
  expect(message).toBe('There was a problem submitting your review');

  expect(screen.queryByLabelText('Comment')).toBeNull();
  await act(() => tryAgain?.());
  expect(screen.getByText('Very good')).toBeTruthy();
  expect(screen.getByDisplayValue('Long and witty')).toBeTruthy();

  post.mockResolvedValue({ ratingMutation: { success: true } });
  await fireEvent.press(screen.getByText('POST REVIEW'));
  await act(async () => void openSheet(form));
  expect(screen.queryByDisplayValue('Long and witty')).toBeNull();
});

test('the typed text is kept at once and after a tap beside the sheet, but not after CANCEL', async () => {
  answerTo(USER_REVIEW_QUERY, { userReview: null });
  const soup = nextRecipe();
  const form = <RateModal {...soup} />;
  const open = (stars = {}) => act(async () => void openSheet(<RateModal {...soup} {...stars} />));
  await renderSheet(form);
  await fireEvent.changeText(await screen.findByLabelText('Comment'), 'Half a story');
  const kept = getReviewsState(appStore.getState()).unsent[reviewKey(soup)];
  expect(kept).toEqual({ rating: 5, review: 'Half a story', reviewedAt: null });
  await fireEvent.press(screen.getByTestId('outside'));
  await open({ rating: 3 });
  expect(screen.getByDisplayValue('Half a story')).toBeTruthy();
  expect(screen.getByText('Good')).toBeTruthy();

  await fireEvent.press(screen.getByText('CANCEL'));
  await open();
  expect(screen.queryByDisplayValue('Half a story')).toBeNull();
});

test('a plan is shown with different dishes, although one is planned for several days', async () => {
  const pictures = ['soup.webp', 'soup.webp', 'soup.webp', 'pie.webp'];
  const edges = pictures.map((imageFile, day) => ({
    node: { id: `${day}`, recipe: { id: imageFile, imageFile } },
  }));
  await renderWithStore(<ReviewedPreview plan={{ id: '7', planitemSet: { edges } }} />);
  const shown = JSON.stringify(screen.toJSON()).match(/\w+\.webp/g);
  expect([...new Set(shown)]).toEqual(['soup.webp', 'pie.webp']);
});
