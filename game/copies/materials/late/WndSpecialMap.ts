import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    askToPay,
    ATTR,
    BaseItemRenderer,
    BattleMgr,
    BsnsSerInfoMgr,
    CHOICE,
    EVT_ACTIVITY_MAPS,
    EVT_COPY_PROGRESS,
    EVT_SHOP_GOODS,
    ITEM,
    MainCommon,
    MAP_SWEEP_DLEV,
    MATERIAL_MAP_COST,
    MATERIAL_MAP_ID,
    ownAttr,
    PAPER_COLOR,
    PRIVILEGE,
    PrivilegeMgr,
    s_gift,
    s_map,
    s_map_limit,
    s_vip_2,
    SHOP,
    ui,
    VIP_RIGHT,
    VQActInsMapMgr,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndBase,
    type Row,
} from '#game';
import { hasRoomForAwards } from '#late';
import type { MaterialMapsSkin, MaterialRowSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.materialCopy;
const GREEN = 0x0aa226,
    RED = PAPER_COLOR.red;

const coveredByCard = () => PrivilegeMgr.Ins.GetParam(PRIVILEGE.mapAttempts);
const buyableAt = (vip: number) => s_vip_2.Ins.Query(VIP_RIGHT.materialFights, vip);
/** A card that covers more attempts than the VIP level allows needs no level. */
const buyableToday = () => Math.max(coveredByCard(), buyableAt(ownAttr(ATTR.vipLevel)));

/** What the player may do on a map today; nothing before the server has told. */
function attemptsAt(mapId: number) {
    const record = VQActivityMapMgr.Ins.GetActivityData(TYPE, mapId);
    if (!record) return undefined;
    const { RemainAmount: free, BuyAmount: bought, nAmount } = record,
        buyable = buyableToday() - bought,
        covered = Math.max(0, coveredByCard() - bought);
    return {
        buyable,
        left: free + buyable,
        freeLeft: free + covered,
        isCovered: free <= 0 && covered > 0,
        isFree: free + covered > 0,
        wasPassed: nAmount > 0,
    };
}

/** The maps that give materials every day. */
export class WndSpecialMap extends WndBase<MaterialMapsSkin> {
    static get Ins(): WndSpecialMap {
        return Ins(WndSpecialMap);
    }
    static wnd = { id: WND.materialMaps, skin: 'MaterialMapsSkin' };

    /** Where the list stood when a battle began. */
    private savedScrollV = 0;
    willSaveScrollPos = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('risk_reward', () => ui.openFor(WND.shop, SHOP.materialCopy));
    }

    override OnInit(): void {
        super.OnInit();
        ui.InitList(this.curSkin?.copy_scroller, [], SpecialMapTbl);
        for (const event of [EVT_ACTIVITY_MAPS, EVT_COPY_PROGRESS]) this.listen(Observer, event, this.showMaps);
        for (const id of [ATTR.level, PrivilegeMgr.Ins.endOf(PRIVILEGE.mapAttempts)]) this.listen(VQAttrObserver, id, this.showMaps);
        for (const event of [EVT_SHOP_GOODS, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.showShop);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        VQActivityMapMgr.Ins.GetActivityEx(TYPE);
        this.showMaps();
        this.showShop();
        if (this.willSaveScrollPos) ui.SetScrollY(ui.GetListScroll(this.curSkin?.copy_scroller), this.savedScrollV, true);
        this.willSaveScrollPos = false;
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.savedScrollV = this.willSaveScrollPos ? ui.getScrollY(ui.GetListScroll(this.curSkin?.copy_scroller)) : 0;
    }

    private showMaps(): void {
        const maps = s_map.Ins.GetMapArrOOpenLev(TYPE).filter(([id]) => MATERIAL_MAP_ID.includes(id));
        ui.SetListData(this.curSkin?.copy_scroller, maps);
    }

    private showShop(): void {
        MainCommon.SetShopCanBuy(this.curSkin?.shop_flag, SHOP.materialCopy);
    }
}

class SpecialMapTbl extends BaseItemRenderer<MaterialRowSkin, Row> {
    static skin = 'MaterialRowSkin';

    private get map() {
        return s_map.Ins.Query(this.data[0])!;
    }
    /** A player whose level is far above the map's needn't have passed it. */
    private get isEasy(): boolean {
        return MainCommon.CheckTeamLev(this.map.needlev + MAP_SWEEP_DLEV);
    }

    override OnCreateTbl(): void {
        this.AddEvt('fight', this.onFight);
    }

    override OnDataChg(): void {
        const { parts, map } = this,
            hasFirst = !!VQActInsMapMgr.Ins.GetActInsMapData(TYPE, map.id)?.u8FirstAward,
            lock = this.lock,
            today = lock ? undefined : attemptsAt(map.id);
        ui.SetText(parts.title, map.name);
        MainCommon.SetMerBody(parts.body, map.boss_show_id);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(hasFirst ? map.boss_gift : map.sweep_gift), parts, 'item');
        ui.ShowCtrl(parts.first_flag, !hasFirst);
        ui.showInLayout(parts.fight, !lock);
        ui.ShowCtrl(parts.te_quan_txt, !!today?.isCovered);
        ui.ShowCtrl(parts.cost_g, !!today && !today.isFree && today.left > 0);
        ui.ShowCtrl(parts.flag, !!today?.isFree && today.left > 0);
        ui.SetText(parts.req, String(MATERIAL_MAP_COST));
        if (lock) return ui.SetTextByFlag(parts.txt, lock, false, GREEN, RED);
        if (!today) return;
        const sweeps = this.isEasy || today.wasPassed;
        ui.toggleAbleShow(parts.fight, today.left > 0, TEXT.noMaterialPurchasesLeft);
        ui.SetBtnText(parts.fight, ui.text(!sweeps ? TEXT.fight : today.wasPassed ? TEXT.sweepMaterialMap : TEXT.sweepDirectly));
        this.showLeft(today.left, today.freeLeft);
    }

    /** Why the map can't be fought yet. */
    private get lock(): string {
        const { id, needlev } = this.map,
            day = s_map_limit.Ins.query(id)?.care_type ?? 0;
        if (day > BsnsSerInfoMgr.Ins.OpenDay) return ui.text(TEXT.opensOnDayAfterLaunch, day);
        return MainCommon.CheckTeamLev(needlev) ? '' : ui.text(TEXT.materialMapNeedsLevel, needlev);
    }

    private showLeft(left: number, freeLeft: number): void {
        const allowed = buyableToday(),
            next = Array.from({ length: s_vip_2.Ins.GetMaxVip(VIP_RIGHT.materialFights) }, (_, i) => i + 1).find(
                vip => buyableAt(vip) > allowed,
            );
        const text =
            left <= 0 && next
                ? ui.text(TEXT.materialPurchasesAtVip, next, buyableAt(next) - allowed)
                : ui.text(
                      freeLeft > 0 && freeLeft < left ? TEXT.materialFightsLeftSomeFree : TEXT.materialFightsLeft,
                      Math.max(0, left),
                      freeLeft,
                  );
        ui.SetTextByFlag(this.parts.txt, text, left > 0, GREEN, RED);
    }

    private onFight(): void {
        const { id } = this.map,
            today = attemptsAt(id),
            sweep = () => BattleMgr.Ins.ReqSwapBattle(id, 1);
        if (!today) return;
        if (!today.isFree) {
            if (today.buyable <= 0) ui.refuse(TEXT.noMaterialPurchasesLeft);
            else if (MainCommon.requireItems(ITEM.premiumMoney, MATERIAL_MAP_COST) && hasRoomForAwards())
                askToPay(() => ui.text(TEXT.askPayMaterialSweep, MATERIAL_MAP_COST), sweep, CHOICE.sweepMaterials);
        } else if (!hasRoomForAwards()) return;
        else if (this.isEasy || today.wasPassed) sweep();
        else {
            BattleMgr.Ins.ReqActivityBattle(id, TYPE);
            WndSpecialMap.Ins.willSaveScrollPos = true;
        }
    }
}
