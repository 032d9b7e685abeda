import { DatePicker } from './DatePicker';
import { WheelSheet } from './WheelSheet';

type Props = {
  /** Called with the date as text. */
  onSelect?: (dateText: string) => void;
};

export const DatePickerModal = (props: Props) => (
  <WheelSheet<string> {...props} name="Date">
    {({ start, change }) => <DatePicker onSelect={change} setInitialDate={start} />}
  </WheelSheet>
);
DatePickerModal.displayName = 'DatePickerModal';
