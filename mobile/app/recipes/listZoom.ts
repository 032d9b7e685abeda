import { createContext } from 'react';
import type { ListZoom } from '../core/navigation/routeParams';

/** Nothing where recipes open by the plain transition. */
export const ListZoomContext = createContext<ListZoom | undefined>(undefined);
