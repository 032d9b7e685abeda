import type { ReactNode } from 'react';
import {
  CLOSE_ADDITIONAL_MODAL,
  CLOSE_MODAL,
  CLOSE_SHOWCASE_MODAL,
  LOCK_SHOWCASE_MODAL,
  OPEN_ADDITIONAL_MODAL,
  OPEN_MODAL,
  OPEN_OPTIONS_MODAL,
  OPEN_SHOWCASE_MODAL,
  SET_TOOLTIP_AS_SEEN,
  UNLOCK_SHOWCASE_MODAL,
} from './actionTypes';

export type ModalRequest = {
  content?: ReactNode;
  /** Props for the container that is rendered around the content. */
  modalProps?: Record<string, unknown>;
};

type IdentifiedModalRequest = ModalRequest & { id?: string };

export const openModal = ({ content, modalProps }: ModalRequest) =>
  ({ type: OPEN_MODAL, payload: { content, modalProps } }) as const;

/** Closes all modals. */
export const closeModal = () => ({ type: CLOSE_MODAL }) as const;

/** Closes the modal with this content. Modals that were opened after it stay open. */
export const closeOneModal = (content: ReactNode) =>
  ({ type: CLOSE_MODAL, payload: { content } }) as const;

export const openAdditionalModal = ({ id, content, modalProps }: IdentifiedModalRequest) =>
  ({ type: OPEN_ADDITIONAL_MODAL, payload: { id, content, modalProps } }) as const;

/** Without an id every additional modal closes. */
export const closeAdditionalModal = (id?: string) =>
  ({ type: CLOSE_ADDITIONAL_MODAL, payload: { id } }) as const;

export const openShowcaseModal = ({ id, content, modalProps }: IdentifiedModalRequest) =>
  ({ type: OPEN_SHOWCASE_MODAL, payload: { id, content, modalProps } }) as const;

export const closeShowcaseModal = (id?: string) =>
  ({ type: CLOSE_SHOWCASE_MODAL, payload: { id } }) as const;

export const lockShowcaseModal = () => ({ type: LOCK_SHOWCASE_MODAL }) as const;

export const unlockShowcaseModal = () => ({ type: UNLOCK_SHOWCASE_MODAL }) as const;

export const openOptionsModal = ({ id, content, modalProps }: IdentifiedModalRequest) =>
  ({ type: OPEN_OPTIONS_MODAL, payload: { id, content, modalProps } }) as const;

export const setTooltipAsSeen = (payload: { tooltipId: string }) =>
  ({ type: SET_TOOLTIP_AS_SEEN, payload }) as const;
