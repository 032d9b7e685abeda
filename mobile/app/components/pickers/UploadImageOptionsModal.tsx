import { useState } from 'react';
import { logError } from '../../core/logging/log';
import { useSheet } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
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

const UNREADABLE = "This picture can't be read. Please choose another one.";
const FORBIDDEN =
  'Larderix may not use the camera. You can allow it in the settings of your phone.';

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

  const handOver = async (picture: Promise<string | undefined>, failure = UNREADABLE) => {
    closeSheet();
    const url = await picture.catch(error => {
      logError(error);
      ToastService.showToast(failure);
    });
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
      const { granted } = await requestCamera();
      handOver(takePhoto(), granted ? UNREADABLE : FORBIDDEN);
    } catch (error) {
      logError(error);
    }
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
