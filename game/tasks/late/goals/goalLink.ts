import { coloured } from '#engine';
import { VQComStr, type s_achieve_item } from '#game';

const PROGRESS_COLOR = 0x36eeff;

/** What is to be done as a link, with the progress behind it. */
export const goalLink = (goal: s_achieve_item): string =>
    `<u>${VQComStr.Ins.Get(goal.DescInfoID)}</u>${coloured(PROGRESS_COLOR, `(${goal.FormatPrg()})`)}`;
