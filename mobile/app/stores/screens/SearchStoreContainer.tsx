import { SearchStore } from '../components/SearchStore';

/** Lists every retailer, not only those nearby. */
export default function SearchStoreContainer() {
  return <SearchStore />;
}
