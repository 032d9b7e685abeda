import type { ComponentProps } from 'react';
import { openSheetAbove } from '../../core/sheets';
import { DatePickerModal } from './DatePickerModal';

export const openDatePicker = (props: ComponentProps<typeof DatePickerModal> = {}) =>
  openSheetAbove(<DatePickerModal {...props} />);
