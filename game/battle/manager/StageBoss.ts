import { ACT_TYPE, ATTR, FLAG, Flag, ownAttr, SerTimeMgr, VQActivityMapMgr, s_map, ui, type BattleMgr } from '#game';

/** Seconds that a stage fight is reckoned to take. */
const FIGHT_TIME = 15;

/** The wins that lead to the stage's boss, and whether others may help against it. */
export class StageBoss {
    private m_nBossNeedRdNum = 3;
    private m_nBossNeedTime = 3;
    /** When the wins towards the boss last changed, in seconds of the server. */
    private lastWinAt = 0;
    /** Since when the fights of the stage stand still; 0 while they go on. */
    private heldSince = 0;

    constructor(private readonly battle: BattleMgr) {}

    SetBossNeedRdNum(fights: number): void {
        this.m_nBossNeedRdNum = fights;
    }
    GetBossNeedRdNum(): number {
        return this.m_nBossNeedRdNum;
    }
    SetBossNeedTime(fights: number): void {
        this.m_nBossNeedTime = fights;
    }

    /** Enough fights are won, and the next boss lives on this stage. */
    get bossFightFlag(): boolean {
        const chain = VQActivityMapMgr.Ins.GetActivityItem(this.battle.normal_map_type);
        if (!chain || chain.IsPhaseMax || ownAttr(ATTR.winsTowardBoss) < this.m_nBossNeedRdNum) return false;
        return s_map.Ins.Query(chain.i64PhaseMax)?.neednormal_Mapid === this.battle.curMapData?.id;
    }

    /** Seconds until the boss can be fought, as far as that can be told. */
    getBossFightLeftTime(): number {
        if (this.bossFightFlag) return 0;
        const missing = this.m_nBossNeedTime - ownAttr(ATTR.winsTowardBoss);
        return Math.max(1, Math.ceil(missing * FIGHT_TIME - ((this.heldSince || SerTimeMgr.Ins.NowRelSec) - this.lastWinAt)));
    }

    /** Stops the countdown while the fights of the stage stand still, as in a talk of the guide, and lets it go on with them. */
    hold(isHeld: boolean): void {
        const now = SerTimeMgr.Ins.NowRelSec;
        if (this.heldSince) this.lastWinAt += now - this.heldSince;
        this.heldSince = isHeld ? now : 0;
    }

    /** The wins or the map have changed. */
    onBossProgress(): void {
        this.lastWinAt = SerTimeMgr.Ins.NowRelSec;
        if (this.heldSince) this.heldSince = this.lastWinAt;
        Flag.NotifyUpdate(FLAG.bossFight);
    }

    /** Whether others may be asked to fight the stage's boss. */
    CanBeHelp(): boolean {
        return this.bossFightFlag && this.battle.normal_map_type === ACT_TYPE.stageBoss;
    }
    /** Whether the result of a lost battle offers to ask for help. */
    CanReqTransferHelp(): boolean {
        const fought = this.battle.activityMapData,
            // A boss that the player fought for somebody else doesn't count.
            isOwnBoss = fought?.activity_type === ACT_TYPE.stageBoss && fought.id === VQActivityMapMgr.Ins.GetTypeTotalData()?.i64PhaseMax;
        return !this.battle.isWin && isOwnBoss && ui.callInsFn('BossHelpMgr', 'whyNotAsk') === '';
    }
}
