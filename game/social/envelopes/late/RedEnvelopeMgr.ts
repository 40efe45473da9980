import { i64, i8, Ins, MsgRecord, Observer, row, str, u32, u8, flag } from '#core';
import {
    _MAX_NAMESIZE,
    ATTR,
    DynFlag,
    EVT_GUILD_ENVELOPE_GRABBED,
    EVT_GUILD_ENVELOPE_REMOVED,
    EVT_GUILD_LEFT,
    EVT_RELOGIN,
    FLAG,
    Flag,
    ITEM,
    MainCommon,
    OK_ONLY,
    ownAttr,
    s_vip_2,
    SerTimeMgr,
    ui,
    VIP_RIGHT,
    VQGuildMgr,
    WND,
    WndConfirm,
    WndTurnMgr,
} from '#game';
import { MsgVX3, s_red_envelope, VQBuddyInfoMgr } from '#late';
import { TEXT } from '#texts';

/** A guild's red envelope. */
export class REInfo extends MsgRecord({
    id64RedEnvelope: i64,
    id64Owner: i64,
    /** Row of `s_red_envelope`. */
    u8SrcType: u32,
    /** 0 until its owner sends it. */
    u8State: u8,
    nAutoSendTime: i64,
    nEndTime: i64,
    u8UserAmountGot: u8,
    bMeGot: flag,
    /** How often it was raised. */
    u8Level: i8,
    /** What was taken of its money, and of its second item. */
    u32ArrayGetItemNum: row(2, u32),
}) {
    get u32TotalMoney(): number {
        return s_red_envelope.Ins.Query(this.u8SrcType)?.totalmoney ?? 0;
    }

    /** How many may have a share. */
    get u8TotalNum(): number {
        return s_red_envelope.Ins.Query(this.u8SrcType)?.defaultnum ?? 0;
    }

    get isOwn(): boolean {
        return this.id64Owner === ownAttr(ATTR.id);
    }

    /** All shares are taken. */
    get isEmpty(): boolean {
        return this.u8UserAmountGot >= this.u8TotalNum;
    }

    IsEffect(): boolean {
        return SerTimeMgr.Ins.NowRelSec < this.nEndTime;
    }

    /** Offers to take one that has ended off the list. */
    DelRE(): void {
        WndConfirm.Ins.openFor(ui.text(TEXT.askRemoveExpiredEnvelope), OK_ONLY, null, () => RedEnvelopeMgr.Ins.DelREInfo(this));
    }
}

/** Somebody's share. */
export class REHistoryInfo extends MsgRecord({ sName: str(_MAX_NAMESIZE), u32LookFace: u32, uid: i64, u32ArrayGotNum: row(2, u32) }) {}

/** The red envelopes of the player's guild. */
export class RedEnvelopeMgr {
    static get Ins(): RedEnvelopeMgr {
        return Ins(RedEnvelopeMgr);
    }

    private envelopes = new Map<number, REInfo>();
    private readonly histories = new Map<number, REHistoryInfo[]>();
    /** The last result of a grab, until its history has come. */
    private answered: { id: number; isGot: boolean } | null = null;
    private isQueryRE = false;

    constructor() {
        for (const event of [EVT_RELOGIN, EVT_GUILD_LEFT]) Observer.addEventListener(event, this.ClearCache, this);
    }

    ClearCache(): void {
        this.envelopes.clear();
        this.histories.clear();
        this.answered = null;
        this.isQueryRE = false;
    }

    /** Asks for the guild's envelopes, once until they are forgotten. */
    query(): void {
        if (this.isQueryRE || !VQGuildMgr.Ins.GetMyGuildId()) return;
        this.isQueryRE = true;
        MsgVX3.GuildRedEnvelopeReq().send();
    }

    file(envelope: REInfo): void {
        this.envelopes.set(envelope.id64RedEnvelope, envelope);
        VQBuddyInfoMgr.Ins.QueryCBInfo(envelope.id64Owner);
        Flag.NotifyUpdate(FLAG.redEnvelope);
    }

    /** A new envelope: a member who may have a share is asked at once. */
    ParseREAwardInfo(envelope: REInfo): void {
        const isNew = !this.GetREInfo(envelope.id64RedEnvelope)?.u8State;
        this.file(envelope);
        const asks = isNew && !envelope.bMeGot && envelope.u8State && !envelope.isOwn && !envelope.isEmpty;
        if (!asks || !DynFlag.IsLoginEnd) return;
        WndTurnMgr.Ins.add(() => {
            const now = this.GetREInfo(envelope.id64RedEnvelope);
            if (now && !now.bMeGot && !now.isEmpty && guildGrabsLeft() > 0) ui.openFor(WND.guildEnvelopePrompt, now);
        });
    }

    /** @param result 0 when the player got a share @param taken shares that are gone */
    setResult(result: number, id: number, taken: number, amounts: number[]): void {
        const envelope = this.GetREInfo(id);
        this.answered = { id, isGot: result === 0 };
        if (!envelope) return;
        envelope.u8UserAmountGot = taken;
        envelope.u32ArrayGetItemNum = amounts;
        if (result === 0) {
            envelope.u8State = 1;
            envelope.bMeGot = true;
        }
        this.file(envelope);
    }

    /** The players who had a share of the envelope that the last result was about. */
    addHistory(history: REHistoryInfo[]): void {
        if (!this.answered) return;
        const { id, isGot } = this.answered,
            all = new Map([...this.getHistory(id), ...history].map(it => [it.uid, it]));
        this.answered = null;
        this.histories.set(id, [...all.values()]);
        if (isGot && this.GetREInfo(id)) Observer.dispatchEvent(EVT_GUILD_ENVELOPE_GRABBED);
    }

    GetREInfo(id: number): REInfo | undefined {
        return this.envelopes.get(id);
    }

    GetMyREInfos(): REInfo[] {
        return [...this.envelopes.values()].filter(it => it.isOwn);
    }

    GetGotREInfos(): REInfo[] {
        return [...this.envelopes.values()].filter(it => !it.isOwn);
    }

    /** The players who had a share, in turn. */
    getHistory(id: number): readonly REHistoryInfo[] {
        return this.histories.get(id) ?? [];
    }

    /** The largest shares of an envelope that is empty, once all are known. */
    isLuckiest({ id64RedEnvelope, u8TotalNum }: REInfo, { u32ArrayGotNum: [got] }: REHistoryInfo): boolean {
        const shares = this.getHistory(id64RedEnvelope).map(it => it.u32ArrayGotNum[0]!);
        return shares.length >= u8TotalNum && got === Math.max(...shares);
    }

    DelREInfo({ id64RedEnvelope }: REInfo): void {
        this.envelopes.delete(id64RedEnvelope);
        Flag.NotifyUpdate(FLAG.redEnvelope);
        Observer.dispatchEvent(EVT_GUILD_ENVELOPE_REMOVED);
    }
}

export const grabsADay = (): number => s_vip_2.Ins.Query(VIP_RIGHT.guildEnvelopes, ownAttr(ATTR.vipLevel));
/** The VIP level that allows more; 0 for none. */
export const nextVipForGrabs = (): number => s_vip_2.Ins.GetNextPriVip(VIP_RIGHT.guildEnvelopes, ownAttr(ATTR.vipLevel));
const guildGrabsLeft = () => grabsADay() - ownAttr(ATTR.guildEnvelopesGrabbed);

/** Whether the player may grab a share: the envelope is his own, today's limit isn't reached, or a ticket is there. */
export const canGrabGuild = ({ isOwn }: REInfo): boolean =>
    isOwn || guildGrabsLeft() > 0 || MainCommon.CheckItemNumEx(ITEM.guildEnvelopeTicket, 1);
