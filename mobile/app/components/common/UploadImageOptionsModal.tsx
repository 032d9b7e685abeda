import { logError } from '../../core/logging/log';
import { useSheet } from '../../core/sheets';
import { choosePhoto, requestCamera, takePhoto } from '../../platform/imagePicker';
import { OptionsModal } from './OptionsModal';

type Props = {
  /** Receives the local address of the picture. */
  onSelect?: (picture: { url: string }) => void;
  /** No picture was chosen. */
  onCancel?: () => void;
  /** In place of the built-in choices: they close the sheet themselves. */
  onCamera?: () => void;
  onLibrary?: () => void;
};

/** Takes a picture from the library or the camera; content of the options sheet. */
export function UploadImageOptionsModal({ onSelect, onCancel, onCamera, onLibrary }: Props) {
  const { closeSheet } = useSheet();

  const handOver = async (picture: Promise<string | undefined>) => {
    closeSheet();
    const url = await picture.catch(logError);
    if (!url) return onCancel?.();
    try {
      onSelect?.({ url });
    } catch (error) {
      logError(error);
    }
  };

  const openCamera = async () => {
    try {
      await requestCamera();
    } catch (error) {
      return logError(error);
    }
    handOver(takePhoto());
  };

  return (
    <OptionsModal
      name="UploadImageOptionsModal"
      onCloseModal={onCancel}
      options={[
        { title: 'Library', func: onLibrary ?? (() => handOver(choosePhoto())) },
        { title: 'Camera', func: onCamera ?? openCamera },
      ]}
    />
  );
}
UploadImageOptionsModal.displayName = 'UploadImageOptionsModal';
