import { sendChanges } from '../../core/data/connection';
import { ThemeButtonText } from '../buttons/ThemeButton';
import { ReadingFailure } from '../waiting/ReadingFailure';

type Props = {
  /** They are sent by themselves, once there is a connection. */
  areWaiting: boolean;
  onSendAgain: () => void;
  onTakeOthers: () => void;
};

/** Offers to send photos again, because the paper that they show may be gone by now. */
export const PhotosNotSent = ({ areWaiting, onSendAgain, onTakeOthers }: Props) =>
  areWaiting ? (
    <ReadingFailure
      onRetry={sendChanges}
      text="Your photos could not be sent yet. They are kept, and sent as soon as possible."
    />
  ) : (
    <ReadingFailure onRetry={onSendAgain} text="Your photos could not be sent.">
      <ThemeButtonText onPress={onTakeOthers} text="Take other photos" />
    </ReadingFailure>
  );
