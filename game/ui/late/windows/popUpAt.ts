/** For `static wnd`: a pop-up at a depth, with its mask and the opening animation. The smaller depth is further in front. */
export const popUpAt = (depth: number) => ({ zVal: depth, need_black: depth, ani: true });
