import type { Event, Group, RadioButtonGroup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BaseItemRenderer,
    BattleMgr,
    BOSS_HALL_TAB,
    checkBagRoom,
    ENABLE_PEOPLE_BOSS,
    EVT_ACTIVITY_MAPS,
    EVT_SHOP_GOODS,
    FLAG,
    MainCommon,
    ownAttr,
    PEOPLE_BOSS_OPN_LEV,
    PERSONAL_BOSS_OPN_LEV,
    s_map,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQConstVal,
    VQShopMgr,
    WND,
    type s_map_item,
    SHOP,
} from '#game';
import { HuntBossMgr, mayFightAreaBoss, MsgML2, reviveBoss, showBossInRow, WndAreaBossesBase, WorldBossPeopleRenderer } from '#late';
import type { BossHallSkin, BossRowSkin } from '#types';
import { TEXT } from '#texts';

/** By tab: the level that opens it, its shop, and the text on the shop's button. */
const TABS: Record<number, { level: number; shop: number; shopName: number; flag: number }> = {
    [BOSS_HALL_TAB.personal]: {
        level: PERSONAL_BOSS_OPN_LEV,
        shop: SHOP.personalBoss,
        shopName: TEXT.personalBossShop,
        flag: FLAG.personalBoss,
    },
    [BOSS_HALL_TAB.people]: { level: PEOPLE_BOSS_OPN_LEV, shop: SHOP.areaBoss, shopName: TEXT.areaBossShop, flag: FLAG.bossPeople },
};
/** The list begins below the tabs, if there are two. */
const TABS_HEIGHT = 62,
    LIST_INSET = 10;
const USED_UP = 'done_png';

const recordOf = (mapId: number) => VQActivityMapMgr.Ins.GetActivityData(ACT_TYPE.personalBoss, mapId);

/** The player's own bosses, each with fights of its own, and those that he shares with all others. */
export class WndBoss extends WndAreaBossesBase<BossHallSkin> {
    static get Ins(): WndBoss {
        return Ins(WndBoss);
    }
    static wnd = { id: WND.bossHall, skin: 'BossHallSkin', need_black: true };

    private oType: number = BOSS_HALL_TAB.personal;

    protected override get showsBosses(): boolean {
        return this.oType === BOSS_HALL_TAB.people;
    }

    /** @param parent the window in which it is to stand */
    OpenFor(tab: number = BOSS_HALL_TAB.personal, _mapId = 0, parent?: { subWndG: Group }): void {
        if (!this.mayOpen(tab)) return;
        this.oType = tab;
        UIMgr.Ins.OpenWindow(WND.bossHall, parent?.subWndG ?? null);
    }

    private mayOpen(tab: number): boolean {
        const { level } = TABS[tab];
        if (MainCommon.CheckTeamLev(level)) return true;
        return ui.refuse(TEXT.needsLevel, level);
    }

    OpenTbl(tab: number): void {
        if (this.mayOpen(tab)) this.oType = tab;
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt_personal', (e: Event) => this.OpenTbl(Number((e.currentTarget as RadioButtonGroup).selectedValue)));
        this.AddEvt('risk_reward', () => ui.openFor(WND.shop, TABS[this.oType].shop));
        this.AddEvt('buy', () => ui.openFor(WND.buyPeopleBossAttempts, ACT_TYPE.areaBoss));
        this.AddClickCTEvt('bt_one_key', this.sweepAll);
    }

    override OnInit(): void {
        super.OnInit();
        const { bt_personal, bt_people } = this.curSkin!;
        const renew = () => this.oType === BOSS_HALL_TAB.personal && this.showPersonal();
        this.listen(Observer, EVT_ACTIVITY_MAPS, renew);
        this.listen(VQAttrObserver, ATTR.level, renew);
        for (const event of [EVT_SHOP_GOODS, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.showShop);
        this.bindDot(bt_personal.flag, FLAG.personalBoss);
        this.bindDot(bt_people.flag, FLAG.bossPeople);
        VQActivityMapMgr.Ins.GetActivityEx(ACT_TYPE.personalBoss);
    }

    override OnUpdateUI(): void {
        const { curSkin: skin } = this,
            isPersonal = this.oType === BOSS_HALL_TAB.personal;
        if (!skin) return;
        const hasTabs = !!ENABLE_PEOPLE_BOSS || !isPersonal;
        ui.ShowCtrl(skin.tabs, hasTabs);
        skin.well.top = hasTabs ? TABS_HEIGHT : 0;
        skin.boss_list.top = skin.well.top + LIST_INSET;
        ui.SetSelectionVal(skin.bt_personal, this.oType);
        ui.ShowCtrl(skin.whole_title, !isPersonal);
        super.OnUpdateUI();
        this.showBosses();
        ui.showInLayout(skin.one_key_g, isPersonal && VQActivityMapMgr.Ins.CanSweep(ACT_TYPE.personalBoss));
        this.showShop();
    }

    private showBosses(): void {
        const isPersonal = this.oType === BOSS_HALL_TAB.personal;
        ui.InitList<any>(this.curSkin?.boss_list, [], isPersonal ? World_Boss_personal : WorldBossPeopleRenderer);
        if (isPersonal) this.showPersonal();
    }

    private showShop(): void {
        const { shop, shopName } = TABS[this.oType];
        this.askOnce(() => VQShopMgr.Ins.GetShopByType(shop), `shop ${shop}`);
        ui.SetBtnText(this.curSkin?.risk_reward, ui.text(shopName));
        MainCommon.SetShopCanBuy(this.curSkin?.shop_flag, shop);
    }

    /** Up to the first that is still too high, those with fights left before the others. */
    private showPersonal(): void {
        const maps = s_map.Ins.mapsOf(ACT_TYPE.personalBoss),
            tooHigh = maps.findIndex(it => !MainCommon.CheckTeamLev(it.needlev)),
            shown = tooHigh < 0 ? maps : maps.slice(0, tooHigh + 1);
        const left = ({ id }: s_map_item) => recordOf(id)?.RemainAmount ?? 0;
        shown.sort((a, b) => left(b) - left(a) || a.needlev - b.needlev || a.id - b.id);
        ui.SetListData(this.curSkin?.boss_list, shown as never[]);
        ui.showInLayout(this.curSkin?.one_key_g, VQActivityMapMgr.Ins.CanSweep(ACT_TYPE.personalBoss));
        this.restoreScroll();
    }

    sweepAll(): void {
        checkBagRoom();
        if (VQActivityMapMgr.Ins.CanSweep(ACT_TYPE.personalBoss)) MsgML2.OneKeySweepUserBossReq().send();
    }

    fightPersonal(map: s_map_item): void {
        if (!recordOf(map.id)?.RemainAmount) return void ui.refuse(TEXT.noPersonalBossFightsLeft);
        if (!MainCommon.CheckTeamLev(map.needlev)) return void ui.refuse(TEXT.levelTooLowForBoss);
        if (!checkBagRoom()) return;
        if (isSwept(map)) return void MsgML2.OneKeySweepUserBossReq().send();
        this.keepScroll();
        BattleMgr.Ins.ReqBattleBoss(map.id, ACT_TYPE.personalBoss);
    }

    // The shared bosses

    lockOf(map: s_map_item): string {
        return MainCommon.CheckTeamLev(map.needlev) ? '' : ui.text(TEXT.mapNeedsTeamLevel, map.needlev);
    }

    fight(map: s_map_item): void {
        if (this.mayFight(map)) this.start(map, false);
    }

    revive(map: s_map_item): void {
        if (this.mayFight(map)) reviveBoss(map, () => this.start(map, true));
    }

    private mayFight(map: s_map_item): boolean {
        return mayFightAreaBoss(map, () => ui.openFor(WND.buyPeopleBossAttempts, ACT_TYPE.areaBoss));
    }

    private start(map: s_map_item, isRevival: boolean): void {
        this.keepScroll();
        HuntBossMgr.Ins.startFight(map, isRevival, () => this.OpenFor(BOSS_HALL_TAB.people));
    }
}

/** From some levels above a boss on it is beaten without a fight. */
const isSwept = (map: s_map_item) => ownAttr(ATTR.level) >= map.needlev + VQActivityMapMgr.Ins.GetSweepLevDelta();

class World_Boss_personal extends BaseItemRenderer<BossRowSkin, s_map_item> {
    static skin = 'BossRowSkin';

    override OnCreateTbl(): void {
        // The mark that replaces the button once no fight is left hears the tap, too, and tells why.
        this.AddEvtObj(this.parts.fight, () => WndBoss.Ins.fightPersonal(this.data));
    }

    override OnDataChg(): void {
        const { parts, data: map } = this,
            left = recordOf(map.id)?.RemainAmount ?? 0,
            isOpen = MainCommon.CheckTeamLev(map.needlev);
        showBossInRow(parts, map);
        for (const part of [parts.alive_g, parts.dead_g]) ui.ShowCtrl(part, false);
        ui.SetText(parts.left_num, isOpen ? `${ui.text(TEXT.bossFightsRemaining)}${left}${VQConstVal.COUNT}` : '');
        ui.ShowCtrl(parts.unopened, !isOpen);
        ui.SetStr(parts.open_condition, TEXT.mapNeedsTeamLevel, map.needlev);
        ui.ShowCtrl(parts.fight, isOpen);
        if (left) MainCommon.SetAchState(parts.fight, 'SweepAway', ui.text(isSwept(map) ? TEXT.sweepPersonalBoss : TEXT.fight));
        else MainCommon.SetAchState(parts.fight, 'recevied', USED_UP);
    }
}
