import { CombinedGraphQLErrors } from '@apollo/client';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, useState } from 'react';
import { Text } from 'react-native';
import { ToastService } from '../../core/toast/toastService';
import { pass } from '../testing';
import { useEntryQuantity } from './useEntryQuantity';

const save = jest.fn(async (_quantity: number, _id: string): Promise<unknown> => true);
const remove = jest.fn(async (_id?: string): Promise<unknown> => true);
const add = jest.fn(async (_quantity: number): Promise<unknown> => 'new');
jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

type Options = Parameters<typeof useEntryQuantity>[0];

/** Renders the buttons with the quantity as a number, or "none". */
function Buttons(options: Partial<Options>) {
  const known = { entry: 'cart item', of: 'milk', quantity: null, steps: 'whole' } as const;
  const { quantity, ...press } = useEntryQuantity({
    ...known,
    optimistic: true,
    save,
    add,
    remove,
    ...options,
  });
  return (
    <>
      <Text testID="quantity">{quantity ?? 'none'}</Text>
      {Object.entries(press).map(([name, onPress]) => (
        <Text key={name} onPress={onPress}>
          {name}
        </Text>
      ))}
    </>
  );
}

const press = async (...names: string[]) => {
  for (const name of names) await fireEvent.press(screen.getByText(name));
};
const shown = () => screen.getByTestId('quantity').props.children;

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(async () => {
  await pass(10_000);
  jest.useRealTimers();
});

test('changes during a delayed addition become part of it, and a removal cancels it', async () => {
  await render(<Buttons addPauseMs={3000} undoWindowMs={0} />);
  await press('add', 'increase');
  await pass(2999);
  await press('increase');
  await pass(3000);
  expect(add.mock.calls).toEqual([[3]]);
  expect(save).not.toHaveBeenCalled();

  await press('remove');
  await pass(0);
  expect(remove.mock.calls).toEqual([['new']]);
  await press('add');
  await press('remove');
  await pass(5000);
  expect(add).toHaveBeenCalledTimes(1);
  expect(shown()).toBe('none');
});

test('changes while an addition is being saved are sent for the new entry', async () => {
  let answer = (_id: string) => {};
  add.mockReturnValueOnce(
    new Promise(resolve => {
      answer = resolve;
    }),
  );
  const { unmount } = await render(<Buttons />);
  await press('add', 'increase');
  await unmount();
  await pass(2000);
  expect(save).not.toHaveBeenCalled();
  answer('7');
  await pass(0);
  expect(save.mock.calls).toEqual([[2, '7']]);
});

test('adding cancels a removal that hasn’t been sent yet', async () => {
  await render(<Buttons id="7" quantity={3} />);
  await press('remove');
  expect(shown()).toBe('none');
  await press('add');
  await pass(5000);
  expect(shown()).toBe(3);
  expect(add).not.toHaveBeenCalled();
  expect(remove).not.toHaveBeenCalled();
});

test('an immediate removal replaces a change of the quantity that hasn’t been sent yet', async () => {
  await render(<Buttons id="7" quantity={3} undoWindowMs={0} />);
  await press('increase', 'remove');
  await pass(5000);
  expect(save).not.toHaveBeenCalled();
  expect(remove.mock.calls).toEqual([['7']]);
});

test('a refused removal restores the quantity that has been saved since', async () => {
  remove.mockResolvedValueOnce(false);
  await render(<Buttons id="7" quantity={3} />);
  await press('increase', 'remove');
  expect(shown()).toBe('none');
  await pass(3000);
  expect(save.mock.calls).toEqual([[4, '7']]);
  expect(shown()).toBe(4);
});

test('removing what another member has removed already is no failure', async () => {
  const gone = { message: 'Purchase not found', extensions: { code: 'NOT_FOUND' } };
  remove.mockRejectedValueOnce(new CombinedGraphQLErrors({ errors: [gone] }));
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  await render(<Buttons id="7" quantity={3} />);
  await press('remove');
  await pass(3000);
  expect(shown()).toBe('none');
  expect(told).not.toHaveBeenCalled();
});

/** The query answers late: it still returns the old quantity after the save has succeeded. */
function LateData(options: ComponentProps<typeof Buttons>) {
  const [quantity, setQuantity] = useState(1);
  return (
    <>
      <Buttons {...options} id="7" quantity={quantity} />
      <Text onPress={() => setQuantity(5)}>news</Text>
    </>
  );
}

test.each([
  ['always', 5],
  ['arrival', 2],
] as const)(
  'following the data %s: what they bring later shows as %d',
  async (follows, expected) => {
    await render(<LateData follows={follows} />);
    await press('increase');
    await pass(1000);
    expect(shown()).toBe(2);
    await press('news');
    expect(shown()).toBe(expected);
  },
);

test('a change whose answer is lost shows as the data bring it', async () => {
  save.mockImplementationOnce(async () => {
    await new Promise(later => setTimeout(later, 1000));
    return false;
  });
  await render(<LateData />);
  await press('increase');
  await pass(1000);
  await press('news');
  expect(shown()).toBe(2);
  await pass(1000);
  expect(shown()).toBe(5);
});
