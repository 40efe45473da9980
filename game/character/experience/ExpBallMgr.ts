import { Ins, Observer, type InBuffer } from '#core';
import {
    askToPay,
    ATTR,
    CfgOpFunc,
    ChatInfoMgr,
    EVT_EXP_BALL,
    EVT_EXP_BALL_LEVEL_UP,
    EVT_EXP_BALL_TAKEN,
    EVT_LOGIN,
    EVT_RELOGIN,
    EXP_BALL_CFG,
    ITEM,
    JUMP,
    MainCommon,
    MsgVX2,
    OFFLINE_INCOME_CFG,
    ownAttr,
    s_exp_ball,
    s_item_type,
    s_sys_open_limit,
    s_team,
    s_user_rank,
    s_vip_2,
    SYSTEM,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
} from '#game';
import { TEXT } from '#texts';

export class d_exp_ball_info {
    lev = 0;
    /** Not 0 once the ball was taken. */
    got = 0;

    cloneTo(other: d_exp_ball_info): void {
        Object.assign(other, this);
    }
}

/** The experience ball: a pool that grows with the server's best player, and can be taken once. */
export class ExpBallMgr {
    static get Ins(): ExpBallMgr {
        return Ins(ExpBallMgr);
    }

    readonly exp_ball_info = new d_exp_ball_info();
    /** 0 until the server has told it. */
    curSvrTopLev = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.curSvrTopLev = 0));
        Observer.addEventListener(EVT_LOGIN, () => {
            this.mirror();
            this.checkTopLev();
        });
        for (const id of [ATTR.rechargeAmount, ATTR.expBallLevel, ATTR.expBallTaken])
            VQAttrObserver.addEventListener(id, this.mirror, this);
    }

    /** Makes the manager before the first login, which it must not miss. */
    init(): void {}

    private mirror(): void {
        this.exp_ball_info.lev = ownAttr(ATTR.expBallLevel);
        this.exp_ball_info.got = ownAttr(ATTR.expBallTaken);
        Observer.dispatchEvent(EVT_EXP_BALL);
    }

    isOpen(): boolean {
        return s_sys_open_limit.Ins.checkOpen(SYSTEM.experienceBall);
    }

    /** The ball is for players who have recharged. */
    isQualified(showTip = false): boolean {
        if (ownAttr(ATTR.rechargeAmount)) return true;
        if (showTip) CfgOpFunc(JUMP.recharge);
        return false;
    }

    /** @param kind the way to take it, a key of `get_cost` */
    isAccessible(kind: number, needLevelUp: boolean, testCost: boolean, showTip = false): boolean {
        if (!this.isQualified(showTip)) return false;
        if (this.exp_ball_info.got) return showTip && ui.refuse(TEXT.expBallAlreadyClaimed);
        if ((needLevelUp || testCost) && !this.getLevUpStatus(false, showTip)) return false;
        const [item, count] = EXP_BALL_CFG.get_cost[kind] ?? [];
        return !testCost || !item || MainCommon.CheckItemNumWithTip(item, count, showTip);
    }

    getVolume(): number {
        return (s_exp_ball.Ins.queryByLev(this.curSvrTopLev)?.volume ?? 0) * EXP_BALL_CFG.preview_exp_mult;
    }

    getCurSvrTopLev(): number {
        return this.curSvrTopLev;
    }

    get vip_exp_ball_multiply(): number {
        return s_vip_2.Ins.Query(VIP_RIGHT.experienceBall, ownAttr(ATTR.vipLevel));
    }

    /**
     * The level that the ball would bring, which may lie beyond the rank's cap, and the share of it that is filled.
     * @param wantResult where the hero can't rise, returns his present level instead of null
     */
    getLevUpStatus(wantResult: boolean, showTip = false): { lev: number; progress: number } | null {
        const needed = (level: number) => s_team.Ins.Query(level)?.exp ?? Infinity,
            cap = s_user_rank.Ins.Query(ownAttr(ATTR.roleRank))?.lev_limit,
            { maxLev } = s_team.Ins;
        let lev = ownAttr(ATTR.level),
            exp = ownAttr(ITEM.exp);
        const present = wantResult ? { lev, progress: exp / needed(lev) } : null;
        if (!cap || lev < 1) return present;
        if (lev >= Math.min(cap, maxLev)) {
            if (showTip) ui.refuse(lev >= maxLev ? TEXT.highestLevelReached : TEXT.expBallNeedsPromotion);
            return present;
        }
        exp += Math.floor(this.getVolume() * (1 + this.vip_exp_ball_multiply / 10000));
        while (lev < maxLev && exp >= needed(lev)) exp -= needed(lev++);
        return { lev, progress: exp / needed(lev) };
    }

    /** A price is asked about first, and only then tested. */
    reqGetExp(kind: number, showTip = false, confirmed = false): boolean {
        if (!this.isAccessible(kind, true, confirmed, showTip)) return false;
        const [item, count] = EXP_BALL_CFG.get_cost[kind] ?? [];
        if (item && !confirmed) {
            askToPay(
                () => ui.text(TEXT.askClaimExpBall, count, s_item_type.Ins.Query(item)?.name ?? ''),
                () => this.reqGetExp(kind, showTip, true),
            );
            return false;
        }
        return MsgVX2.AskGetExpBall(kind).send();
    }

    checkTopLev(): void {
        if (!this.curSvrTopLev) this.reqTopLev();
    }

    /** The login asks only once, so a broken connection must not lose it. */
    reqTopLev(): void {
        MsgVX2.AskExpBallWorldLev().sendReliably();
    }

    hasOfflinePrivilege(): boolean {
        return MainCommon.CheckVipLev(OFFLINE_INCOME_CFG.privilege_svip_lev);
    }

    hasPrivilegeOfflineInfo(): boolean {
        const report = ChatInfoMgr.Ins.OfflineInfo;
        return !!(report?.privilege_exp || report?.privilege_money);
    }

    reqPrivilegeOfflineProfit(): boolean {
        if (!this.hasOfflinePrivilege() || !this.hasPrivilegeOfflineInfo()) return false;
        this.claimOfflineIncome();
        return true;
    }

    /** It can be claimed in this login only, so a broken connection must not lose it. */
    claimOfflineIncome(): void {
        MsgVX2.AskGetOfflineIncome().sendReliably();
    }

    setTopSvrLevRet(r: InBuffer): void {
        this.curSvrTopLev = r.popUint16();
        Observer.dispatchEvent(EVT_EXP_BALL);
    }

    setGetExpBallRet(r: InBuffer): void {
        if (r.popUint8() === 1) Observer.dispatchEvent(EVT_EXP_BALL_TAKEN);
        else ui.refuse(TEXT.expBallClaimFailed);
    }

    setLevelUpRet(r: InBuffer): void {
        if (r.popUint8() === 1) Observer.dispatchEvent(EVT_EXP_BALL_LEVEL_UP);
        else ui.refuse(TEXT.expBallLevelFailed);
    }
}
