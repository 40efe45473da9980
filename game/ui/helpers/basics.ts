import { ui } from '#core';

// The loader's `ui` has these already.
export const { ShowCtrl, showInLayout, SetPrgText, SetPrgVal, GetPrgMinVal, GetPrgMaxVal, GetPrgSlideDuration, SetPrgSlideDuration } = ui;
