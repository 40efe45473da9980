import { TileLayout, type Event } from '#engine';
import { Ins, Observer, UIMgr, WND_EVT, type WND_REG } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    DEPTH,
    EVT_ITEM_CREATED,
    EVT_TREASURE_MAP_CLAIMED,
    ITEM,
    MainCommon,
    MsgH5,
    OneKeyLevBase,
    ownAttr,
    PAPER_COLOR,
    partN,
    s_item_create,
    s_item_type,
    treasureGround,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndTaskPrgShow,
    type Dic,
} from '#game';
import { ActivityMgr, MsgVX, s_treasure_map_award, treasureTier, WndTreasureMap } from '#late';
import type { TMBuySkin, TMComposeSkin, TMGetSkin, TreasuremapTblSkin } from '#types';
import { TEXT } from '#texts';

const STEP_MS = 50;
const START_SECONDS = 5,
    CLOSE_SECONDS = 5;
const PIECES = [1, 2, 3, 4] as const;
const COMPOSE_MS = 500;

/** The bar that fills while the hero digs. Then the map is used. */
export class WndTMPrg extends WndTaskPrgShow {
    static override get Ins(): WndTMPrg {
        return Ins(WndTMPrg);
    }
    static override wnd: WND_REG = { id: WND.treasureMapDigging, skin: 'collect_progressSkin', zVal: DEPTH.collecting };

    protected override onCollected(): void {
        const { UseType } = WndTreasureMap.Ins,
            isHere = treasureGround()?.id === this.mapId;
        if (isHere && WndTreasureMap.Ins.isValidItem(UseType)) MsgVX.UseTMItem(UseType).send();
    }
}

/** A light runs over what a treasure map may bring, and stops at the prize. */
export class WndTMGet extends WndBase<TMGetSkin> {
    static get Ins(): WndTMGet {
        return Ins(WndTMGet);
    }
    static wnd = { id: WND.treasureMapDraw, skin: 'TMGetSkin', zVal: WND.bag - 1, need_black: true };

    /** The row that is lit; -1 for none. */
    CurId = -1;
    /** The rows that the light passes. */
    private path: number[] = [];
    private pos = 0;
    private hasGet = false;
    private isSpinning = false;
    /** Seconds until the draw begins, and until the window closes; 0 when they don't count. */
    private startsIn = 0;
    private closesIn = 0;

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.treasureMapDraw);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('sure', this.onGet);
        ui.InitList(this.curSkin?.list, [], ItemTbl, Object.assign(new TileLayout(), { requestedColumnCount: 5, horizontalGap: 2 }));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_TREASURE_MAP_CLAIMED, () => {
            this.closesIn = CLOSE_SECONDS;
            this.showTimes();
        });
        // The next map may follow at once, with a draw of its own.
        this.listen(UIMgr.Ins, String(WND_EVT.closed), (e: Event) => e.data === WND.drawResult && this.SimpleClose());
        this.every(STEP_MS, () => this.isSpinning && this.step());
        this.every(1000, this.tick);
        const { MapItem, AwardId } = ActivityMgr.Ins,
            tier = treasureTier(ownAttr(ATTR.level)),
            rows = s_treasure_map_award.Ins.GetRandomArr(MapItem, AwardId, tier),
            target = s_treasure_map_award.Ins.GetId(MapItem, AwardId, tier);
        this.path = [...rows, ...rows.slice(0, rows.indexOf(target) + 1)];
        this.CurId = this.path[0];
        this.pos = 0;
        this.hasGet = false;
        this.isSpinning = false;
        this.startsIn = START_SECONDS;
        this.closesIn = 0;
        ui.SetListData(this.curSkin?.list, rows, this.path);
        const isPlain = MapItem === ITEM.treasureMap;
        ui.SetImg(this.curSkin?.title, isPlain ? 'vxwd082_1_png' : 'vxwd082_2_png');
        ui.SetImg(this.curSkin?.bg, isPlain ? 'vxbg157_1_png' : 'vxbg157_2_png');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showTimes();
    }

    /** What was drawn is never lost. */
    override OnHideWindow(): void {
        super.OnHideWindow();
        if (!this.hasGet) this.claim();
    }

    override OnUnseen(): void {
        this.claim();
    }

    private claim(): void {
        this.hasGet = true;
        MsgVX.GetTMAward().sendReliably();
    }

    private tick(): void {
        if (this.startsIn && !--this.startsIn) this.onGet();
        else if (this.closesIn && !--this.closesIn) this.onGet();
        this.showTimes();
    }

    private showTimes(): void {
        const skin = this.curSkin;
        ui.SetBtnText(
            skin?.sure,
            ui.text(this.isSpinning ? TEXT.treasureHuntRunning : this.hasGet ? TEXT.confirmTreasure : TEXT.startTreasureHunt),
        );
        ui.SetEnable(skin?.sure, !this.isSpinning);
        ui.ShowCtrl(skin?.auto_time, this.startsIn > 0 || this.isSpinning);
        ui.SetText(skin?.auto_time, this.startsIn ? ui.text(TEXT.treasureHuntStartsIn, this.startsIn) : ui.text(TEXT.huntingTreasure));
        ui.ShowCtrl(skin?.time, this.closesIn > 0);
        ui.SetStr(skin?.time, TEXT.digResultClosesIn, this.closesIn);
    }

    private onGet(): void {
        this.startsIn = 0;
        if (this.hasGet) return this.SimpleClose();
        this.isSpinning = true;
        this.showTimes();
    }

    private step(): void {
        const { list } = this.curSkin!,
            before = this.CurId;
        this.CurId = this.path[++this.pos];
        for (const id of [before, this.CurId]) ui.ListItemUpd(list, id);
        if (this.pos < this.path.length - 1) return;
        this.isSpinning = false;
        this.claim();
        this.showTimes();
    }
}

class ItemTbl extends BaseItemRenderer<TreasuremapTblSkin, number> {
    static skin = 'Treasuremap_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const row = s_treasure_map_award.Ins.Query(this.data);
        if (!row) return;
        MainCommon.SetItemByIdEff(this.parts.item, row.gift_item, row.gift_num);
        MainCommon.SetItemName(this.parts.item_name, row.gift_item);
        ui.ShowCtrl(this.parts.select, WndTMGet.Ins.CurId === this.data);
    }
}

const recipe = () => s_item_create.Ins.Query(ITEM.rareTreasureMap)!;

/** Makes treasure maps from their pieces, as long as these last. */
export class WndTMCompose extends WndBase<TMComposeSkin> {
    static get Ins(): WndTMCompose {
        return Ins(WndTMCompose);
    }
    static wnd = { id: WND.treasureMapCompose, skin: 'TMComposeSkin', need_black: true };

    private hasComposed = false;
    /** The last order hasn't brought anything yet. */
    private isOrdered = false;
    private readonly run = new OneKeyLevBase(
        COMPOSE_MS,
        () => this.onCom(),
        () => this.onUse(),
        () => {
            if (!this.run.isInInterval() && !this.run.isLeving) this.run.onLev();
        },
    );

    private get isRunning(): boolean {
        return !!this.run.levTimer?.running;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('use', this.run.onOneKey);
        for (const n of PIECES) this.AddEvtObj(partN(this.curSkin, 'item', n), MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEM_CREATED, this.onComposed);
        for (const n of PIECES) if (recipe().GetType(n - 1)) this.listen(VQAttrObserver, recipe().GetType(n - 1), this.OnUpdateUI);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.run.resetState();
    }

    private onComposed(): void {
        this.run.isLeving = this.isOrdered = false;
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            count = recipe().GetMaxComposeNum();
        if (!skin) return;
        for (const n of PIECES) {
            const type = recipe().GetType(n - 1),
                needed = recipe().GetNum(n - 1),
                held = VQComAttrMgr.Ins.QueryAmount(type),
                item = s_item_type.Ins.Query(type);
            ui.showInLayout(skin[`g${n}`], !!item);
            if (!item) continue;
            MainCommon.SetItemByIdEff(skin[`item${n}`], type);
            MainCommon.SetItemNameFull(skin[`item${n}_name`], type);
            ui.SetTextByFlag(skin[`item${n}_num`], `${held}/${needed}`, held >= needed);
            ui.ShowCtrl(skin[`item${n}_cost`], held < needed);
            ui.SetImgEx(skin[`item${n}_cost_icon`], item.emoney_type);
            ui.SetText(skin[`item${n}_cost_num`], item.emoney_price);
        }
        ui.SetText(skin.num, count);
        ui.SetTxtColor(skin.num, count > 0 ? PAPER_COLOR.green : PAPER_COLOR.red);
        ui.SetBtnText(skin.use, ui.text(this.isRunning ? TEXT.stopOneKey : count ? TEXT.composeAllMaps : TEXT.buyMissingPieces));
    }

    private onUse(): void {
        if (this.isRunning) this.run.resetState();
        else {
            this.hasComposed = this.isOrdered = false;
            this.run.setUnlimitCount();
            this.run.startTimer();
        }
        this.OnUpdateUI();
    }

    /** Makes all that can be made at once, until that is refused. What is missing at first can be bought. */
    private onCom(): void {
        const count = this.isOrdered ? 0 : recipe().GetMaxComposeNum();
        if (count > 0) {
            MsgH5.CreateItemCreateReq(ITEM.rareTreasureMap, count).send();
            this.hasComposed = this.isOrdered = this.run.isLeving = true;
            return this.run.startTimer();
        }
        this.run.resetState();
        if (!this.hasComposed) ui.openFor(WND.treasureMapPurchase, missingPieces());
        this.OnUpdateUI();
    }
}

/** The pieces of which too few are held, with what the recipe takes. */
function missingPieces(): Dic<number> {
    const pieces = [0, 1, 2, 3, 4].map(slot => [recipe().GetType(slot), recipe().GetNum(slot)]);
    return Object.fromEntries(pieces.filter(([type, count]) => type && VQComAttrMgr.Ins.QueryAmount(type) < count));
}

/** Buys the missing pieces of a treasure map: one price for each kind. */
export class WndTMBuy extends WndBase<TMBuySkin> {
    static get Ins(): WndTMBuy {
        return Ins(WndTMBuy);
    }
    static wnd = { id: WND.treasureMapPurchase, skin: 'TMBuySkin', zVal: WND.treasureMapCompose - 1, need_black: true };

    private pieces: Dic<number> = {};

    OpenFor(pieces: Dic<number> | undefined): void {
        if (!pieces) return;
        this.pieces = pieces;
        UIMgr.Ins.OpenWindow(WND.treasureMapPurchase);
    }

    private get items() {
        return Object.keys(this.pieces).map(type => s_item_type.Ins.Query(Number(type))!);
    }
    private get cost(): [item: number, count: number] {
        return [this.items.at(-1)?.emoney_type || ITEM.premiumMoney, this.items.reduce((sum, it) => sum + it.emoney_price, 0)];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('buy', () => {
            const [item, count] = this.cost;
            if (!MainCommon.CheckItemNumEx(item, count)) return MainCommon.ItemUnEnoughTips(item, count);
            if (MsgVX.BuyTMItem(ITEM.rareTreasureMap).send()) this.SimpleClose();
        });
        for (const n of PIECES) this.AddEvtObj(partN(this.curSkin, 'item', n), MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, this.cost[0], this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { items } = this,
            [costItem, count] = this.cost;
        for (const n of PIECES) {
            const item = items[n - 1];
            ui.showInLayout(partN(skin, 'g', n), !!item);
            if (!item) continue;
            MainCommon.SetItemByIdEff(partN(skin, 'item', n), item.id, this.pieces[item.id]);
            MainCommon.SetItemNameFull(partN(skin, 'item_name', n), item.id);
        }
        ui.SetText(skin?.cost_num, `x${count}`);
        ui.SetImgEx(skin?.cost_item, costItem);
    }
}
