import { createContext } from 'react';
import type { ListZoom } from '../core/navigation/routeParams';

/** Undefined on screens whose recipes open with the usual transition. */
export const ListZoomContext = createContext<ListZoom | undefined>(undefined);
