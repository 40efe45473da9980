import { coloured } from '#engine';
import { EFFECT_POS, Ins, UIEffect, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_KIND,
    DEPTH,
    EVT_GM_EQUIP,
    EVT_GM_EQUIP_EXTRA_ATTRS,
    EVT_ITEMS,
    GetEffectVal,
    GM_EQUIP_STAR_MAX,
    GME_ATT_LEV,
    godGearAttrs,
    godGearRank,
    GodMerMgr,
    godPieceRefund,
    godPieceStep,
    highestFirst,
    ITEM,
    ITEM_ATTR,
    MainCommon,
    MsgVX,
    PAPER_COLOR,
    partN,
    ReconnetMgr,
    s_effect,
    s_equip,
    s_equip_extra,
    s_equip_suit_new,
    s_item_type,
    showAttrRows,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    WND,
} from '#game';
import { GEAR_ATTR_ROWS, gearCellLayout, showGearCost, showGearHead, showGearLabel, splitOrAsk, WndGearBase } from '#late';
import type { AmuletCellSkin, GodPieceBagSkin, GodPieceDismantleSkin, GodPieceEnhanceSkin, GodPieceTipSkin } from '#types';
import { TEXT } from '#texts';

const REVEALED = 0x8a2bb5,
    DORMANT = 0x8e8484;

const SUIT_LINES = 2;
/** A packet holds no more than 127. */
const DISMANTLED_AT_ONCE = 100;

const levelOf = (piece: VQItemInfo) => GodMerMgr.Ins.GetEnhanceLev(piece.ID);

/** A piece's attributes, and what the next level makes of them. */
function showPieceAttrs(skin: GodPieceTipSkin | GodPieceEnhanceSkin, type: number, level: number): void {
    showAttrRows(skin, GEAR_ATTR_ROWS, godGearAttrs(type, level), godPieceStep(type, level + 1) && godGearAttrs(type, level + 1));
}

/** The tip of a piece that god mercenaries wear, or of its type alone. */
export class WndGMETip extends WndGearBase<GodPieceTipSkin> {
    static get Ins(): WndGMETip {
        return Ins(WndGMETip);
    }
    static wnd = { id: WND.godMercenaryEquipmentTip, skin: 'GodPieceTipSkin', zVal: DEPTH.gearPieceTip, need_black: true };

    protected override readonly events = [EVT_GM_EQUIP_EXTRA_ATTRS, EVT_ITEMS];
    /** Its uid is 0 in the tip of a type. */
    private piece = new VQItemInfo();
    private cardUid = 0;

    OpenFor(piece: VQItemInfo, cardUid: number): void {
        this.piece = piece;
        this.cardUid = cardUid;
        if (piece.ID) MsgVX.QueryGMEquipExAttr(piece.ID).send();
        UIMgr.Ins.OpenWindow(WND.godMercenaryEquipmentTip);
    }

    OpenTip(type: number): void {
        this.OpenFor(new VQItemInfo(0, type), 0);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!,
            gods = GodMerMgr.Ins;
        this.leadsTo(skin.qiang_hua, () =>
            ui.openFor(WND.godMercenaryEquipmentEnhance, gods.GetEquipCardType(this.piece.ID), s_equip.Ins.QueryPos(this.piece.TypeID)),
        );
        this.leadsTo(skin.get_off, () => MsgVX.AskGMEquipOff(this.piece.GetAttr(ITEM_ATTR.wearer), this.piece.ID).send());
        this.leadsTo(skin.dress, () => MsgVX.AskGMEquipOn(this.cardUid, this.piece.ID).send());
    }

    protected draw(skin: GodPieceTipSkin): void {
        const { piece, cardUid } = this,
            type = piece.TypeID,
            gods = GodMerMgr.Ins,
            extra = s_equip_extra.Ins,
            suits = s_equip_suit_new.Ins;
        showGearHead(skin, type, piece.ID ? gods.GetEquipBp(piece) : (s_equip.Ins.Query(type)?.power ?? 0));
        MainCommon.SetGMEquipItem(skin.equip1, type, levelOf(piece));
        showPieceAttrs(skin, type, levelOf(piece));
        const count = Math.min(GM_EQUIP_STAR_MAX, Math.floor(extra.GetMaxEnhance(type) / GME_ATT_LEV));
        ui.SetTextFlow(skin.extras, Array.from({ length: count }, (_, i) => this.extraLine(i + 1)).join('\n'));
        const bonuses = suits.GetByStar(extra.GetSuitId(type), extra.GetStar(type)).flatMap(([id]) => suits.Query(id) ?? []);
        ui.SetTextFlow(
            skin.suits,
            bonuses
                .slice(0, SUIT_LINES)
                .map(it => coloured(gods.IsSuitActiveByCard(it.id, cardUid) ? PAPER_COLOR.green : DORMANT, `${it.desc}：${it.effect}`))
                .join('\n'),
        );
        for (const part of [skin.eattr_g, skin.btn_g]) ui.showInLayout(part, !!piece.ID);
        for (const button of [skin.qiang_hua, skin.get_off]) ui.showInLayout(button, gods.IsEquiped(piece.ID));
        ui.showInLayout(skin.dress, !gods.IsEquipedByCard(cardUid, piece.ID));
        ui.toggleAbleShow(skin.dress, gods.CanOn(cardUid, piece), ui.text(TEXT.equipmentNeedsGodLevel, godGearRank(type)));
        ui.ShowCtrl(skin.flag, gods.CanUp(piece));
    }

    private extraLine(n: number): string {
        const extra = GodMerMgr.Ins.GetExAttr(this.piece.ID, n);
        return extra
            ? coloured(REVEALED, `${s_effect.Ins.QueryDesc(extra.attrType)} +${GetEffectVal(extra.attrType, extra.attrValue)}`)
            : coloured(DORMANT, ui.text(TEXT.attributeUnknown) + ui.text(TEXT.revealedAtEnhancement, n * GME_ATT_LEV));
    }
}

/** Enhances the pieces that a god mercenary wears. */
export class WndGMEquipEnhance extends WndGearBase<GodPieceEnhanceSkin> {
    static get Ins(): WndGMEquipEnhance {
        return Ins(WndGMEquipEnhance);
    }
    static wnd = { id: WND.godMercenaryEquipmentEnhance, skin: 'GodPieceEnhanceSkin', need_black: true };

    protected override readonly events = [EVT_GM_EQUIP, EVT_ITEMS];
    protected override readonly items = [ITEM.godEquipMaterial];
    private cardUid = 0;
    private pos = 0;

    private pieceAt(pos: number): VQItemInfo | undefined {
        return GodMerMgr.Ins.GetPosInfo(this.cardUid, pos);
    }

    OpenFor(cardType: number, pos = 0): void {
        this.cardUid = VQCardInfoMgr.Ins.TransTypeId2Uid(cardType);
        this.pos = [pos, ...GodMerMgr.Ins.POS_ARR].find(it => this.pieceAt(it)) ?? 0;
        if (this.pos) UIMgr.Ins.OpenWindow(WND.godMercenaryEquipmentEnhance);
        else ui.refuse(TEXT.equipGodFirst);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const pos of GodMerMgr.Ins.POS_ARR)
            this.AddEvtObj(partN(this.curSkin, 'place', pos), () => {
                if (!this.pieceAt(pos)) return ui.refuse(TEXT.equipGodFirst);
                this.pos = pos;
                this.OnUpdateUI();
            });
        this.AddClickCTEvt('qiang_hua', this.enhance);
    }

    private enhance(): void {
        const piece = this.pieceAt(this.pos),
            next = piece && godPieceStep(piece.TypeID, levelOf(piece) + 1);
        if (!next || !MainCommon.requireLevel(next.user_lev) || !MainCommon.requireItems(next.cost_item, next.cost_num)) return;
        const request = MsgVX.AskGMEquipEnhance(piece.ID),
            shine = () => UIEffect.AddEffectFront(this.curSkin?.ani, 'ui_qianghua', EFFECT_POS.center, 1);
        // The enhancement may fail.
        if (request.send()) ReconnetMgr.Ins.whenAnswered(() => levelOf(piece) >= next.enhance_lev && shine(), request);
    }

    protected draw(skin: GodPieceEnhanceSkin): void {
        for (const pos of GodMerMgr.Ins.POS_ARR) {
            const worn = this.pieceAt(pos);
            ui.ShowCtrl(partN(skin, 'equip', pos), !!worn);
            ui.ShowCtrl(partN(skin, 'choose', pos), pos === this.pos);
            if (worn) MainCommon.SetGMEquipItem(partN(skin, 'equip', pos), worn.TypeID, levelOf(worn));
        }
        const piece = this.pieceAt(this.pos);
        if (!piece) return;
        const next = godPieceStep(piece.TypeID, levelOf(piece) + 1);
        MainCommon.SetGMEquipItem(skin.equip, piece.TypeID, levelOf(piece));
        ui.SetText(skin.equip_name, s_item_type.Ins.QueryName(piece.TypeID));
        showPieceAttrs(skin, piece.TypeID, levelOf(piece));
        ui.SetText(skin.hint, next ? ui.text(TEXT.successRate, next.rate / 100) : ui.text(TEXT.highestLevelReached));
        showGearCost(skin.cost, next?.cost_item, next?.cost_num);
        ui.SetEnable(skin.qiang_hua, !!next);
    }
}

interface PieceCell {
    piece: VQItemInfo;
    isChosen?: boolean;
    /** The rank that its god mercenary still lacks. */
    neededRank?: number;
    tap: () => void;
}

class GodPieceTbl extends BaseItemRenderer<AmuletCellSkin, PieceCell> {
    static skin = 'AmuletCellSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this, () => this.data.tap());
    }

    override OnDataChg(): void {
        const { piece, isChosen = false, neededRank } = this.data;
        MainCommon.SetGMEquipItem(this.parts.equip, piece.TypeID, levelOf(piece));
        this.parts.equip.alpha = neededRank ? 0.5 : 1;
        if (neededRank) ui.SetTextByFlag(this.parts.label, ui.text(TEXT.wornFromGodLevel, neededRank), false);
        else showGearLabel(this.parts.label, piece.ID);
        ui.ShowCtrl(this.parts.choose, isChosen);
    }
}

/** The unworn pieces, the strongest first. */
function sparePieces(): VQItemInfo[] {
    return VQComAttrMgr.Ins.GetGMBagArr(null, true, false).sort(highestFirst(it => [GodMerMgr.Ins.GetEquipBp(it)]));
}

/** Of these pieces those that were enhanced, that make a god mercenary in battle stronger, or that beat what he wears, if only once his rank allows it. */
function ofUse(pieces: readonly VQItemInfo[]): VQItemInfo[] {
    const gods = GodMerMgr.Ins,
        fighting = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary).filter(it => gods.IsInBattle(it.TypeID)),
        upgrades = fighting.flatMap(it => gods.getUpgrades(it.ID));
    return pieces.filter(piece => {
        const pos = s_equip.Ins.QueryPos(piece.TypeID),
            power = gods.GetEquipBp(piece);
        return (
            levelOf(piece) > 0 || upgrades.includes(piece) || fighting.some(({ ID }) => power > gods.GetEquipBp(gods.GetPosInfo(ID, pos)))
        );
    });
}

/** The pieces for a god mercenary, first those that he can put on now. */
export class WndGMEquipBag extends WndGearBase<GodPieceBagSkin> {
    static get Ins(): WndGMEquipBag {
        return Ins(WndGMEquipBag);
    }
    static wnd = { id: WND.godMercenaryEquipmentBag, skin: 'GodPieceBagSkin', need_black: true };

    protected override readonly events = [EVT_GM_EQUIP, EVT_ITEMS];
    private cardUid = 0;

    private get pieces(): VQItemInfo[] {
        return sparePieces().filter(it => GodMerMgr.Ins.CanOn(this.cardUid, it));
    }

    private get upgrades(): VQItemInfo[] {
        return GodMerMgr.Ins.getUpgrades(this.cardUid);
    }

    OpenFor(cardUid: number): void {
        this.cardUid = cardUid;
        UIMgr.Ins.OpenWindow(WND.godMercenaryEquipmentBag);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GodPieceTbl, gearCellLayout());
        this.AddEvt('fen_jie', () => ui.openFor(WND.godMercenaryEquipmentDismantle));
        this.AddClickCTEvt('wear_all', () => this.upgrades.forEach(it => MsgVX.AskGMEquipOn(this.cardUid, it.ID).send()));
    }

    protected draw(skin: GodPieceBagSkin): void {
        const { pieces } = this,
            later = sparePieces().filter(it => !pieces.includes(it)),
            cells = [...pieces, ...later].map((piece): PieceCell => ({
                piece,
                neededRank: later.includes(piece) ? godGearRank(piece.TypeID) : 0,
                tap: () => ui.openFor(WND.godMercenaryEquipmentTip, piece, this.cardUid),
            }));
        ui.SetListData(skin.list, cells);
        ui.ShowCtrl(skin.null, !cells.length);
        ui.SetEnable(skin.wear_all, this.upgrades.length > 0);
    }
}

/** Takes spare pieces apart into the iron that enhances others. */
export class WndGMEquipDismantle extends WndGearBase<GodPieceDismantleSkin> {
    static get Ins(): WndGMEquipDismantle {
        return Ins(WndGMEquipDismantle);
    }
    static wnd = { id: WND.godMercenaryEquipmentDismantle, skin: 'GodPieceDismantleSkin', need_black: true };

    protected override readonly events = [EVT_GM_EQUIP, EVT_ITEMS];
    private chosen: VQItemInfo[] = [];

    OpenFor(): void {
        this.chosen = [];
        UIMgr.Ins.OpenWindow(WND.godMercenaryEquipmentDismantle);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GodPieceTbl, gearCellLayout());
        this.AddEvt('all', () => this.choose(this.chosen.length < sparePieces().length ? sparePieces() : []));
        this.AddEvt('fen_jie', () => {
            const named = () => [...new Set(ofUse(this.chosen).map(it => s_item_type.Ins.QueryName(it.TypeID)))].join('、');
            splitOrAsk(!!named(), named, () => {
                const uids = this.chosen.map(it => it.ID);
                while (uids.length) MsgVX.AskGMEquipDismantle(uids.splice(0, DISMANTLED_AT_ONCE)).send();
            });
        });
    }

    private choose(pieces: VQItemInfo[]): void {
        this.chosen = pieces;
        this.OnUpdateUI();
    }

    protected draw(skin: GodPieceDismantleSkin): void {
        const spare = sparePieces().reverse(),
            chosen = (this.chosen = this.chosen.filter(it => spare.includes(it))),
            iron = chosen.reduce((sum, it) => sum + godPieceRefund(it.TypeID, levelOf(it)), 0),
            cells = spare.map((piece): PieceCell => {
                const isChosen = chosen.includes(piece);
                return { piece, isChosen, tap: () => this.choose(isChosen ? chosen.filter(it => it !== piece) : [...chosen, piece]) };
            });
        ui.SetListData(skin.list, cells);
        ui.ShowCtrl(skin.null, !cells.length);
        ui.SetStr(skin.hint, TEXT.godEquipmentSplitGain, chosen.length, iron);
        ui.toggleAbleShow(skin.fen_jie, chosen.length > 0, TEXT.chooseEquipmentToSplitFirst);
    }
}
