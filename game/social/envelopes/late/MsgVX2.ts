import { flag, i64, Observer, payments, push, reply, requests, u32, u8 } from '#core';
import { EVT_ENVELOPE_COUNTS, EVT_ENVELOPE_RAIN, EVT_ENVELOPE_RAIN_OPENED, MSG_TYPE, ui, WND } from '#game';
import { HBdropMgr, HbyDataMgr } from '#late';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** Grabs one envelope of the server, past the day's limit for a ticket; its award (`GAIN.envelope`) comes before the answer. */
export const GetServerRedEnvelopeReq = pay<[envelope: number]>(217, u32).each(envelope => envelope);
export const reply217 = reply([flag, u8], (isGot, kind) => {
    const award = HBdropMgr.Ins.takeAward();
    // The award of a batch has been shown already.
    if (award || !isGot) ui.openFor(WND.envelopeGrabResult, award, kind);
});

/** The time of a rain of envelopes. */
export const reply218 = push([u8, i64, i64], (type, _begin, end) => {
    HbyDataMgr.Ins.setRain(type, end);
    Observer.dispatchEvent(EVT_ENVELOPE_RAIN);
});

/** How many envelopes of the server (type 2) the player has grabbed today, or opened in this rain and today (the rain's type). */
export const reply219 = push([u8, u8, u8], (type, current, today) => {
    HbyDataMgr.Ins.setCounts(type, current, today);
    Observer.dispatchEvent(EVT_ENVELOPE_COUNTS);
});

/** Opens an envelope of the rain; its award (`GAIN.envelope`) comes before the answer. */
export const OpenRainEnvelopeReq = ask(220).answeredBy(220);
export const reply220 = reply([], () => {
    const award = HBdropMgr.Ins.takeAward();
    if (award) ui.openFor(WND.envelopeRainResult, award);
    Observer.dispatchEvent(EVT_ENVELOPE_RAIN_OPENED);
});
