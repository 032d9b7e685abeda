import { type ComponentType, useState } from 'react';
import { ADDING_TO } from '../theme/constants';
import { isPlanning } from './navigationState';

export type WithAddingTo = { addingTo: 'PLAN' | 'SHOPPING_LIST' };

/** Where the screen's "add" actions put an item: who came from the plan goes on planning. */
export function withAddingToProp<Props extends WithAddingTo>(Screen: ComponentType<Props>) {
  return function AddingTo(props: Omit<Props, keyof WithAddingTo> & Partial<WithAddingTo>) {
    const [target] = useState(() => (isPlanning() ? ADDING_TO.PLAN : ADDING_TO.SHOPPING_LIST));
    return <Screen {...(props as Props)} addingTo={props.addingTo ?? target} />;
  };
}
