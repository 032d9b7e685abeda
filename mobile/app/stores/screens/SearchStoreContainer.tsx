import { SearchStore } from '../components/SearchStore';

/** Every retailer, also those that aren't around. */
export default function SearchStoreContainer() {
  return <SearchStore />;
}
