import { useState } from 'react';
import { logError } from '../../core/logging/log';
import { useSheet } from '../../core/sheets';
import {
  choosePhoto,
  requestCamera,
  rescuedPhoto,
  takePhoto,
} from '../../platform/pictures/imagePicker';
import { useOnMount } from '../hooks/useOnMount';
import { OptionsModal } from '../sheets/OptionsModal';

type Props = {
  /** Called with the address of the picture on the device. */
  onSelect?: (picture: { url: string }) => void;
  /** Called if no picture was chosen. */
  onCancel?: () => void;
  /** Replaces the usual choice. It has to close the sheet itself. */
  onCamera?: () => void;
  onLibrary?: () => void;
};

/**
 * Lets the user choose a picture from the library or take one with the camera. Shown in the bottom
 * sheet.
 */
export function UploadImageOptionsModal({ onSelect, onCancel, onCamera, onLibrary }: Props) {
  const { closeSheet } = useSheet();
  const [rescued, setRescued] = useState<string>();
  useOnMount(() => {
    rescuedPhoto.find().then(setRescued).catch(logError);
  });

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

  const takeRescued = () => {
    rescuedPhoto.forget();
    handOver(Promise.resolve(rescued));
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
        ...(rescued ? [{ title: 'The photo you took before', func: takeRescued }] : []),
      ]}
    />
  );
}
UploadImageOptionsModal.displayName = 'UploadImageOptionsModal';
