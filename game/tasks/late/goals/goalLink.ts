import { coloured } from '#engine';
import { type s_achieve_item, ui } from '#game';

const PROGRESS_COLOR = 0x36eeff;

/** What is to be done as a link, with the progress behind it. */
export const goalLink = (goal: s_achieve_item): string =>
    `<u>${ui.text(goal.DescInfoID)}</u>${coloured(PROGRESS_COLOR, `(${goal.FormatPrg()})`)}`;
