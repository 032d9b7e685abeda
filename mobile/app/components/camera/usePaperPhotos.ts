import { useRef, useState } from 'react';
import { logError } from '../../core/logging/log';
import { ToastService } from '../../core/toast/toastService';
import { turnPhoto } from '../../platform/pictures/camera';
import { useIsOpen } from '../sheets/useIsOpen';
import type { CameraHandle, Photo } from './VisionCamera';

/** The photo that the user is checking before it is added. */
type Review = {
  photo: Photo;
  /** The address of the photo, or of its rotated copy. */
  url: string;
  degrees: number;
};

const BOX_OF_UNKNOWN_SIZE = { width: 1024, height: 800 };

/** Keeps the photos of one receipt or page, in the order in which they were taken. */
export function usePaperPhotos() {
  const [photos, setPhotos] = useState<readonly string[]>([]);
  const [review, setReview] = useState<Review>();
  const [isTaking, setIsTaking] = useState(false);
  const [isTurning, setIsTurning] = useState(false);
  const camera = useRef<CameraHandle>(undefined);
  const isOpen = useIsOpen();

  const tellFailure = (error: unknown, attempt: 'taken' | 'turned') => {
    logError(error);
    // A camera that closes while it takes a photo fails, too.
    if (!isOpen.current) return;
    ToastService.showToast(`The photo could not be ${attempt}. Please, try again.`);
  };

  const look = (photo: Photo) => setReview({ photo, url: photo.url, degrees: 0 });

  return {
    photos,
    review,
    isTaking,
    /** The photo can't be added yet, because its rotated copy isn't ready. */
    isTurning,
    look,
    useCamera(handle: CameraHandle) {
      camera.current = handle;
    },
    async take() {
      if (!camera.current || isTaking) return;
      setIsTaking(true);
      try {
        const photo = await camera.current.takePhoto();
        if (photo) look(photo);
      } catch (error) {
        tellFailure(error, 'taken');
      }
      setIsTaking(false);
    },
    /**
     * Always rotates the original photo: rotating a copy again would lose some sharpness each time.
     */
    async turn() {
      if (!review || isTurning) return;
      setIsTurning(true);
      const { photo } = review;
      const { width, height } = photo;
      const degrees = (review.degrees + 90) % 360;
      try {
        const box = width && height ? { width, height } : BOX_OF_UNKNOWN_SIZE;
        const url = await turnPhoto(photo.url, degrees, box);
        // The user may have discarded this photo or taken another one in the meantime.
        setReview(current => (current?.photo === photo ? { photo, url, degrees } : current));
      } catch (error) {
        tellFailure(error, 'turned');
      }
      setIsTurning(false);
    },
    retake: () => setReview(undefined),
    /**
     * Adds the photo and continues with the next part of a paper that doesn't fit into one photo.
     */
    addSection() {
      if (review) setPhotos([...photos, review.url]);
      setReview(undefined);
    },
    all: () => (review ? [...photos, review.url] : photos),
  };
}
