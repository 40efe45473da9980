import { player } from '#engine';
import { NetMgr, Observer, RhythmMgr, TimeOutData, UIMgr, type Message } from '#core';
import {
    ACT_TYPE,
    ATTR,
    AutoBattleMgr,
    EVT_BATTLE_LOST,
    EVT_CANCEL_MAP_ACTION,
    GuideNewMgr,
    MSB_PK_3ROUND_SWITCHER,
    MsgCSThread,
    MsgCard3,
    MsgH5,
    MsgML,
    MsgVX2,
    MsgVX3,
    ownAttr,
    PetCatchMgr,
    PlayerMainMgr,
    ReconnetMgr,
    SendaiMgr,
    SpMapMgr,
    s_map,
    ui,
    WndBattleChatEx,
    type BattleMgr,
} from '#game';
import { TEXT } from '#texts';

/** The mode of a battle that is not shown. */
export const SWEEP = 1;
/** Milliseconds after which a battle is given up, so that another can be asked for. */
const GIVE_UP_MS = 20000;
/** Sub-op of the packet that follows all gains of an operation. */
const GAINS_END = 64;

/** Kinds that end the automatic boss fights of the stage. */
const ENDS_AUTO_BOSS: number[] = [ACT_TYPE.arena, ACT_TYPE.gloryFight, ACT_TYPE.serverWar, ACT_TYPE.bossHelp, ACT_TYPE.weekendServerWar];

/** Asks the server for battles. Each request returns whether it was made. */
export class BattleRequests {
    private readonly patience = new TimeOutData(this.onOverdue, this, GIVE_UP_MS);
    /** The battle should be here: it is given up once all that was sent is answered, unless it comes first or another is asked for. */
    isOverdue = false;
    private asked: Message | null = null;
    /** The last request for a battle in another player's place. */
    private help: Message | null = null;

    constructor(private readonly battle: BattleMgr) {}

    /** A battle was asked for, or has come. */
    watch(): void {
        this.isOverdue = false;
        RhythmMgr.Ins.delTimeOut(this.patience);
        if (this.battle.isRequesting) return RhythmMgr.Ins.setTimeOut(this.patience);
        // Each kind of battle has a report of its own.
        if (this.asked) ReconnetMgr.Ins.onAnswered(this.asked);
        this.asked = null;
    }

    /** The awaited battle is fought for another player. The window in which help was offered is still open, and would hide it. */
    get isHelp(): boolean {
        return !!this.help && this.help === this.asked;
    }

    /** The server has refused something; if it was another request, the battle still comes. */
    onRefusal(): void {
        if (this.battle.IsReqingSpBtl() && ReconnetMgr.Ins.mayBeRefused(this.asked)) this.OnReqBattleFailed();
    }

    /** What has come while the page stood still, or comes again after a reconnection, is read first. */
    onOverdue(): void {
        this.isOverdue = true;
        ReconnetMgr.Ins.whenAnswered(() => this.isOverdue && this.OnReqBattleFailed(true));
    }

    /** Automatic fights ask again only once the last battle is given up. */
    private get isAwaited(): boolean {
        return this.battle.IsReqingSpBtl() && !player.touch.tap;
    }

    /** Refuses aloud while a battle runs that nothing may interrupt. */
    refuseIfBusy(): boolean {
        if (!this.battle.CheckInUnNorBattle()) return false;
        ui.refuse(TEXT.battleRunning);
        UIMgr.Ins.CloseAllWindow();
        return true;
    }

    private refuseIfClimbing(): boolean {
        if (this.battle.mapType !== ACT_TYPE.climbing) return false;
        ui.refuse(TEXT.noOtherFightsWhileClimbing);
        return true;
    }

    canReqActivityBattle(showTip = false): boolean {
        return showTip
            ? !this.refuseIfClimbing() && !this.refuseIfBusy()
            : this.battle.mapType !== ACT_TYPE.climbing && !this.battle.CheckInUnNorBattle();
    }

    /** Prepares the battle and sends its request. A tap that comes too fast changes nothing. */
    private request(kind: number, message?: Message, noBGM = false): boolean {
        if (this.isAwaited || message?.refuseHasty()) return false;
        this.OnBattleReady(kind, noBGM);
        return this.send(message);
    }

    private send(message: Message | null = null): boolean {
        // Automatic fights go on after a reconnection, so a request that finds no socket counts as sent and lost.
        if (message && !message.send() && (player.touch.tap || NetMgr.IsConnectToServer())) return false;
        this.asked = message;
        this.battle.SetReqState(true, true);
        return true;
    }

    /** Ends whatever would get in the way of a battle of that kind. */
    OnBattleReady(kind: number, noBGM = false): void {
        this.battle.EType = kind;
        this.battle.noBGM = noBGM;
        // A replay that was asked for may never have come.
        this.battle.isReplay = SendaiMgr.Ins.isBattleReplay = false;
        if (ENDS_AUTO_BOSS.includes(kind)) WndBattleChatEx.Ins.CloseAutoboss();
        AutoBattleMgr.Ins.OnBattleReady(kind);
        ui.callInsFn('MissionTeamMgr', 'CheckLeave', kind);
        if (kind !== ACT_TYPE.expBoss) WndBattleChatEx.Ins.onStopExpBattle();
        if (kind !== ACT_TYPE.bossHelp) ui.callInsFn('BossHelpMgr', 'ReqQuit');
    }

    /** @param isLost no answer has come; else the server has refused */
    OnReqBattleFailed(isLost = false): void {
        const { EType: kind } = this.battle;
        // Of these events the last fired comes first: the hero drops what he has run for, then he may set out again.
        if (isLost) Observer.dispatchEvent(EVT_BATTLE_LOST);
        if (this.battle.IsReqingSpBtl()) Observer.dispatchEvent(EVT_CANCEL_MAP_ACTION);
        this.battle.SetReqState(false, false);
        // A running stage fight must not keep the kind of the battle that failed.
        if (this.battle.isStageFight) this.battle.steps.ResetExtInfo();
        WndBattleChatEx.Ins.SetIsInBOSS(false);
        if (!isLost) AutoBattleMgr.Ins.onRefused(kind);
        SpMapMgr.Ins.UpdateTick();
    }

    /** A stage fight came. What was asked for meanwhile has a report of its own. */
    onStageReport(): void {
        if (!this.battle.IsReqingSpBtl()) this.battle.SetReqState(false, false);
    }

    /** The next fight of the stage. It comes every few seconds, so it must end no automatic mode, room or call for help. */
    ReqBattle(): boolean {
        if (this.battle.isRequesting || !this.battle.CanAutoRun()) return false;
        this.battle.EType = this.battle.mapType;
        this.battle.SetReqState(true, false);
        const message = MsgML.Create_BattleReq(this.battle.curMapData!.id);
        // A player's tap for a boss needn't wait for the answer to this request.
        message.once = '';
        message.send();
        return true;
    }

    ReqBattleBoss(mapId: number, kind: number, isAuto = false, noBGM = false, extra = 0): boolean {
        if (GuideNewMgr.Ins.Delay) return false;
        if (PlayerMainMgr.Ins.IsHeroBusy()) return ui.refuse(TEXT.heroOnHisWay);
        if (this.refuseIfBusy()) {
            ui.callInsFn('WndPetChallenge', 'CloseAutoboss');
            return false;
        }
        return s_map.Ins.CanFight(mapId) === 0 && this.request(kind, MsgML.Create_BattleReq(mapId, 0, Number(isAuto), extra), noBGM);
    }

    ReqActivityBattle(mapId: number, kind: number, auto = 0): boolean {
        if (!this.canReqActivityBattle(true) || this.battle.getEnteringMap()) return false;
        return this.request(kind, MsgML.Create_BattleReq(mapId, 0, auto));
    }

    /** @param isPrepared for a fight without a show, which ends no automatic mode */
    ReqArenaBattle(target: number, place: number, topType: number, kind: number, isPrepared = false): boolean {
        const message = MsgH5.CreatePKReq(target, place, topType, kind);
        if (!message || this.refuseIfClimbing() || this.refuseIfBusy()) return false;
        if (!isPrepared) return this.request(kind, message);
        if (!this.send(message)) return false;
        this.battle.EType = kind;
        return true;
    }

    ReqSerWarBattle(target: number, index: number, phase: number, skip = false): boolean {
        if (!this.canReqActivityBattle(true)) return false;
        ui.callInsFn('VQMsbPkInfoMgr', 'setTarget', target, phase);
        const message = MSB_PK_3ROUND_SWITCHER
            ? MsgVX3.AskMsbPk(phase, index, target, skip)
            : MsgCSThread.CreateReqBattle(target, index, phase);
        return this.requestWar(message);
    }

    /** Fights one of the server's own teams. */
    ReqSerWarBattleROBIT(phase: number, index: number, skip = false): boolean {
        if (this.refuseIfBusy()) return false;
        ui.callInsFn('VQMsbPkInfoMgr', 'setTarget', index);
        return this.requestWar(MSB_PK_3ROUND_SWITCHER ? MsgVX3.AskMsbPk(phase, index, 1, skip) : MsgVX2.AskFightServerwarRobot(index));
    }

    /** The server decides a fight when it is asked for: the player's record then knows how it ends. */
    private requestWar(message: Message): boolean {
        const isSent = this.request(ACT_TYPE.serverWar, message);
        if (isSent) ui.callInsFn('ServerWarDataMgr', 'ask');
        return isSent;
    }

    ReqWeekSerWarBattle(ownPlace: number, target: number, place: number): boolean {
        if (!this.canReqActivityBattle(true)) return false;
        ui.callInsFn('VQMsbPkInfoMgr', 'setTarget', target, place);
        const message = MSB_PK_3ROUND_SWITCHER
            ? MsgVX3.AskWeekendMsbPk(ownAttr(ATTR.id), ownPlace, target, place)
            : MsgCSThread.CreateWeekReqBattle(ownPlace, target, place);
        return this.request(ACT_TYPE.weekendServerWar, message);
    }

    ReqTeamBattle(kind: number): boolean {
        return this.canReqActivityBattle(true) && this.request(kind, MsgML.createCoopStart());
    }

    /** Sends the caller's own request. */
    ReqTeamBattleSpecial(kind: number, message?: Message): boolean {
        return this.canReqActivityBattle(true) && this.request(kind, message);
    }

    /** Fights another player's boss in his place. */
    ReqHelpBattle(mapId: number, asker: number): boolean {
        const help = MsgML.AskHelpBattle(mapId, asker),
            isSent = this.canReqActivityBattle(true) && this.request(ACT_TYPE.bossHelp, help);
        if (isSent) this.help = help;
        return isSent;
    }

    /** Against the holder of an altar. */
    ReqSSJSBattle(altar: number, holder: number): boolean {
        return this.canReqActivityBattle(true) && this.request(0, MsgML.AskVieBattle(altar, holder));
    }

    ReqDxtBattleBoss(mapId: number, kind: number, boss: number, skip = false): boolean {
        return !this.refuseIfBusy() && this.request(kind, MsgML.AskClimbingBossBattle(mapId, boss, skip));
    }

    ReqDxtBattleplayer(mapId: number, kind: number, player: number, skip = false): boolean {
        return !this.refuseIfBusy() && this.request(kind, MsgML.AskClimbingPlayerBattle(mapId, player, skip));
    }

    ReqCatchPet(): boolean {
        const catcher = PetCatchMgr.Ins;
        if (catcher.use_battle_form) {
            if (this.refuseIfBusy()) return false;
            this.request(ACT_TYPE.petCatch);
            catcher.initBtlUnitInfo();
        }
        if (catcher.canGet()) catcher.onGiftInfo();
        else if (catcher.canCatch()) MsgCard3.CatchPetOpenGiftReq().send();
        else if (catcher.use_battle_form) this.OnReqBattleFailed();
        return true;
    }

    /** Takes a map's award without a battle. */
    ReqSwapBattle(mapId: number, count = 1): void {
        this.sweep(MsgML.Create_BattleReq(mapId, SWEEP, 0, count));
    }

    ReqSwapSupBattle(mapIds: number[]): void {
        this.sweep(MsgML.AskSweepMaps(mapIds));
    }

    /** A sweep is answered by its gains, without a battle. */
    private sweep(request: Message): void {
        request.answer = GAINS_END;
        request.send();
    }
}
