import { useDispatch, useSelector } from 'react-redux';
import { closeProductOptionsCard } from '../../core/actions/productActions';
import { getVisibleOptions } from '../productOptionsCards';
import { ProductOptionsCard } from './ProductOptionsCard';

/** Draws the cards that screens have opened; mounted once, over all screens. */
export function ProductOptionsCardsContainer() {
  const visibleOptions = useSelector(getVisibleOptions);
  const dispatch = useDispatch();
  return Object.values(visibleOptions).map(options => (
    <ProductOptionsCard
      key={options.id}
      onClose={id => dispatch(closeProductOptionsCard({ id }))}
      options={options}
    />
  ));
}
