import { useDispatch, useSelector } from 'react-redux';
import { closeProductOptionsCard } from '../../core/actions/productActions';
import { ProductOptionsCard } from './ProductOptionsCard';
import { getVisibleOptions } from './productOptionsCards';

/** Renders the cards that screens have opened. It is mounted once, above all screens. */
export function ProductOptionsCardsContainer() {
  const cards = Object.values(useSelector(getVisibleOptions));
  const dispatch = useDispatch();
  return cards.map(options => (
    <ProductOptionsCard
      key={options.id}
      onClose={id => dispatch(closeProductOptionsCard({ id }))}
      options={options}
    />
  ));
}
