import { TileLayout, type DisplayObjectContainer, type Event, type TouchEvent } from '#engine';
import { Observer, UIMgr, WND_EVT } from '#core';
import {
    BaseItemRenderer,
    EVT_ITEMS,
    FORGE_PLACES,
    FreeVipMgr,
    MainCommon,
    partN,
    pieceAttrs,
    showPiece,
    showPieceName,
    ui,
    WND,
    WndBase,
    type VQItemInfo,
} from '#game';
import type { EquipCreateChooseTblSkin, EquipCreateTblSkin, ForgeChoiceSkin, ForgeSkin } from '#types';
import { TEXT } from '#texts';

const COLUMNS = 5;

/** One copy of a stack in the bag. */
export interface ForgePiece {
    dInfo: VQItemInfo;
    copy: number;
}

/** A list row: a piece, and the forge that it may go into. */
export interface ForgeOffer extends ForgePiece {
    forge: WndForgeBase;
}

export function copiesOf(dInfo: VQItemInfo, count: number): ForgePiece[] {
    return Array.from({ length: count }, (_, copy) => ({ dInfo, copy }));
}

/** A page of the workshop that makes one thing out of three: the places, the list of what may go into them, and the price. */
export abstract class WndForgeBase extends WndBase<ForgeSkin> {
    selectCom: (ForgePiece | null)[] = Array(FORGE_PLACES).fill(null);
    m_sourceArr: ForgeOffer[] = [];
    private m_hasAutoAddItem = false;

    protected abstract readonly pickerId: number;
    /** The texts for "no three alike" and "a place is empty". */
    protected abstract readonly refusals: { noThree: number; notFull: number };
    protected abstract readonly pauses: { compose: number; oneKey: number };
    /** Where such pieces come from, for a player who has none. */
    abstract readonly noneText: number;
    /** The free VIP level that the one-key button asks for. */
    protected abstract readonly oneKeyVip: number;

    /** All that something can be made of, in the order of the list. */
    protected abstract listPieces(): ForgePiece[];
    /** Pieces of one group go together. The lowest group is filled in first. */
    protected abstract groupOf(type: number): number;
    protected abstract recipeOf(type: number): { result: number; costItem: number; costNum: number } | undefined;
    protected abstract send(pieces: ForgePiece[]): void;
    protected abstract onOneKey(): void;

    get placed(): ForgePiece[] {
        return this.selectCom.filter(piece => !!piece);
    }

    openFor(parent: DisplayObjectContainer | null = null, ..._params: unknown[]): void {
        UIMgr.Ins.OpenWindow(this.wndId, parent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.selectCom.forEach((_, place) => this.AddEvtObj(this.cellOf(place), () => this.onPlace(place)));
        this.AddEvt('com_item', (e: TouchEvent) => MainCommon.ShowItemTip(e));
        this.AddEvt('com_ony_key', this.fill);
        this.AddClickCTEvt('compose_bt', this.onCompose, this, this.pauses.compose);
        this.AddClickCTEvt('ony_key', this.onOneKey, this, this.pauses.oneKey);
        ui.InitList(
            this.curSkin?.List,
            [],
            EquipBagTbl,
            Object.assign(new TileLayout(), { requestedColumnCount: COLUMNS, verticalGap: 6 }),
        );
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS, this.onItems);
        this.listen(UIMgr.Ins, String(WND_EVT.closed), (e: Event) => e.data === WND.drawResult && this.fill());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.curSkin) return;
        this.m_sourceArr = this.listPieces().map(piece => ({ ...piece, forge: this }));
        ui.SetListData(this.curSkin.List, this.m_sourceArr);
        ui.ShowCtrl(this.curSkin.null, !this.m_sourceArr.length);
        ui.SetStr(this.curSkin.null.labelDisplay, this.noneText);
        if (!this.m_hasAutoAddItem) this.fill();
        this.m_hasAutoAddItem = true;
        this.showPlaces();
        const mayCompose = FreeVipMgr.Ins.GetLevel() >= this.oneKeyVip;
        ui.toggleAbleShow(this.curSkin.ony_key, mayCompose, ui.text(TEXT.oneKeyComposeNeedsFreeVip, this.oneKeyVip));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.selectCom.fill(null);
        this.m_hasAutoAddItem = false;
    }

    isChosen(piece: ForgePiece): boolean {
        return this.placeOf(piece) >= 0;
    }

    /** The piece can't join those in the places. */
    isLocked(piece: ForgePiece): boolean {
        const { placed } = this,
            group = this.groupOf(piece.dInfo.TypeID);
        return !this.isChosen(piece) && (placed.length === FORGE_PLACES || placed.some(it => this.groupOf(it.dInfo.TypeID) !== group));
    }

    /** Takes a piece out of its place, or puts it into the first empty one. */
    toggle(piece: ForgePiece): void {
        const place = this.placeOf(piece),
            empty = this.selectCom.indexOf(null);
        if (place >= 0) this.selectCom[place] = null;
        else if (empty >= 0) this.selectCom[empty] = piece;
        this.showPlaces();
    }

    /** Empties the places and lists the bag anew. */
    protected startOver(): void {
        this.selectCom.fill(null);
        this.OnUpdateUI();
    }

    /** Drops come in all the time while the team fights: the places are emptied only when one of their pieces is gone. */
    private onItems(): void {
        const pieces = this.listPieces();
        if (pieces.filter(piece => this.isChosen(piece)).length < this.placed.length) this.startOver();
        else this.OnUpdateUI();
    }

    private cellOf(place: number) {
        return partN(this.curSkin, 'com_need_item', place + 1);
    }

    private placeOf({ dInfo, copy }: ForgePiece): number {
        return this.selectCom.findIndex(it => it?.dInfo.ID === dInfo.ID && it.copy === copy);
    }

    private showPlaces(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const { placed } = this,
            isFull = placed.length === FORGE_PLACES,
            recipe = this.recipeOf(placed.at(-1)?.dInfo.TypeID ?? 0);
        this.selectCom.forEach((piece, place) => showPiece(this.cellOf(place), piece?.dInfo.TypeID ?? 0));
        showPiece(skin.com_item, recipe?.result ?? 0);
        ui.ShowCtrl(skin.com_item, !!recipe);
        ui.ShowCtrl(skin.compose_bt, isFull);
        ui.ShowCtrl(skin.com_ony_key, !isFull);
        ui.toggleAbleShow(skin.com_ony_key, !!this.findThree(), this.refusals.noThree);
        ui.ShowCtrl(skin.cost_g, isFull && !!recipe);
        MainCommon.SetItemImage(skin.cost_item, recipe?.costItem ?? 0);
        ui.SetText(skin.cost_num, recipe?.costNum ?? '');
        ui.RefreshVisibleListData(skin.List);
    }

    private findThree(): ForgePiece[] | undefined {
        const groups: ForgePiece[][] = [];
        for (const piece of this.m_sourceArr) (groups[this.groupOf(piece.dInfo.TypeID)] ??= []).push(piece);
        return Object.values(groups).find(group => group.length >= FORGE_PLACES);
    }

    private fill(): void {
        const three = this.findThree();
        if (!three || this.placed.length === FORGE_PLACES) return;
        this.selectCom = three.slice(0, FORGE_PLACES);
        this.showPlaces();
    }

    private onPlace(place: number): void {
        const piece = this.selectCom[place];
        if (piece) this.toggle(piece);
        else ui.openFor(this.pickerId);
    }

    private onCompose(): void {
        const { placed } = this;
        if (placed.length < FORGE_PLACES) return void ui.refuse(this.refusals.notFull);
        const recipe = this.recipeOf(placed[0].dInfo.TypeID);
        if (recipe && MainCommon.requireItems(recipe.costItem, recipe.costNum)) this.send(placed);
    }
}

class EquipBagTbl extends BaseItemRenderer<EquipCreateTblSkin, ForgeOffer> {
    static skin = 'Equip_create_tblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.cell, () => this.data.forge.isLocked(this.data) || this.data.forge.toggle(this.data));
    }

    override OnDataChg(): void {
        const { forge, dInfo } = this.data;
        showPiece(this.parts.equip, dInfo.TypeID);
        ui.ShowCtrl(this.parts.choose, forge.isChosen(this.data));
        ui.ShowCtrl(this.parts.different, forge.isLocked(this.data));
    }
}

/** Ticks the pieces for a forge. It works on the forge's own places, so what is ticked stays however it is closed. */
export abstract class WndForgeChoiceBase extends WndBase<ForgeChoiceSkin> {
    protected abstract readonly forge: WndForgeBase;
    protected abstract readonly titleText: number;
    /** A piece that shows the lock can't be ticked. */
    protected abstract readonly keepsLocks: boolean;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('yes', () => this.SimpleClose());
        ui.InitList(this.curSkin?.list, [], ForgeChoiceTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const rows = this.forge.m_sourceArr.map(offer => ({ ...offer, picker: this }));
        skin.frame.title = ui.text(this.titleText);
        ui.SetListData(skin.list, rows);
        ui.ShowCtrl(skin.nil, !rows.length);
        ui.SetStr(skin.nil.labelDisplay, this.forge.noneText);
        this.showTicks();
    }

    tick(piece: ForgePiece): void {
        if (!this.keepsLocks || !this.forge.isLocked(piece)) this.forge.toggle(piece);
        this.showTicks();
    }

    private showTicks(): void {
        ui.SetText(this.curSkin?.num, `${this.forge.placed.length}/${FORGE_PLACES}`);
        ui.RefreshVisibleListData(this.curSkin?.list);
    }
}

class ForgeChoiceTbl extends BaseItemRenderer<EquipCreateChooseTblSkin, ForgeOffer & { picker: WndForgeChoiceBase }> {
    static skin = 'Equip_create_choose_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('equip', (e: TouchEvent) => MainCommon.ShowItemTip(e));
        this.AddEvt('check', () => this.data.picker.tick(this.data), this, 'change');
    }

    override OnDataChg(): void {
        const { forge, dInfo } = this.data;
        showPiece(this.parts.equip, dInfo.TypeID);
        showPieceName(this.parts.score, dInfo.TypeID);
        ui.SetText(this.parts.attrs, pieceAttrs(dInfo.TypeID));
        ui.SetSelected(this.parts.check, forge.isChosen(this.data));
        ui.ShowCtrl(this.parts.lock, forge.isLocked(this.data));
    }
}
