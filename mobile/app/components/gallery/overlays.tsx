import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import {
  closeAdditionalModal,
  closeModal,
  openAdditionalModal,
  openModal,
  openOptionsModal,
} from '../../core/actions/modalActions';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { alert } from '../../platform/controls/alert';
import { ThemeButton, ThemeButtonOutlineSecondary } from '../buttons/ThemeButton';
import { DatePickerModal } from '../pickers/DatePickerModal';
import { PickerModal } from '../pickers/PickerModal';
import { TimePickerModal } from '../pickers/TimePickerModal';
import { UploadImageOptionsModal } from '../pickers/UploadImageOptionsModal';
import { EnterTextModal } from '../sheets/EnterTextModal';
import { type ModalOption, OptionsModal } from '../sheets/OptionsModal';
import { QuestionSheet } from '../sheets/QuestionSheet';
import { LoadingSwiper } from '../waiting/LoadingSwiper';
import { WebViewModalOptions } from '../webPages/WebViewModalOptions';
import type { GallerySection } from './gallerySection';

const after = <Value,>(milliseconds: number, value: Value) =>
  new Promise<Value>(resolve => setTimeout(() => resolve(value), milliseconds));

const Opener = ({ text = 'Show', onPress }: { text?: string; onPress: () => void }) => (
  <ThemeButtonOutlineSecondary onPress={onPress} text={text} />
);

const open = {
  sheet: (content: ReactNode) => openOptionsModal({ content }),
  modal: (content: ReactNode) => openModal({ content }),
  picker: (content: ReactNode) => openAdditionalModal({ id: 'gallery', content }),
};

function Opens({ as, children }: { as: keyof typeof open; children: ReactNode }) {
  const dispatch = useDispatch();
  return <Opener onPress={() => dispatch(open[as](children))} />;
}

/** Makes a button that opens a component which covers the gallery. */
export const opener = (as: keyof typeof open, name: string, content: ReactNode) => ({
  name,
  piece: <Opens as={as}>{content}</Opens>,
});

function Question() {
  const dispatch = useDispatch();
  const close = () => dispatch(closeModal());
  return (
    <QuestionSheet
      mainButton="Yes, leave"
      onMainPress={close}
      onOtherPress={close}
      onPressOutside={close}
      otherButton="No, stay"
      text="What you have written is not saved yet."
      title="Leave the page?"
    />
  );
}

function ProductOptions({ loading, title }: { loading?: boolean; title?: string }) {
  const dispatch = useDispatch();
  const openDate = () =>
    dispatch(openAdditionalModal({ id: 'date', content: <DatePickerModal /> }));
  const options: ModalOption[] = [
    { title: 'Change the expiry date', func: openDate },
    { title: 'Add to shopping list', func: () => dispatch(closeModal()) },
    {
      title: 'Report a problem',
      icon: require('../../../assets/icons/report.png'),
      func: () => dispatch(closeModal()),
      warn: true,
    },
  ];
  return <OptionsModal loading={loading} name="Gallery" options={options} title={title} />;
}

function Card() {
  const dispatch = useDispatch();
  return (
    <View style={styles.cardScreen}>
      <View style={styles.card}>
        <Text style={styles.text}>The main modal</Text>
        <ThemeButton
          onPress={() => ToastService.showToastInModal('A toast over the modal')}
          text="Toast"
        />
        <ThemeButton
          onPress={() => dispatch(open.picker(<PickerModal options={foods} title="Above" />))}
          text="Picker above it"
        />
        <ThemeButtonOutlineSecondary onPress={() => dispatch(closeModal())} text="Close" />
      </View>
    </View>
  );
}

function WaitingPage() {
  const dispatch = useDispatch();
  return (
    <LoadingSwiper
      backVisible
      goBack={() => dispatch(closeAdditionalModal('gallery'))}
      headerTitle="Reading your receipt"
      iconName="close"
      items={[
        { icon: '🧾', text: 'We read every line of your receipt.' },
        {
          icon: '🥑',
          text: 'Then we find the products you bought, with their pictures and sizes.',
        },
        { icon: '⌛️', text: 'Each gets an estimate of how long it keeps.' },
      ]}
    />
  );
}

const foods = ['Apples', 'Bread', 'Carrots'].map(label => ({ key: label, label, value: label }));

export const overlays: GallerySection[] = [
  {
    title: 'Sheets and modals',
    pieces: [
      opener('sheet', 'OptionsModal', <ProductOptions title="Oat milk" />),
      opener('sheet', 'loading', <ProductOptions loading />),
      opener('sheet', 'QuestionSheet', <Question />),
      opener(
        'sheet',
        'UploadImageOptionsModal',
        <UploadImageOptionsModal onSelect={({ url }) => ToastService.showToast(url)} />,
      ),
      opener(
        'modal',
        'WebViewModalOptions',
        <WebViewModalOptions url="https://example.com/soup" />,
      ),
      opener(
        'sheet',
        'EnterTextModal',
        <EnterTextModal
          onSave={() => after(800, true)}
          placeholder="What should everyone know?"
          required
          title="Add a note"
        />,
      ),
      opener(
        'sheet',
        'a save that fails',
        <EnterTextModal
          onSave={() => Promise.reject(new Error('Network request failed'))}
          text="Soup on Monday"
          title="Plan title"
        />,
      ),
      opener('picker', 'PickerModal', <PickerModal options={foods} title="Choose a food" />),
      opener(
        'picker',
        'fetching',
        <PickerModal resolveOptions={() => after(1500, foods)} title="Choose a food" />,
      ),
      opener(
        'picker',
        'empty',
        <PickerModal emptyStateText="There is nothing to choose from yet." title="Choose a food" />,
      ),
      opener(
        'picker',
        'failing',
        <PickerModal resolveOptions={() => Promise.reject(new Error('No network'))} />,
      ),
      opener(
        'picker',
        'DatePickerModal',
        <DatePickerModal onSelect={date => ToastService.showToast(date)} />,
      ),
      opener(
        'picker',
        'TimePickerModal',
        <TimePickerModal
          dayHours
          onSelect={hour => ToastService.showToast(`Hour ${hour}`)}
          timeOfDay={18}
        />,
      ),
      opener('picker', 'LoadingSwiper', <WaitingPage />),
      opener('modal', 'Main modal', <Card />),
    ],
  },
  {
    title: 'Messages',
    pieces: [
      {
        name: 'Toast',
        piece: <Opener onPress={() => ToastService.showToast('Milk was added to your pantry.')} />,
      },
      {
        name: 'with a title',
        piece: (
          <Opener
            onPress={() =>
              ToastService.showToast('Please, choose another one.', 'Password too short')
            }
          />
        ),
      },
      {
        name: 'with an action',
        piece: (
          <Opener
            onPress={() =>
              ToastService.showToastWithAction('Milk was removed.', 'Undo', () =>
                ToastService.showToast('Milk is back.'),
              )
            }
          />
        ),
      },
      { name: 'no network', piece: <Opener onPress={ToastService.showNetworkErrorToast} /> },
      {
        name: 'alert',
        piece: <Opener onPress={() => alert('Session ended', 'Please, log in again.')} />,
      },
      {
        name: 'a question',
        piece: (
          <Opener
            onPress={async () => {
              const answer = await alert('Delete this plan?', 'Its notes are deleted too.', [
                { text: 'Cancel', style: 'cancel' },
                { text: 'Delete', style: 'destructive' },
              ]);
              ToastService.showToast(answer);
            }}
          />
        ),
      },
    ],
  },
];

const styles = StyleSheet.create({
  cardScreen: { flex: 1, justifyContent: 'center', padding: 20 },
  card: {
    alignSelf: 'center',
    backgroundColor: 'white',
    borderRadius: 16,
    maxWidth: 400,
    padding: 20,
    width: '100%',
  },
  text: { ...TEXTS.text, textAlign: 'center' },
});
