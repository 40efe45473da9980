import { roleState } from './state';

/** The map on which a player is, also when it is no stage. */
export const place = roleState('place', () => ({ map: 0 }));
