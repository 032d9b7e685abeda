import type { TypedDocumentNode } from '@apollo/client';
import { useState } from 'react';
import {
  type Answer,
  answerOrWait,
  type ChangeKind,
  change,
  type Post,
} from '../../core/data/change';
import { serverTime } from '../../core/data/connection';
import { sendImage, type UploadAddresses } from '../../core/data/uploadImage';
import { ToastService } from '../../core/toast/toastService';
import { lastingPicture } from '../../platform/pictures/lastingPicture';
import { useOnMount } from '../hooks/useOnMount';

// Photos of paper are kept until they have arrived, even if the user leaves the screen or closes the
// application: the paper may be gone by then.

type Photos = { images: readonly string[]; takenAt: number };

type PhotosKind<Field extends string> = {
  /** See `ChangeKind`. */
  name: string;
  /** Returns where a photo is uploaded to. */
  mutation: TypedDocumentNode<
    { [field in Field]: UploadAddresses | null },
    { position?: number | null }
  >;
  /** The name of the mutation's field in the answer. */
  responsePath: Field;
  /** Asks the back end to read the photos. */
  read: (imageUrls: string[], post: Post) => Promise<Answer>;
  /** Tells the user who took them some time ago where to go on. */
  arrived: string;
};

const LONG_AGO_MS = 60_000;

/** Large enough to read small print. */
const LARGEST_PHOTO = { resizeWidth: 2800, resizeHeight: 2200 };

const { resizeWidth, resizeHeight } = LARGEST_PHOTO;

/** A photo that can't be read is refused when it is sent. */
const keep = (image: string) => lastingPicture(image, resizeWidth, resizeHeight).catch(() => image);

/** Returns the kind of change that sends photos of paper. */
export function keptPhotos<Field extends string>(kind: PhotosKind<Field>): ChangeKind<Photos> {
  const { name, mutation, responsePath, read, arrived } = kind;
  const upload = (imagePath: string, position: number) =>
    sendImage({ imagePath, mutation, variables: { position }, responsePath, ...LARGEST_PHOTO });
  return {
    name,
    recordIds: () => [],
    send: async ({ images }, post) => read(await Promise.all(images.map(upload)), post),
    onSaved({ takenAt }) {
      if (serverTime() - takenAt > LONG_AGO_MS) ToastService.showToast(arrived);
    },
  };
}

/**
 * Sends photos when the screen opens. Returns whether they have arrived, or that they wait for a
 * connection. `onArrived` is also called after the screen has closed.
 */
export function useKeptPhotos(
  kind: ChangeKind<Photos>,
  images: readonly string[],
  onArrived?: () => void,
) {
  const [state, setState] = useState<'waiting' | 'arrived' | 'refused'>();
  useOnMount(async () => {
    const takenAt = serverTime();
    const answered = change(kind, { images: await Promise.all(images.map(keep)), takenAt });
    answerOrWait(answered).then(answer => {
      if (answer === 'waits') setState('waiting');
    });
    const answer = await answered;
    setState(answer ? 'arrived' : 'refused');
    if (answer) onArrived?.();
  });
  return state;
}
