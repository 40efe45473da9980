import { flag, i64, reply, requestsOnce, u8 } from '#core';
import { MSG_TYPE, ui } from '#game';
import { TEXT } from '#texts';

const once = requestsOnce(MSG_TYPE.ML2);

/** Shows a card off in the chat. */
export const ShowPetCardSkillReq = once<[card: number, kind: number]>(45, i64, u8);

export const reply45 = reply([flag], ok => {
    // The card that is shown comes as a broadcast.
    if (!ok) ui.refuse(TEXT.cardShownJustNow);
});
