import { TimePicker, type TimePickerProps } from './TimePicker';
import { WheelSheet } from './WheelSheet';

type Props = TimePickerProps & { modalId?: string };

export const TimePickerModal = ({ onSelect, modalId, ...timePicker }: Props) => (
  <WheelSheet<number> modalId={modalId} onSelect={onSelect}>
    {({ change }) => <TimePicker {...timePicker} onSelect={change} />}
  </WheelSheet>
);
TimePickerModal.displayName = 'TimePickerModal';
