import type { ComponentProps } from 'react';
import { track } from '../../core/analytics/track';
import { currentScreenName } from '../../core/navigation/navigationState';
import { useSheet } from '../../core/sheets';
import { type ModalOption, OptionsSheet } from './OptionsSheet';

export type { ModalOption } from './OptionsSheet';

type Props = Pick<ComponentProps<typeof OptionsSheet>, 'title' | 'options' | 'loading'> & {
  /** The menu's name in analytics. */
  name?: string;
  /** Called when the user taps outside, before the menu closes. */
  onCloseModal?: () => void;
};

/** A menu in the bottom sheet. */
export function OptionsModal({ name, onCloseModal, ...sheet }: Props) {
  const { closeSheet } = useSheet();

  const close = () => {
    onCloseModal?.();
    closeSheet();
  };

  const choose = (option: ModalOption) => {
    track('MODAL_OPTION_SELECTED', {
      screen_name: currentScreenName(),
      type: name,
      name: option.title,
    });
    option.func();
  };

  return <OptionsSheet {...sheet} onChoose={choose} onPressOutside={close} />;
}
