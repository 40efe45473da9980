import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    EVT_BOSS_BOUGHT,
    FLAG,
    Flag,
    FORM_TYPE,
    HUNT_DOT,
    MainCommon,
    MsgVX,
    openGuild,
    RechargeFirstMgr,
    type s_map_item,
    SkinSkillMgr,
    ui,
    VQGuildMgr,
    WND,
} from '#game';
import {
    formationDot,
    getBossBuyCostType,
    getBossCostNum,
    guildLevelFor,
    HuntBossMgr,
    HuntSupplyMgr,
    mayFightAreaBoss,
    reviveBoss,
    WndAreaBossesBase,
    WndHuntBossBuyTips,
    type WorldBossData,
    WorldBossPeopleRenderer,
} from '#late';
import type { HuntHallSkin } from '#types';
import { TEXT } from '#texts';

const RULES = [TEXT.guildHuntRulesTitle, TEXT.guildHuntRules] as const;
const TYPE = ACT_TYPE.areaBoss,
    FORMATION = FORM_TYPE.huntBoss;

/** The guild's hunt: the bosses that its level opens, fought by a formation of their own. */
export class WndHuntBoss extends WndAreaBossesBase<HuntHallSkin> {
    static get Ins(): WndHuntBoss {
        return Ins(WndHuntBoss);
    }
    static wnd = { id: WND.huntHall, skin: 'HuntHallSkin', need_black: true };

    /** What goes on once the fight that was bought has come. */
    private afterPurchase: (() => void) | null = null;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.boss_list, [], WorldBossPeopleRenderer);
        this.AddEvt('buy', () => {
            this.afterPurchase = null;
            ui.openFor(WND.buyPeopleBossAttempts, TYPE);
        });
        this.AddEvt('slbx', () => ui.openFor(WND.huntBoxes));
        this.AddEvt('slbj', () => {
            if (!HuntSupplyMgr.Ins.CheckTime(true)) return;
            if (RechargeFirstMgr.Ins.isGot()) ui.openFor(WND.huntSupplies);
            else ui.refuse(TEXT.huntNeedsFirstRecharge);
        });
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...RULES));
        this.AddEvt('bpos', () => ui.openFor(WND.huntFormation, FORMATION));
    }

    override OnInit(): void {
        super.OnInit();
        MsgVX.AskGmPvpFormation(FORMATION).send();
        SkinSkillMgr.Ins.reqSkinSkillInfo(FORMATION);
        this.listen(Observer, EVT_BOSS_BOUGHT, this.goOn);
        this.bindDot(this.curSkin?.bpos_flag, ...formationDot(FORMATION));
        this.bindDot(this.curSkin?.slbx_flag, FLAG.huntBoss, () => Flag.Get(FLAG.huntBoss, HUNT_DOT.award));
        this.bindDot(this.curSkin?.slbj_flag, FLAG.huntSupply);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.afterPurchase = null;
    }

    private get guildLevel(): number {
        return VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0;
    }

    /** Bosses that the guild may fight stand first, the living before the dead. */
    protected override sorted(bosses: WorldBossData[]): WorldBossData[] {
        const { guildLevel } = this,
            isShut = (it: WorldBossData) => Number(guildLevelFor(it.nMapId) > guildLevel);
        return bosses.sort(
            (a, b) => isShut(a) - isShut(b) || Number(a.isDead()) - Number(b.isDead()) || guildLevelFor(a.nMapId) - guildLevelFor(b.nMapId),
        );
    }

    lockOf(map: s_map_item): string {
        const level = guildLevelFor(map.id);
        if (level > this.guildLevel) return ui.text(TEXT.needsGuildLevel, level);
        // The hall may have stood open beyond its hours.
        return HuntBossMgr.Ins.isHuntTime() ? '' : HuntBossMgr.Ins.lockHint;
    }

    fight(map: s_map_item): void {
        if (!HuntBossMgr.Ins.checkOpen() || !HuntBossMgr.Ins.checkGMPos()) return;
        const start = () => this.start(map, false);
        if (this.mayFight(map, start)) start();
    }

    revive(map: s_map_item): void {
        if (!HuntBossMgr.Ins.checkOpen()) return;
        const start = () => reviveBoss(map, () => HuntBossMgr.Ins.checkGMPos() && this.start(map, true));
        if (this.mayFight(map, start)) start();
    }

    /** A player without a fight left is offered one, and goes on when he has bought it. */
    private mayFight(map: s_map_item, then: () => void): boolean {
        if (this.lockOf(map)) return false;
        return mayFightAreaBoss(map, () => {
            const currency = getBossBuyCostType(TYPE),
                price = getBossCostNum(TYPE);
            if (!MainCommon.CheckItemNumEx(currency, price)) return MainCommon.ItemUnEnoughTips(currency, price);
            this.afterPurchase = then;
            WndHuntBossBuyTips.Ins.openForByType();
        });
    }

    private goOn(): void {
        const then = this.afterPurchase;
        this.afterPurchase = null;
        if (then && !BattleMgr.Ins.CheckInUnNorBattle()) then();
    }

    private start(map: s_map_item, isRevival: boolean): void {
        this.keepScroll();
        HuntBossMgr.Ins.startFight(map, isRevival, () => {
            openGuild();
            // A player who was removed from his guild meanwhile sees the list of guilds.
            if (VQGuildMgr.Ins.GetMyGuildId()) ui.openFor(WND.huntHall);
        });
    }
}
