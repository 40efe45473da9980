import {
    ATTR,
    BtlPosMgr,
    CARD_KIND,
    FIRST_SUPER_ELEMENT,
    GM_POS_SORT,
    GodMerMgr,
    Lineup,
    lineupLayout,
    lineupOrder,
    MainCommon,
    MsgVX,
    ownName,
    partN,
    POS_KIND,
    POS_STATE,
    PosIconTbl,
    positionOpenLevel,
    s_card,
    showPlace,
    UIFlyWndMgr,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    WndSkinSkillUnitsAdj,
    type CardInfo,
    type GloryFormation,
    type GMBuffObj,
    type LineupEditor,
} from '#game';
import type { FormationBoardSkin } from '#types';
import { TEXT } from '#texts';

/** The elements by which the list is filtered: 0 shows all. */
export const GOD_FILTERS: readonly number[] = [0, 1, 2, 3, FIRST_SUPER_ELEMENT];

/**
 * Base of the windows that place god mercenaries: the ground with its places, and the list with its filter.
 * The skin holds a `FormationBoardSkin` as `gm_component`, and the button `bt_btl`, which saves, unless its host does.
 */
export abstract class WndFormationEditor<S extends { gm_component: FormationBoardSkin; bt_btl?: unknown }>
    extends WndSkinSkillUnitsAdj<S>
    implements LineupEditor
{
    readonly cType: number = CARD_KIND.godMercenary;
    /** The element that is listed, one of `GOD_FILTERS`. */
    ele = 0;
    lineup = new Lineup();
    /** The cards of the list. */
    protected cards: CardInfo[] = [];

    /** The formation as the server has it. */
    protected abstract readLineup(): Lineup;
    /** Cards of a higher priority come first in the list. */
    protected abstract priorityOf(card: CardInfo): number;
    abstract onSave(): void;
    abstract onBtnPosSkill(): void;

    protected get board(): FormationBoardSkin | undefined {
        return this.curSkin?.gm_component;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const board = this.board!;
        ui.InitList(board.list1, [], PosIconTbl, lineupLayout());
        this.AddClickCTEvt('bt_btl', () => this.save(() => this.onSave()));
        this.AddEvtObj(board.bt_pos_skill, this.onBtnPosSkill);
        for (const ele of GOD_FILTERS) this.AddEvtObj(partN(board, 'bt_pos_skill', ele), () => this.onChangePetTbl(ele));
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.openPositions, ATTR.level]) this.listen(VQAttrObserver, id, this.updPosShow);
        this.isSaving = false;
        this.initShow();
        MainCommon.ShowHeroModel(this.board?.heroModel, false, false);
        ui.SetText(this.board?.mer_name, ownName());
    }

    /** Drops what was edited. */
    initShow(): void {
        this.ele = 0;
        this.lineup = this.readLineup();
    }

    /** Empties the places that change, then fills them. False when nothing changes. */
    protected sendPlaces(stored: GloryFormation | null): boolean {
        const { positions, cards } = this.lineup,
            uidAt = (pos: number) => cards[pos]?.ID ?? 0,
            oldAt = (pos: number) => stored?.GetCardByPos(pos) ?? 0,
            changed = positions.filter(pos => uidAt(pos) !== oldAt(pos));
        this.lineup.isSent = true;
        for (const pos of changed) if (oldAt(pos)) MsgVX.SetGmPvpFormation(this.formType, pos, 0).send();
        for (const pos of changed) if (uidAt(pos)) MsgVX.SetGmPvpFormation(this.formType, pos, uidAt(pos)).send();
        return changed.length > 0;
    }

    /** Called on each record. Returns whether other cards stand there now. */
    protected followRecord(): boolean {
        const { lineup } = this;
        this.lineup = lineup.follow(this.readLineup());
        return this.lineup !== lineup;
    }

    /** Whether the server has what is edited. */
    protected get isSaved(): boolean {
        return this.lineup.isLike(this.readLineup());
    }

    /** Called on each answer. */
    protected tellSaved(): void {
        if (!this.isSaving || !this.isSaved) return;
        this.isSaving = false;
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.formationSaved);
    }

    SetSelectedCard(card: CardInfo): void {
        this.lineup.toggle(card);
        this.OnUpdateUI();
    }

    onChangePetTbl(ele: number): void {
        if (ele === this.ele) return;
        this.ele = ele;
        this.addList();
    }

    /** How many god mercenaries the player may place in a formation. */
    getMaxLockBattleNum(): number {
        return BtlPosMgr.Ins.getOpenedCount(POS_KIND.godMercenary);
    }

    getListData(ele: number): CardInfo[] {
        return VQUserCardInfoMgr.Ins.getListData(true, ele).flatMap(([typeId]) => VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId) ?? []);
    }

    protected listOrder(): (a: CardInfo, b: CardInfo) => number {
        return lineupOrder(card => this.priorityOf(card));
    }

    updateGM(): void {
        this.addList();
        this.updPosShow();
    }

    addList(): void {
        const board = this.board;
        this.cards = this.getListData(this.ele).sort(this.listOrder());
        ui.SetListData(
            board?.list1,
            this.cards.map(cardInfo => ({ cardInfo, wndIns: this })),
            this.ele,
        );
        ui.SetSelected(partN(board, 'bt_pos_skill', this.ele), true);
        ui.ShowCtrl(board?.null_g, !this.cards.length);
        ui.SetStr(board?.null_g.labelDisplay, TEXT.noSuitableCards, s_card.Ins.GetTypeDesc(this.cType));
    }

    protected isLocked(pos: number): boolean {
        return BtlPosMgr.Ins.getBtlPosState(pos) === POS_STATE.locked;
    }

    updPosShow(): void {
        const { board, lineup } = this;
        if (!board) return;
        const nextToOpen = BtlPosMgr.Ins.getNextPos(POS_KIND.godMercenary),
            usable = lineup.positions.filter(pos => !this.isLocked(pos)).length;
        for (const pos of GM_POS_SORT) {
            const place = partN(board, 'g', pos)!,
                opensAt = pos === nextToOpen ? positionOpenLevel(pos) : 0;
            ui.ShowCtrl(place, lineup.positions.includes(pos));
            showPlace(place, lineup.cards[pos], { chosen: pos === lineup.nextFree, locked: this.isLocked(pos), opensAt });
        }
        MainCommon.SetGMBuff(board, usable, 'bg', POS_KIND.godMercenary, lineup.positions, lineup.cards);
        ui.SetText(board.battlePower, MainCommon.MoneyFormate(lineup.power));
        ui.SetText(board.count, `${lineup.placed.length}/${Math.min(usable, lineup.limit())}`);
        this.updateBuff();
    }

    /** The position buffs that the window tells about: those of the saved formation. */
    protected get buffs(): GMBuffObj | undefined {
        return GodMerMgr.Ins.getBuffObj(this.formType);
    }

    /** The button to the position buffs is lit while there is one. */
    updateBuff(): void {
        MainCommon.setGMPosBuffBtn(this.board?.bt_pos_skill, this.buffs ?? {});
    }
}
