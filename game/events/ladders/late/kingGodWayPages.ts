import { Ins, UIMgr, type WND_REG } from '#core';
import { askToBuy, CfgOpFunc, DEPTH, getGMELEDesc, ITEM, JUMP, s_card, ui, VQShopMgr, WND, type s_shop_item, SHOP } from '#game';
import { EventGoodTbl, LADDER, WndGoodsPage, WndLadder, WndLadderPackage, type EventTab, type s_group_task_item } from '#late';
import type { LadderPageSkin } from '#types';
import { TEXT } from '#texts';

const ALL = 100;
/** A chip's number is so much higher than that of the item that activates its card. */
const CHIPS = 500;

/** The element of the god whose chips are sold, 0 for other goods. */
const elementOf = (good: s_shop_item): number => s_card.Ins.QueryByActItem(good.idItemType - CHIPS)?.init_ele_type ?? 0;

/** Chips of gods for the points of the way. */
export class WndKingGodWayShop extends WndGoodsPage {
    static get Ins(): WndKingGodWayShop {
        return Ins(WndKingGodWayShop);
    }
    static wnd: WND_REG = { id: WND.kingGodWayShop, skin: 'EventPageSkin' };

    protected override get head(): string {
        return 'event_exchange_png';
    }
    protected get title(): string {
        return ui.text(TEXT.kingGodWayShop);
    }
    protected override get text(): string {
        return ui.text(TEXT.kingGodWayShopHint);
    }
    protected override get currencies(): readonly number[] {
        return [ITEM.kingGodWayPoints];
    }
    protected override get rowClass() {
        return KingGodWayGoodTbl;
    }
    /** All goods, and those of each element. */
    protected override get tabs(): EventTab[] {
        const elements = new Set(VQShopMgr.Ins.GetShopArr(SHOP.kingGodWay).map(elementOf));
        elements.delete(0);
        return [
            { id: ALL, label: ui.text(TEXT.kingGodWayAllElements) },
            ...[...elements].sort((a, b) => a - b).map(id => ({ id, label: getGMELEDesc(id) })),
        ];
    }
    protected override get goods(): s_shop_item[] {
        return super.goods.filter(good => good.idItemType && (this.curTab === ALL || elementOf(good) === this.curTab));
    }
    /** The shop never closes. */
    protected override leftTime(): undefined {
        return undefined;
    }

    override openFor(): void {
        super.openFor(SHOP.kingGodWay);
    }
}

class KingGodWayGoodTbl extends EventGoodTbl {
    protected override onBuy(): void {
        askToBuy(this.data);
    }

    protected override get lack(): string {
        const { data: good } = this;
        return VQShopMgr.Ins.CanUnLock(good) ? '' : ui.text(TEXT.unlocksAfterFloor, good.u8Unlock);
    }

    override OnDataChg(): void {
        super.OnDataChg();
        if (this.lack) ui.SetTextByFlag(this.parts.need, this.lack, false);
    }
}

// The five ladders, and the packages that open their second gifts

abstract class WndKGWActBase extends WndLadder<LadderPageSkin> {
    protected abstract readonly packageWindow: number;
    protected abstract readonly titleText: number;

    protected override get head(): string {
        return 'event_boss_png';
    }
    protected get title(): string {
        return ui.text(this.titleText);
    }
    protected override get text(): string {
        return ui.text(TEXT.kingGodWayFloorsHint);
    }
    protected openPackage(): void {
        ui.openFor(this.packageWindow);
    }
    protected abstract openTower(): void;
    /** A floor pays once it is passed. */
    protected override stepTitle({ mapId }: s_group_task_item): string {
        return ui.text(TEXT.goalPassNamedFloor, this.mapName(mapId));
    }
    /** The hub, and the tower from which it was opened, would hide the other towers. */
    protected override goThere(): void {
        for (const id of [WND.kingGodWayHub, WND.trialTower, WND.expedition]) UIMgr.Ins.CloseWindow(id);
        this.openTower();
    }
}

export class WndKGWSendaiMap extends WndKGWActBase {
    static get Ins(): WndKGWSendaiMap {
        return Ins(WndKGWSendaiMap);
    }
    static wnd: WND_REG = { id: WND.kingGodWayMainTower, skin: 'LadderPageSkin' };
    protected readonly taskType: number = LADDER.godTrial;
    protected readonly packageWindow: number = WND.kingGodWayMainTowerRecharge;
    protected readonly titleText: number = TEXT.allGodsWay;
    protected openTower(): void {
        ui.openFor(WND.trialTower);
    }
}

export class WndKGWSendaiMap1 extends WndKGWActBase {
    static get Ins(): WndKGWSendaiMap1 {
        return Ins(WndKGWSendaiMap1);
    }
    static wnd: WND_REG = { id: WND.kingGodWayElementTower1, skin: 'LadderPageSkin' };
    protected readonly taskType: number = LADDER.elementTrial1;
    protected readonly packageWindow: number = WND.kingGodWayElementTower1Recharge;
    protected readonly titleText: number = TEXT.fireTrial;
    protected openTower(): void {
        CfgOpFunc(JUMP.trialHub);
    }
}

export class WndKGWSendaiMap2 extends WndKGWSendaiMap1 {
    static override get Ins(): WndKGWSendaiMap2 {
        return Ins(WndKGWSendaiMap2);
    }
    static override wnd: WND_REG = { id: WND.kingGodWayElementTower2, skin: 'LadderPageSkin' };
    protected override readonly taskType = LADDER.elementTrial2;
    protected override readonly packageWindow = WND.kingGodWayElementTower2Recharge;
    protected override readonly titleText = TEXT.waterTrial;
}

export class WndKGWSendaiMap3 extends WndKGWSendaiMap1 {
    static override get Ins(): WndKGWSendaiMap3 {
        return Ins(WndKGWSendaiMap3);
    }
    static override wnd: WND_REG = { id: WND.kingGodWayElementTower3, skin: 'LadderPageSkin' };
    protected override readonly taskType = LADDER.elementTrial3;
    protected override readonly packageWindow = WND.kingGodWayElementTower3Recharge;
    protected override readonly titleText = TEXT.woodTrial;
}

export class WndKGWExpedition extends WndKGWActBase {
    static get Ins(): WndKGWExpedition {
        return Ins(WndKGWExpedition);
    }
    static wnd: WND_REG = { id: WND.kingGodWayExpedition, skin: 'LadderPageSkin' };
    protected readonly taskType = LADDER.expedition;
    protected readonly packageWindow = WND.kingGodWayExpeditionRecharge;
    protected readonly titleText = TEXT.expeditionWay;
    /** The expedition's maps are called by chapter and step, of which the title has the first. */
    protected override mapName(map: number): string {
        return super.mapName(map).split('-')[0];
    }
    protected openTower(): void {
        CfgOpFunc(JUMP.expedition);
    }
}

export class WndSendaiMapRechargeAct extends WndLadderPackage {
    static get Ins(): WndSendaiMapRechargeAct {
        return Ins(WndSendaiMapRechargeAct);
    }
    static wnd = { id: WND.kingGodWayMainTowerRecharge, skin: 'LadderPackageSkin', zVal: DEPTH.eventAwards, need_black: true };
    protected readonly taskType = LADDER.godTrial;
}

export class WndSendaiMap1RechargeAct extends WndLadderPackage {
    static get Ins(): WndSendaiMap1RechargeAct {
        return Ins(WndSendaiMap1RechargeAct);
    }
    static wnd = { id: WND.kingGodWayElementTower1Recharge, skin: 'LadderPackageSkin', zVal: DEPTH.eventAwards, need_black: true };
    protected readonly taskType = LADDER.elementTrial1;
}

export class WndSendaiMap2RechargeAct extends WndLadderPackage {
    static get Ins(): WndSendaiMap2RechargeAct {
        return Ins(WndSendaiMap2RechargeAct);
    }
    static wnd = { id: WND.kingGodWayElementTower2Recharge, skin: 'LadderPackageSkin', zVal: DEPTH.eventAwards, need_black: true };
    protected readonly taskType = LADDER.elementTrial2;
}

export class WndSendaiMap3RechargeAct extends WndLadderPackage {
    static get Ins(): WndSendaiMap3RechargeAct {
        return Ins(WndSendaiMap3RechargeAct);
    }
    static wnd = { id: WND.kingGodWayElementTower3Recharge, skin: 'LadderPackageSkin', zVal: DEPTH.eventAwards, need_black: true };
    protected readonly taskType = LADDER.elementTrial3;
}

export class WndExpeditionRechargeAct extends WndLadderPackage {
    static get Ins(): WndExpeditionRechargeAct {
        return Ins(WndExpeditionRechargeAct);
    }
    static wnd = { id: WND.kingGodWayExpeditionRecharge, skin: 'LadderPackageSkin', zVal: DEPTH.eventAwards, need_black: true };
    protected readonly taskType = LADDER.expedition;
}
