import { clearTimeout, setTimeout } from '#engine';
import { Ins, Observer, TapMeaning } from '#core';
import {
    ATTR,
    EVT_RELOGIN,
    EVT_SERVER_ENVELOPE_GONE,
    HB_TIME,
    ITEM,
    MainCommon,
    ownAttr,
    ReconnetMgr,
    s_vip_2,
    SERVER_RED_LIST_UPDATE_TIME,
    SerTimeMgr,
    ui,
    VIP_RIGHT,
    VQTimerMgr,
    WND,
    type Gains,
    Config,
    s_card,
} from '#game';
import { HbyDataMgr, MsgVX3, s_server_red_envelope, UIHongbaoDrop, type DropHbData, MsgVX2 } from '#late';
import { TEXT } from '#texts';

/** Kinds of envelopes by their look; the other known ones have the third. */
const LOOKS: Record<number, number | undefined> = { 1: 3, 2: 3, 3: 3, 4: 3, 5: 1, 6: 3, 7: 2 };

/** The red envelopes that all players of the server may grab. */
export class HBdropMgr {
    static get Ins(): HBdropMgr {
        return Ins(HBdropMgr);
    }

    static atLogin(): void {
        const ask = () => MsgVX3.ServerRedEnvelopeReq().send();
        ask();
        // The server doesn't tell when others have emptied an envelope.
        VQTimerMgr.Ins.Register(() => HBdropMgr.Ins.getTotalHBArr().length && ask(), HBdropMgr.Ins, SERVER_RED_LIST_UPDATE_TIME);
    }

    private all: DropHbData[] = [];
    /** The envelopes that fall over the screen, by their ids. */
    private readonly falling = new Map<number, UIHongbaoDrop>();
    private award: Gains | null = null;
    /** Answers to a batch that are still to come; its awards show as toasts. */
    private batch = 0;
    private timer = 0;
    /** Grabs whose answer is still to come: the day's count doesn't hold them yet. */
    underWay = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    clearCache(): void {
        for (const drop of [...this.falling.values()]) drop.Close();
        clearTimeout(this.timer);
        this.all = [];
        this.award = null;
        this.batch = this.underWay = 0;
    }

    setAll(all: DropHbData[]): void {
        this.all = all;
        for (const [id, drop] of [...this.falling]) if (!all.some(it => it.hbid === id)) drop.Close();
        this.watchEnds();
    }

    add(envelope: DropHbData): void {
        this.all = [...this.all.filter(it => it.hbid !== envelope.hbid), envelope];
        this.watchEnds();
        if (envelope.bIsShow && MainCommon.checkNewUserGuidePassed(false) && canGrab() && leftTime(envelope) * 1000 >= HB_TIME)
            new UIHongbaoDrop(envelope).fall();
    }

    /** Tells when the next envelope can't be grabbed any more. */
    private watchEnds(): void {
        clearTimeout(this.timer);
        const left = this.getTotalHBArr().map(leftTime);
        if (!left.length) return;
        this.timer = setTimeout(
            () => {
                Observer.dispatchEvent(EVT_SERVER_ENVELOPE_GONE);
                this.watchEnds();
            },
            null,
            (Math.min(...left) + 1) * 1000 - HB_TIME,
        );
    }

    /** The envelopes that last long enough to be grabbed. */
    getTotalHBArr(): DropHbData[] {
        return this.all.filter(it => leftTime(it) * 1000 >= HB_TIME);
    }

    /** An envelope waits that the day's limit or a ticket allows. */
    canGrab(): boolean {
        return canGrab() && this.getTotalHBArr().length > 0;
    }

    removeHB(id: number): void {
        this.falling.get(id)?.Close();
        this.all = this.all.filter(it => it.hbid !== id);
        Observer.dispatchEvent(EVT_SERVER_ENVELOPE_GONE);
    }

    setHBCtrl(id: number, drop: UIHongbaoDrop | null): void {
        if (drop) this.falling.set(id, drop);
        else this.falling.delete(id);
    }

    getHBNum(): number {
        return this.batch;
    }

    setHBNum(count: number): void {
        this.batch = count;
    }

    /** What the envelope held that was opened last. */
    parseOpenHBData(gains: Gains): void {
        this.award = { ...gains };
    }

    takeAward(): Gains | null {
        const { award } = this;
        this.award = null;
        return award;
    }
}

/** 1 to 3, or 0 for a kind that nobody knows. */
export const getRedType = (kind: number): number => LOOKS[kind] ?? 0;

/** Seconds until an envelope ends. */
export const leftTime = ({ time }: DropHbData): number => time - Math.ceil(SerTimeMgr.Ins.NowRel / 1000);

/** What stands on an envelope. */
export function envelopeText({ nType, nParam1, nParam2, username }: DropHbData): string {
    const row = s_server_red_envelope.Ins.QueryByType(nType, nParam1);
    return row ? `【${username}】\n${nType === 7 ? s_card.Ins.QueryName(nParam2) : ''}${row.text}` : '';
}

/** How many the player may still grab today, without tickets. */
export const grabsLeft = (): number =>
    s_vip_2.Ins.Query(VIP_RIGHT.envelopes, ownAttr(ATTR.vipLevel)) - HbyDataMgr.Ins.GetDayNum(HbyDataMgr.Ins.GetDropGiftType());

/** The same without those that are being grabbed. */
export const freeGrabs = (): number => Math.max(0, grabsLeft() - HBdropMgr.Ins.underWay);

export const canGrab = () => grabsLeft() > 0 || MainCommon.CheckItemNumEx(ITEM.serverEnvelopeTicket, 1);

/** Whether the player may grab another envelope; if not, he is told how he could. @param text for players who can't have more */
export function checkGrab(text = TEXT.envelopesOfDayUsed, withTicket = true): boolean {
    if (withTicket ? canGrab() : freeGrabs() > 0) return true;
    const vip = ownAttr(ATTR.vipLevel);
    if (vip >= s_vip_2.Ins.GetUnChangeMaxVip(VIP_RIGHT.envelopes) || Config.NOT_SHOW_PAY) ui.refuse(text);
    else ui.openFor(WND.vipRaisePrompt, VIP_RIGHT.envelopes, s_vip_2.Ins.QueryNextVip(VIP_RIGHT.envelopes, vip) ?? 0);
    return false;
}

export function grabEnvelope({ hbid }: DropHbData): boolean {
    const mgr = HBdropMgr.Ins,
        grab = MsgVX2.GetServerRedEnvelopeReq(hbid);
    // The screen still counts a free envelope that is being grabbed: the player doesn't mean to spend a ticket then.
    if (grabsLeft() > 0 && !freeGrabs()) {
        TapMeaning.Ins.refuse('the last request still awaits its answer');
        return false;
    }
    // A quick player may grab one after the other, until they cost tickets.
    grab.isFinal = grabsLeft() <= 0;
    if (!grab.send()) return false;
    mgr.underWay++;
    mgr.removeHB(hbid);
    ReconnetMgr.Ins.whenAnswered(isLost => {
        mgr.underWay--;
        mgr.setHBNum(Math.max(0, mgr.getHBNum() - 1));
        // A request that was lost with the connection has left the envelope where it was.
        if (isLost) MsgVX3.ServerRedEnvelopeReq().send();
    }, grab);
    return true;
}
