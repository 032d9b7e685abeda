import type { ReactNode } from 'react';
import {
  CHANGE_LOGIN_STATE,
  CLOSE_ADDITIONAL_MODAL,
  CLOSE_MODAL,
  CLOSE_SHOWCASE_MODAL,
  LOCK_SHOWCASE_MODAL,
  OPEN_ADDITIONAL_MODAL,
  OPEN_MODAL,
  OPEN_OPTIONS_MODAL,
  OPEN_SHOWCASE_MODAL,
  UNLOCK_SHOWCASE_MODAL,
} from '../../actions/actionTypes';
import type {
  closeAdditionalModal,
  closeModal,
  closeOneModal,
  closeShowcaseModal,
  lockShowcaseModal,
  ModalRequest,
  openAdditionalModal,
  openModal,
  openOptionsModal,
  openShowcaseModal,
  unlockShowcaseModal,
} from '../../actions/modalActions';
import type { changeLoginState } from '../../actions/sessionActions';

type ModalState = ModalRequest & {
  modalVisible: boolean;
  /** Shown above the main modal, the oldest one lowest. */
  additionalModals: readonly (ModalRequest & { id: string })[];
  /** The guided tour's overlay, and the lock that blocks all touches between two steps. */
  showcaseModal: ModalRequest & { modalVisible: boolean; lockVisible: boolean };
  /** The bottom sheet. */
  optionsModal: ModalRequest & { modalVisible: boolean };
};

const INITIAL_STATE: ModalState = {
  modalVisible: false,
  content: undefined,
  modalProps: undefined,
  additionalModals: [],
  showcaseModal: { modalVisible: false, lockVisible: false },
  optionsModal: { modalVisible: false },
};

export const isAnyModalOpen = ({ modal }: { modal: ModalState }) =>
  modal.modalVisible || modal.optionsModal.modalVisible || modal.additionalModals.length > 0;

/** A guided tour is running, or about to start. */
export const isTouring = ({ modal: { showcaseModal } }: { modal: ModalState }) =>
  showcaseModal.modalVisible || showcaseModal.lockVisible;

/** The contents of all open modals, the lowest first. */
export const openModals = ({ modal }: { modal: ModalState }) =>
  [modal.optionsModal, modal, ...modal.additionalModals].map(({ content }) => content);

/** The content of the topmost open modal. */
export const topModal = ({ modal }: { modal: ModalState }) =>
  (modal.additionalModals.at(-1) ?? (modal.modalVisible ? modal : modal.optionsModal)).content;

type Answered = ReturnType<
  | typeof changeLoginState
  | typeof openModal
  | typeof closeModal
  | typeof closeOneModal
  | typeof openAdditionalModal
  | typeof closeAdditionalModal
  | typeof openShowcaseModal
  | typeof closeShowcaseModal
  | typeof lockShowcaseModal
  | typeof unlockShowcaseModal
  | typeof openOptionsModal
>;

const allClosed = ({ showcaseModal }: ModalState): ModalState => ({
  ...INITIAL_STATE,
  showcaseModal,
});

const withoutOne = (state: ModalState, content: ReactNode): ModalState => ({
  ...(state.modalVisible && state.content === content ? allClosed(state) : state),
  optionsModal:
    state.optionsModal.content === content ? INITIAL_STATE.optionsModal : state.optionsModal,
  additionalModals: state.additionalModals.filter(open => open.content !== content),
});

export function modal(state = INITIAL_STATE, action: Answered): ModalState {
  switch (action.type) {
    case CHANGE_LOGIN_STATE:
      // Nothing of the former session stays open.
      return action.payload.loggedIn ? state : INITIAL_STATE;
    case OPEN_MODAL:
      return {
        ...state,
        ...action.payload,
        modalVisible: true,
        optionsModal: INITIAL_STATE.optionsModal,
      };
    case CLOSE_MODAL:
      return 'payload' in action ? withoutOne(state, action.payload.content) : allClosed(state);
    case OPEN_ADDITIONAL_MODAL: {
      const id = action.payload.id || `additional_modal_key_${Math.random()}`;
      return { ...state, additionalModals: [...state.additionalModals, { ...action.payload, id }] };
    }
    case CLOSE_ADDITIONAL_MODAL: {
      const { id } = action.payload;
      if (state.additionalModals.length === 0) return allClosed(state);
      return {
        ...state,
        additionalModals: id ? state.additionalModals.filter(open => open.id !== id) : [],
      };
    }
    case OPEN_SHOWCASE_MODAL: {
      const { content, modalProps } = action.payload;
      const { lockVisible } = state.showcaseModal;
      return {
        ...state,
        showcaseModal: { modalVisible: true, lockVisible, content, modalProps },
      };
    }
    case CLOSE_SHOWCASE_MODAL: {
      const { lockVisible } = state.showcaseModal;
      return { ...state, showcaseModal: { modalVisible: false, lockVisible } };
    }
    case LOCK_SHOWCASE_MODAL:
      return { ...state, showcaseModal: { ...state.showcaseModal, lockVisible: true } };
    case UNLOCK_SHOWCASE_MODAL:
      return { ...state, showcaseModal: { ...state.showcaseModal, lockVisible: false } };
    case OPEN_OPTIONS_MODAL: {
      const { content, modalProps } = action.payload;
      return { ...INITIAL_STATE, optionsModal: { modalVisible: true, content, modalProps } };
    }
    default:
      return state;
  }
}
