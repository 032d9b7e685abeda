import { TimePicker, type TimePickerProps } from './TimePicker';
import { WheelSheet } from './WheelSheet';

export const TimePickerModal = ({ onSelect, ...timePicker }: TimePickerProps) => (
  <WheelSheet<number> name="Time" onSelect={onSelect}>
    {({ change }) => <TimePicker {...timePicker} onSelect={change} />}
  </WheelSheet>
);
TimePickerModal.displayName = 'TimePickerModal';
