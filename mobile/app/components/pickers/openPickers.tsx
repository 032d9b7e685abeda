import type { ComponentProps } from 'react';
import { openSheet, openSheetAbove } from '../../core/sheets';
import { PickerModal, type PickerModalProps } from './PickerModal';
import { TimePickerModal } from './TimePickerModal';
import { UploadImageOptionsModal } from './UploadImageOptionsModal';

export const openPicker = <Value,>(props: PickerModalProps<Value> = {}) =>
  openSheetAbove(<PickerModal {...props} />);

export const openTimePicker = (props: ComponentProps<typeof TimePickerModal> = {}) =>
  openSheetAbove(<TimePickerModal {...props} />);

export const openUploadImage = (props: ComponentProps<typeof UploadImageOptionsModal> = {}) =>
  openSheet(<UploadImageOptionsModal {...props} />);
