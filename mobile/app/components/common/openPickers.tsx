import type { ComponentProps, ReactElement } from 'react';
import { openAdditionalModal } from '../../core/actions/modalActions';
import { openSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { DatePickerModal } from './DatePickerModal';
import { PickerModal, type PickerModalProps } from './PickerModal';
import { TimePickerModal } from './TimePickerModal';
import { UploadImageOptionsModal } from './UploadImageOptionsModal';

/** Each picker closes itself by its id, so that what lies below it stays open. */
const openFullScreen = (id: string, content: ReactElement) =>
  appStore.dispatch(openAdditionalModal({ id, content }));

export const openPicker = <Value,>(props: PickerModalProps<Value> = {}) =>
  openFullScreen('PickerModal', <PickerModal {...props} modalId="PickerModal" />);

export const openDatePicker = (props: ComponentProps<typeof DatePickerModal> = {}) =>
  openFullScreen('DatePickerModal', <DatePickerModal {...props} modalId="DatePickerModal" />);

export const openTimePicker = (props: ComponentProps<typeof TimePickerModal> = {}) =>
  openFullScreen('TimePickerModal', <TimePickerModal {...props} modalId="TimePickerModal" />);

export const openUploadImage = (props: ComponentProps<typeof UploadImageOptionsModal> = {}) =>
  openSheet(<UploadImageOptionsModal {...props} />);
