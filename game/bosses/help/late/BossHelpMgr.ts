import type { Event } from '#engine';
import { i64, Ins, MsgRecord, Observer, str, u32 } from '#core';
import {
    _MAX_NAMESIZE,
    ACT_TYPE,
    ATTR,
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    durationText,
    EVT_ACTIVITY_SWITCH,
    EVT_AUTO_MODE,
    EVT_BOSS_HELP,
    EVT_BOSS_HELP_LIST,
    EVT_RELOGIN,
    GOD_TRIAL_BEHELP_COUNT,
    GOD_TRIAL_HELP_COUNT,
    GOD_TRIAL_HELP_REQ_CD,
    MAX_RBOSS_BEHELP_COUNT,
    MAX_RBOSS_HELP_COUNT,
    ownAttr,
    GOD_TRIAL_HELP_DEL_CD,
    RBOSS_HELP_DEL_CD,
    RBOSS_HELP_REQ_CD,
    s_map,
    SerTimeMgr,
    ui,
    UIFlyWndMgr,
    USER_DATA,
    UserDataMgr,
    VQActivityMapMgr,
    VQTimerMgr,
} from '#game';
import { MsgML } from '#late';
import { TEXT } from '#texts';

/** A request that isn't answered is withdrawn twice, in case the first word gets lost. */
const WITHDRAWALS = 2;

interface BossHelp {
    /** The user data that hold the time of the last request, and the seconds until the next one. */
    data: number;
    wait: number;
    /** The attributes that count today's helps, and how many there may be. */
    received: number;
    mayReceive: number;
    given: number;
    mayGive: number;
}

const STAGE: BossHelp = {
    data: USER_DATA.lastStageHelp,
    wait: RBOSS_HELP_REQ_CD,
    received: ATTR.bossHelpsReceived,
    mayReceive: MAX_RBOSS_BEHELP_COUNT,
    given: ATTR.bossHelpsGiven,
    mayGive: MAX_RBOSS_HELP_COUNT,
};
const TRIAL: BossHelp = {
    data: USER_DATA.lastTrialHelp,
    wait: GOD_TRIAL_HELP_REQ_CD,
    received: ATTR.trialHelpsReceived,
    mayReceive: GOD_TRIAL_BEHELP_COUNT,
    given: ATTR.trialHelpsGiven,
    mayGive: GOD_TRIAL_HELP_COUNT,
};
export const BOSS_HELPS: readonly BossHelp[] = [STAGE, TRIAL];
/** Helps with the bosses of the stages and of the god trial are counted apart. */
export const bossHelpOf = (mapId: number): BossHelp => (s_map.Ins.GetActTypeById(mapId) === ACT_TYPE.godTrial ? TRIAL : STAGE);

/** A player who asks for help with a boss. */
export class HelpInfo extends MsgRecord({ userId: i64, mapId: u32, userName: str(_MAX_NAMESIZE) }) {
    get mapName(): string {
        return s_map.Ins.QueryName(this.mapId);
    }
}

/** Players beat each other's bosses, some times a day. */
export class BossHelpMgr {
    static get Ins(): BossHelpMgr {
        return Ins(BossHelpMgr);
    }

    static atLogin(): void {
        BossHelpMgr.Ins.InitLastData();
    }

    private helpArr: HelpInfo[] = [];
    private isWaiting = false;
    /** When help was asked for last (server seconds), with the stage's boss and in the god trial. */
    private lastReqHelpTS = 0;
    private lastReqHelpTS2 = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.OnClearCache, this);
        Observer.addEventListener(EVT_AUTO_MODE, this.ReqQuit, this);
        Observer.addEventListener(EVT_ACTIVITY_SWITCH, this.ReqQuitW, this);
    }

    private OnClearCache(): void {
        this.isWaiting = false;
        this.lastReqHelpTS = this.lastReqHelpTS2 = 0;
        this.helpArr = [];
        VQTimerMgr.Ins.UnRegister(this.ReqQuit, this);
    }

    InitLastData(): void {
        this.lastReqHelpTS = UserDataMgr.Ins.GetData(STAGE.data);
        this.lastReqHelpTS2 = UserDataMgr.Ins.GetData(TRIAL.data);
    }

    // Asking

    /** @param mapId without one the stage's boss, as below */
    CanReqHelp(mapId = 0): boolean {
        const { received, mayReceive } = bossHelpOf(mapId);
        return ownAttr(received) < mayReceive;
    }

    /** Why the player can't ask for help now; empty when he can. @param mapId without one the stage's next boss */
    whyNotAsk(mapId = VQActivityMapMgr.Ins.GetTypeTotalData()?.i64PhaseMax ?? 0): string {
        const kind = bossHelpOf(mapId),
            level = s_map.Ins.Query(mapId)?.needlev ?? 0;
        if (!this.CanReqHelp(mapId)) return ui.text(TEXT.noBossHelpLeftToday);
        if (ownAttr(ATTR.level) < level) return ui.text(TEXT.stageBossFightNeedsLevel, level);
        const wait = kind === STAGE ? this.GetBeHelpCD() : this.GetBeHelpCD2();
        return wait > 0 ? ui.text(TEXT.bossHelpEvery, durationText(kind.wait)) : '';
    }

    /** @param choice whom the player asks */
    ReqHelp(mapId: number, choice: number): void {
        const kind = bossHelpOf(mapId),
            now = SerTimeMgr.Ins.NowRelSec,
            why = this.whyNotAsk(mapId);
        if (!s_map.Ins.Query(mapId) || (kind === STAGE && this.isWaiting)) return;
        if (why) return UIFlyWndMgr.Ins.openErrorTipWindow(why);
        UserDataMgr.Ins.SetData(kind.data, now);
        if (kind === STAGE) {
            this.lastReqHelpTS = now;
            this.isWaiting = true;
            // A request for the god trial that runs must not cut this one short.
            VQTimerMgr.Ins.Register(this.ReqQuit, this, RBOSS_HELP_DEL_CD * 1000, WITHDRAWALS);
        } else this.lastReqHelpTS2 = now;
        MsgML.createReqBossHelp(mapId, choice).sendReliably();
        Observer.dispatchEvent(EVT_BOSS_HELP);
    }

    /** Withdraws the request that waits. */
    ReqQuit(): void {
        if (this.isWaiting) MsgML.createCancelBossHelp().send();
    }

    /** The player turns to something else, which withdraws his request. */
    private ReqQuitW({ data }: Event): void {
        if (data !== ACT_TYPE.bossHelp) this.ReqQuit();
    }

    OnQuitSuc(): void {
        this.isWaiting = false;
        VQTimerMgr.Ins.UnRegister(this.ReqQuit, this);
        Observer.dispatchEvent(EVT_BOSS_HELP);
    }

    IsWaiting(): boolean {
        return this.isWaiting;
    }

    /** Seconds that a request still waits, and until the next one: for the stage's boss, and in the god trial. */
    GetLeftT(): number {
        return left(RBOSS_HELP_DEL_CD, this.lastReqHelpTS);
    }
    GetBeHelpCD(): number {
        return left(STAGE.wait, this.lastReqHelpTS);
    }
    GetLeftT2(): number {
        return left(GOD_TRIAL_HELP_DEL_CD, this.lastReqHelpTS2);
    }
    GetBeHelpCD2(): number {
        return left(TRIAL.wait, this.lastReqHelpTS2);
    }

    // Helping

    CanToHelp(mapId = 0): boolean {
        const { given, mayGive } = bossHelpOf(mapId);
        return ownAttr(given) < mayGive;
    }

    /** Whether the player has the level for that boss; if not, he is told which one he needs. */
    CheckCanFight(mapId: number): boolean {
        const map = s_map.Ins.Query(mapId);
        if (!map) return false;
        if (map.needlev <= ownAttr(ATTR.level)) return true;
        return ui.refuse(TEXT.copyNeedsTeamLevel, map.needlev);
    }

    SetHelpList(requested: HelpInfo[]): void {
        this.helpArr = requested;
        Observer.dispatchEvent(EVT_BOSS_HELP_LIST);
    }

    GetHelpList(): HelpInfo[] {
        return this.helpArr;
    }

    /** Somebody's call, as a line in the chat with a link to his boss. */
    RecBossHelpReq(mapId: number, asker: number, name: string, isForGuild: boolean): void {
        const map = s_map.Ins.Query(mapId);
        if (!map) return;
        const text =
            asker === ownAttr(ATTR.id)
                ? ui.text(TEXT.youAskedForBossHelp, map.name)
                : ui.text(TEXT.playerAsksForBossHelp, map.name, asker, mapId);
        const channel = isForGuild ? CHANNEL.guild : CHANNEL.all;
        ChatInfoMgr.Ins.AddChat(name, text, 0, channel, 0, CHAT_LINE.help, { player: asker });
    }
}

const left = (seconds: number, since: number): number => Math.max(0, seconds - (SerTimeMgr.Ins.NowRelSec - since));
