import { ui } from '#core';

// The loader's `ui` has these already.
export const { ShowCtrl, SetPrgText, SetPrgVal, GetPrgMinVal, GetPrgMaxVal, GetPrgSlideDuration, SetPrgSlideDuration } = ui;
