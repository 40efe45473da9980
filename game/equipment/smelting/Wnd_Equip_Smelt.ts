import type { TouchEvent } from '#engine';
import { EFFECT_POS, Ins, Observer, TapMeaning, UIEffect, UIMgr } from '#core';
import {
    askToPay,
    BagAutoSmeltMgr,
    bagEntries,
    EVT_ITEMS_DECOMPOSED,
    MainCommon,
    MsgQOLM,
    partN,
    PKG,
    s_equip,
    showPiece,
    SMELT_EQUIPMENT,
    ui,
    WND,
    WndBase,
    type EqpSelItemInfo,
    type VQItemInfo,
} from '#game';
import type { EquipSmeltSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = [1, 2, 3, 4, 5, 6, 7, 8, 9];
const YIELDS = [1, 2];
const SMELT_PAUSE_MS = 500;

/** The unworn pieces that yield something, the weakest first. */
const smeltable = () =>
    bagEntries(PKG.equipment)
        .filter(entry => entry.sInfo?.package_id)
        .reverse();

/** Those of the pieces that nobody will want to wear. */
function unwanted(pieces: readonly EqpSelItemInfo[]): EqpSelItemInfo[] {
    const spare = new Map<VQItemInfo, number>(),
        change = (item: VQItemInfo, by: number) => spare.set(item, (spare.get(item) ?? 0) + by).get(item)!,
        stacks = new Map(pieces.map(piece => [piece.dInfo, piece]));
    BagAutoSmeltMgr.Ins.PickUpEqp([...stacks.values()], (item, _row, kept) => void change(item, item.spareNum - kept));
    return pieces.filter(piece => change(piece.dInfo, -1) >= 0);
}

/** Smelts up to nine pieces at a time into stones and money. */
export class Wnd_Equip_Smelt extends WndBase<EquipSmeltSkin> {
    static get Ins(): Wnd_Equip_Smelt {
        return Ins(Wnd_Equip_Smelt);
    }
    static wnd = { id: WND.smelting, skin: 'EquipSmeltSkin', need_black: true };

    protected override readonly followsVip = false;
    private pieces: EqpSelItemInfo[] = [];
    private placed: EqpSelItemInfo[] = [];
    /** The player has chosen the pieces himself. */
    private isOwnChoice = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('choose', this.openChoice);
        this.AddClickCTEvt('smelt', this.onSmelt, this, SMELT_PAUSE_MS);
        for (const n of PLACES) this.AddEvtObj(partN(this.curSkin, 'item', n), () => this.onPlace(this.placed[n - 1]));
        for (const n of YIELDS) this.AddEvtObj(partN(this.curSkin, 'gain', n), (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS_DECOMPOSED, this.onSmelted);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.pieces = smeltable();
        this.onSelectedDone(unwanted(this.pieces).slice(0, PLACES.length));
        this.isOwnChoice = false;
    }

    /** How many pieces would go into the places by themselves. */
    hasEqpToSmelt(): number {
        return unwanted(smeltable()).length;
    }

    /** How many pieces are chosen; while the choice is open, how many are ticked there. */
    GetSendNum(): number {
        return UIMgr.Ins.IsWndVisible(WND.smeltChoice) ? (ui.callWndFn(WND.smeltChoice, 'selectedCount') ?? 0) : this.placed.length;
    }

    CanBeSel({ dInfo, sInfo }: EqpSelItemInfo): boolean {
        return BagAutoSmeltMgr.Ins.CanBeSmelt(dInfo, sInfo);
    }

    onSelectedDone(selection: EqpSelItemInfo[]): void {
        const skin = this.curSkin,
            sums = new Map<number, number>();
        this.placed = selection;
        this.isOwnChoice = true;
        for (const gift of selection.flatMap(({ dInfo }) => s_equip.Ins.GetGiftArr(dInfo.TypeID)))
            sums.set(gift.itemtype, (sums.get(gift.itemtype) ?? 0) + gift.item_data);
        for (const n of PLACES) showPiece(partN(skin, 'item', n), selection[n - 1]?.dInfo.TypeID ?? 0);
        for (const n of YIELDS) {
            const [type, count] = [...sums][n - 1] ?? [0, 0];
            MainCommon.SetItemById(partN(skin, 'gain', n), type, count);
        }
        ui.toggleAbleShow(skin?.smelt, selection.length > 0);
    }

    private openChoice(): void {
        ui.openFor(WND.smeltChoice, this, this.pieces, this.placed, PLACES.length);
    }

    private onPlace(piece: EqpSelItemInfo | undefined): void {
        if (piece) this.onSelectedDone(this.placed.filter(it => it !== piece));
        else this.openChoice();
    }

    private onSmelt(): void {
        const placed = this.placed.filter(piece => this.CanBeSel(piece)),
            spare = unwanted(this.pieces),
            better = placed.filter(piece => !spare.includes(piece)).map(({ sInfo }) => sInfo!.name),
            smelt = () =>
                MsgQOLM.DecomposeItemsReq(
                    SMELT_EQUIPMENT,
                    placed.map(({ dInfo }) => ({ id: dInfo.ID, num: 1 })),
                ).send();
        if (!placed.length) ui.refuse(TEXT.placeEquipmentToSmeltFirst);
        else if (better.length) askToPay(() => ui.text(TEXT.askSmeltBetterEquipment, better.join('、')), smelt);
        else smelt();
    }

    private onSmelted(): void {
        UIEffect.AddEffectFront(this.curSkin?.ani, 'ui_qianghua', EFFECT_POS.center, 1);
        // Now the places fill by themselves: a player who taps on hasn't chosen that.
        if (this.isOwnChoice) TapMeaning.Ins.changeMeaning();
        this.OnUpdateUI();
    }
}
