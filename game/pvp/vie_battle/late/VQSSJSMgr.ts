import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    askToPay,
    ATTR,
    EVT_SERVER_TICK,
    EVT_VIE_CLOSED,
    GET_SSJS_BUY_FIGHT_NUM_PRICE,
    GUILD_JOB,
    HOUR_SECONDS,
    ITEM,
    MainCommon,
    MINUTE_MS,
    ownAttr,
    ReconnetMgr,
    s_activity_instance,
    s_item_type,
    s_map,
    SECOND_MS,
    SerTimeMgr,
    SSJS_CLOSE_GQ_TIME_LIST,
    SSJS_CLOSE_TIME_LIST,
    SSJS_OPEN_GQ_TIME_LIST,
    SSJS_OPEN_LEV,
    SSJS_OPEN_SER_DAY,
    SSJS_OPEN_TIME_LIST,
    SSJS_XZ_TIME,
    VQActivityMapMgr,
    VQComAttrMgr,
    VQGuildMgr,
    type ActivityMapData,
    ui,
} from '#game';
import { MsgVX2, s_vie_battle, s_vie_battle_inspire, VieBattleMgr, VQBuddyInfoMgr, type SUserInfo, type VieBattlePosInfo } from '#late';
import { TEXT } from '#texts';

/** The altars and the guards on the way to them each have their daily periods. */
export const VIE_PERIODS = { altars: 1, guards: 2 } as const;
/** Whether the player himself is inspired, or his guild. */
export const INSPIRED = { player: 1, guild: 2 } as const;

type Hours = [openHour: number, openMinute: number, closeHour: number, closeMinute: number];

/** The periods of a day, by the server's clock. */
function periodsOf(kind: number): Hours[] {
    const [open, close] =
        kind === VIE_PERIODS.altars ? [SSJS_OPEN_TIME_LIST, SSJS_CLOSE_TIME_LIST] : [SSJS_OPEN_GQ_TIME_LIST, SSJS_CLOSE_GQ_TIME_LIST];
    return open.flatMap((hour, i): Hours[] => (i % 2 ? [] : [[hour, open[i + 1], close[i], close[i + 1]]]));
}

/** That time of today, in ms since 1970. */
function todayAt(hours: number, minutes: number): number {
    const { NowRel, ServerDate } = SerTimeMgr.Ins;
    return NowRel - ServerDate.sinceMidnight + hours * HOUR_SECONDS * SECOND_MS + minutes * MINUTE_MS;
}

/** The rules of the fight for the altars: when it is open, how far the player has come against the guards, and what he can buy. */
export class VQSSJSMgr {
    static get Ins(): VQSSJSMgr {
        return Ins(VQSSJSMgr);
    }

    /** True on every second tick while the altars are closed, which then fires an event. */
    private noticeStatus = false;

    constructor() {
        Observer.addEventListener(EVT_SERVER_TICK, this.UpdateOpenStatus, this);
    }

    private UpdateOpenStatus(): void {
        this.noticeStatus = !this.noticeStatus && !this.CheckTime()[0];
        if (this.noticeStatus) Observer.dispatchEvent(EVT_VIE_CLOSED);
    }

    // Periods

    /** Whether a period is open, its hours, and its begin and end in ms; while none is, those of the last one. */
    CheckTime(kind: number = VIE_PERIODS.altars): [isOpen: boolean, ...Hours, open: number, close: number] {
        const now = SerTimeMgr.Ins.NowRel,
            periods = periodsOf(kind).map(hours => ({ hours, open: todayAt(hours[0], hours[1]), close: todayAt(hours[2], hours[3]) })),
            running = periods.find(({ open, close }) => open <= now && now < close),
            { hours, open, close } = running ?? periods.at(-1)!;
        return [!!running, ...hours, open, close];
    }

    /** The period to come: the first one from the end of the last. */
    NextRund(kind: number = VIE_PERIODS.altars): Hours {
        const [first, second] = periodsOf(kind),
            now = SerTimeMgr.Ins.NowRel;
        return now < todayAt(first[0], first[1]) || now >= todayAt(second[2], second[3]) ? first : second;
    }

    CheckOpen(showTip = true): boolean {
        return MainCommon.CheckOpen(SSJS_OPEN_LEV, SSJS_OPEN_SER_DAY, showTip);
    }

    /** When the period of the player's last fight ends, in seconds; 0 if that was on another day. */
    getNearCloseTime(altar: number, activityType: number, kind: number = VIE_PERIODS.altars): number {
        const foughtAt = (this.GetAttMapData(activityType)?.nLastAtkTime ?? 0) * SECOND_MS;
        if (!s_vie_battle.Ins.QueryById(altar) || !foughtAt) return 0;
        const period = periodsOf(kind).find(it => todayAt(it[0], it[1]) <= foughtAt && foughtAt < todayAt(it[2], it[3]));
        return period ? todayAt(period[2], period[3]) / SECOND_MS : 0;
    }

    // Guards

    GetAttMapData(activityType: number): ActivityMapData | undefined {
        return Object.values(VQActivityMapMgr.Ins.GetActivity(activityType) ?? {}).at(-1);
    }
    get ActMapData(): ActivityMapData | undefined {
        return this.GetAttMapData(ACT_TYPE.vieGuard);
    }
    get CurMapId(): number {
        const data = this.ActMapData;
        return data ? (data.IsPhaseMax ? data.i64PhaseMax : data.nPhase) : 0;
    }
    get NextMapId(): number {
        const data = this.ActMapData,
            first = s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.vieGuard);
        return data ? Math.max(first, data.IsPhaseMax ? data.i64PhaseMax : data.nPhase + 1) : first;
    }
    /** The highest stage reached, -1 for none. */
    get MaxMapId(): number {
        return this.ActMapData?.i64PhaseMax || -1;
    }
    get IsMapMax(): boolean {
        return this.ActMapData?.IsPhaseMax ?? true;
    }
    get IsFirst(): boolean {
        return s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.vieGuard) === this.MaxMapId;
    }
    get MaxFightNum(): number {
        return s_activity_instance.Ins.GetFightNum(ACT_TYPE.vieGuard);
    }
    get BuyTims(): number {
        return this.ActMapData?.BuyAmount ?? 0;
    }
    get CostMoney(): number {
        return GET_SSJS_BUY_FIGHT_NUM_PRICE(this.BuyTims);
    }

    /** Seconds until an attempt comes back. */
    getRecoveryTime(activityType: number = ACT_TYPE.vieGuard): number {
        const data = this.GetAttMapData(activityType);
        if (!data || data.nAmount < 0) return 0;
        const every = s_activity_instance.Ins.Query(activityType)?.recover_time ?? 0;
        return Math.max(0, every - (SerTimeMgr.Ins.NowRelSec - data.nLastRecoverTime));
    }

    /** How many seconds the holder of an altar waits between two attacks; 0 or less when he may attack. */
    GetXZTime(activityType: number): number {
        const data = this.GetAttMapData(activityType),
            held = VieBattleMgr.Ins.CurOccupy;
        if (!data || data.nAmount < 0 || !data.nLastAtkTime || !held || held.id === VieBattleMgr.Ins.SpecialOne) return 0;
        return SSJS_XZ_TIME + data.nLastAtkTime - SerTimeMgr.Ins.NowRelSec;
    }

    // What premium money and others buy

    private inspirationOf(kind: number, level: number) {
        return s_vie_battle_inspire.Ins.QueryByTypeAndLv(kind, level);
    }

    /** What the player's own inspiration adds, in per cent. */
    get GuWuNum(): number {
        return this.inspirationOf(INSPIRED.player, ownAttr(ATTR.vieInspireLevel))?.percent ?? 0;
    }

    GetNextGuWuSpend(): [itemType: number, count: number] {
        const next = this.inspirationOf(INSPIRED.player, ownAttr(ATTR.vieInspireLevel) + 1);
        return next ? [next.cost_type, next.cost_num] : [-1, -1];
    }

    DoPersionGuWu(): void {
        if (!this.CheckTime()[0]) ui.refuse(TEXT.inspireClosed);
        else this.DoGuWu();
    }

    /** Only the leaders of a guild inspire it. */
    DoBPGuWu(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            job = guild?.job;
        if (!this.CheckTime()[0]) ui.refuse(TEXT.inspireClosed);
        else if (!guild || (job !== GUILD_JOB.leader && job !== GUILD_JOB.viceLeader)) ui.refuse(TEXT.inspireGuildNeedsLeader);
        else this.DoGuWu(INSPIRED.guild);
    }

    /** Asks before the next level is bought. Premium money makes up for what is lacking of another item. */
    DoGuWu(kind: number = INSPIRED.player): void {
        const nextLevel = () => {
            const level =
                kind === INSPIRED.player ? ownAttr(ATTR.vieInspireLevel) : (VQGuildMgr.Ins.GetMyGuildInfo()?.u8VieInspireTimes ?? 0);
            return this.inspirationOf(kind, level + 1);
        };
        const next = nextLevel();
        if (!next) return void ui.refuse(TEXT.inspirationAtTop);
        const { cost_type: item, cost_num: cost } = next,
            held = VQComAttrMgr.Ins.QueryAmount(item),
            money = VQComAttrMgr.Ins.QueryAmount(ITEM.premiumMoney);
        if (held < cost && (item === ITEM.premiumMoney || cost > held + money)) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, cost);
        const question = () => {
            const it = nextLevel();
            if (!it || !this.CheckTime()[0]) return '';
            const text = VQComAttrMgr.Ins.QueryAmount(it.cost_type) >= it.cost_num ? TEXT.askInspire : TEXT.askInspireWithPremium;
            return ui.text(text, it.cost_num, s_item_type.Ins.QueryName(it.cost_type), it.percent);
        };
        askToPay(question, () => (kind === INSPIRED.player ? MsgVX2.VieBattleBuyInspire() : MsgVX2.VieBattleBuyCopyInspire()).send());
    }

    /** @param question with the price @param then what follows once the fight is bought */
    OnBuyFightNum(question: number = TEXT.askBuyAltarFight, then?: () => void): void {
        const canPay = () => MainCommon.requireItems(ITEM.premiumMoney, this.CostMoney);
        if (!this.CheckTime()[0]) ui.refuse(TEXT.altarFightPurchaseClosed);
        else if (canPay())
            askToPay(
                () => (this.CheckTime()[0] ? ui.text(question, this.CostMoney) : ''),
                () => {
                    if (canPay() && MsgVX2.VieBattleBuyNum().send() && then) ReconnetMgr.Ins.whenAnswered(then);
                },
            );
    }

    // The holders of the altars

    GetUserInfo(altar: number): VieBattlePosInfo | undefined {
        return VieBattleMgr.Ins.GetPosInfoById(altar);
    }
    ReqUserInfo(altar: number): void {
        const holder = this.GetUserInfo(altar);
        if (holder?.idUser) VQBuddyInfoMgr.Ins.checkUserInfo(holder.idUser);
    }
    GetSUserInfo(altar: number): SUserInfo | null {
        return VQBuddyInfoMgr.Ins.GetUserInfo(this.GetUserInfo(altar)?.idUser ?? 0);
    }
    CheckIsMyJT(altar: number): boolean {
        return MainCommon.IsMe(this.GetUserInfo(altar)?.idUser ?? 0);
    }
    CheckIsJT(altar: number): boolean {
        return (this.GetUserInfo(altar)?.idUser ?? 0) > 0;
    }
}
