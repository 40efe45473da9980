import { ui } from '#core';

// The loader has these already.
export const { ShowCtrl, SetPrgText, SetPrgVal, GetPrgMinVal, GetPrgMaxVal, GetPrgSlideDuration, SetPrgSlideDuration } = ui;
