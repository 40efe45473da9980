import { SIZE_RULE } from '#core';
import { DEPTH } from '#game';

/** For `static wnd` of what lies over the field: behind the features' windows, and not closed with them. */
export const battleScreenWindow = { zVal: DEPTH.battle, stays: true, adapter: SIZE_RULE.stage };
