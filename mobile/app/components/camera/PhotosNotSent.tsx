import { ThemeButtonText } from '../buttons/ThemeButton';
import { ReadingFailure } from '../waiting/ReadingFailure';

type Props = { onSendAgain: () => void; onTakeOthers: () => void };

/** Offers to send photos again, because the paper that they show may be gone by now. */
export const PhotosNotSent = ({ onSendAgain, onTakeOthers }: Props) => (
  <ReadingFailure onRetry={onSendAgain} text="Your photos could not be sent.">
    <ThemeButtonText onPress={onTakeOthers} text="Take other photos" />
  </ReadingFailure>
);
