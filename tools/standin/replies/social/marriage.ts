import { ACTIVITY, MARRIAGE_BROADCAST_INTERVAL } from '#game';
import { MsgQOLM } from '#late';
import { TEXT } from '#texts';
import { announce } from '../../game/announcements';
import { command, on } from '../../game/answers';
import { atLogin, eachMinute } from '../../game/hooks';
import {
    agree,
    beProposedTo,
    buyPackage,
    divorce,
    ignoreProposal,
    marriageOf,
    passMarriage,
    propose,
    receive,
    sendProposals,
    spouseOf,
    transfer,
} from '../../game/marriage';
import { playerOf } from '../../game/players';
import { refuse } from '../../game/refuse';
import { inTurn } from '../../game/seasons';
import { roleState } from '../../game/state';
import { broadcast } from '../../game/talk';

const LOOKS_FOR_SPOUSE = 14;

// Weddings are cheaper in one week of four.
announce(ACTIVITY.marriageDiscount, { days: inTurn(1, 4) });

atLogin(sendProposals);
eachMinute(passMarriage);

on(MsgQOLM.SendMarrigeApplyReq, propose);
on(MsgQOLM.AgreeMarrigeReq, agree);
on(MsgQOLM.IgnoreMarrigeReq, ignoreProposal);
on(MsgQOLM.DivorceReq, divorce);
on(MsgQOLM.BuyMarriagePackageReq, buyPackage);
on(MsgQOLM.TransferMateExpReq, transfer);
on(MsgQOLM.RecvMateExpReq, receive);

const seeking = roleState('seeksSpouse', () => ({ last: 0 }));
on(MsgQOLM.FindMateBrdReq, c => {
    const { id, name, look } = playerOf(c),
        { ringLev } = marriageOf(c);
    if (spouseOf(c) || !ringLev) return;
    // After a login the client doesn't know when the player last looked for a spouse.
    if (c.now - seeking(c).last < MARRIAGE_BROADCAST_INTERVAL) return refuse(c, TEXT.tappedTooFast);
    seeking(c).last = c.now;
    broadcast(c, LOOKS_FOR_SPOUSE, id, name, ringLev, look);
});
// A simulated player answers one who looks for a spouse.
eachMinute(c => {
    if (c.now - seeking(c).last < MARRIAGE_BROADCAST_INTERVAL && !spouseOf(c)) beProposedTo(c);
});

/** Somebody proposes to the player. */
command('propose', beProposedTo);
