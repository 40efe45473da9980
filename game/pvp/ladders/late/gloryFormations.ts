import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CARD_KIND,
    DEPTH,
    EVT_PK_FORMATION,
    FIRST_SUPER_ELEMENT,
    FORM_TYPE,
    FORMATION_COOP_GLORY_NUM,
    GLORY_TEAM_POS_SORT,
    GloryBuffMgr,
    GM_POS_SORT,
    GMPkFormationMgr,
    IconInfoMgr,
    Lineup,
    MainCommon,
    MAX_GM_BATTLE_POS,
    MsgVX,
    ownAttr,
    ownName,
    partN,
    ReconnetMgr,
    s_card,
    s_skill,
    showPlace,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndBase,
    WndFormationEditor,
    type CardInfo,
} from '#game';
import { s_gm_formation_limit, s_sj_pk_buff, s_sj_pk_buff_item } from '#late';
import type { GloryBuffRowSkin, GloryBuffsSkin, GloryCardRowSkin, GloryFormationListSkin, GloryFormationSkin } from '#types';
import { TEXT } from '#texts';

const POSITIONS = GLORY_TEAM_POS_SORT.slice(0, FORMATION_COOP_GLORY_NUM);
/** What god mercenaries are good for: attack, defence, healing. */
const CLASSES = [1, 2, 3];

const classOf = (card: CardInfo | null | undefined) => (card ? s_card.Ins.getPositionById(card.TypeID) : 0);

/** The team of the first glory ladder: four god mercenaries, listed by class. Nothing is sent before it is saved. */
export class WndGloryPosNew extends WndFormationEditor<GloryFormationSkin> {
    static get Ins(): WndGloryPosNew {
        return Ins(WndGloryPosNew);
    }
    static wnd = { id: WND.gloryFormation, skin: 'GloryFormationSkin', zVal: DEPTH.formation, need_black: true };

    override formType: number = FORM_TYPE.glory;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { board } = this;
        for (const n of CLASSES) ui.SetBtnImg(partN(board, 'bt_pos_skill', n), MainCommon.GetGMGloryEleImg(n));
        ui.ShowCtrl(partN(board, 'bt_pos_skill', FIRST_SUPER_ELEMENT), false);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PK_FORMATION, () => {
            this.followRecord();
            this.tellSaved();
            this.OnUpdateUI();
        });
        GMPkFormationMgr.Ins.checkGloryData(this.formType);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.toggleAbleShow(this.curSkin?.bt_btl, this.lineup.placed.length > 0, TEXT.placeGodFirst);
        this.updateGM();
    }

    protected readLineup(): Lineup {
        return new Lineup(POSITIONS, undefined, pos => this.FormInfo?.GetCardByBattlePos(pos));
    }

    override getListData(wanted: number): CardInfo[] {
        return VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary).filter(card => !wanted || classOf(card) === wanted);
    }

    protected priorityOf(): number {
        return 0;
    }

    protected override listOrder(): (a: CardInfo, b: CardInfo) => number {
        return (a, b) => s_gm_formation_limit.sortBattleFirst(a.TypeID, b.TypeID);
    }

    override updPosShow(): void {
        const { board, lineup } = this;
        if (!board) return;
        for (const pos of GM_POS_SORT) {
            const place = partN(board, 'g', pos)!;
            ui.ShowCtrl(place, POSITIONS.includes(pos));
            showPlace(place, lineup.cards[pos], { chosen: pos === lineup.nextFree });
            ui.SetImg(place.element_user, MainCommon.GetGMGloryEleImg(classOf(lineup.cards[pos])));
        }
        for (let n = 1; n <= MAX_GM_BATTLE_POS; n++) {
            const badge = partN(board, 'bg', n),
                kind = classOf(lineup.cards[POSITIONS[n - 1]]);
            ui.showInLayout(badge, n <= POSITIONS.length);
            ui.ShowCtrl(badge?.bg, !!kind);
            ui.SetImg(badge?.bg, MainCommon.GetGMGloryEleImg(kind));
            ui.ShowCtrl(badge?.nul, !kind);
        }
        ui.SetText(board.battlePower, MainCommon.MoneyFormate(lineup.power));
        ui.SetText(board.count, `${lineup.placed.length}/${POSITIONS.length}`);
        this.updateBuff();
    }

    override updateBuff(): void {
        ui.SetImg(this.board?.bt_pos_skill.icon, GloryBuffMgr.Ins.curBuffState > 0 ? 'vxbg1350_png' : 'vxbg1350_1_png');
    }

    onBtnPosSkill(): void {
        ui.openFor(WND.gloryBuffs);
    }

    /** Empties all positions, then fills them. */
    onSave(): void {
        const { lineup, FormInfo: stored, formType } = this;
        if (!lineup.placed.length) return void ui.refuse(TEXT.placeGodFirst);
        if (!stored) return;
        const filled = POSITIONS.filter(pos => stored.GetCardByPos(pos));
        for (const pos of filled) MsgVX.SetGmPvpFormation(formType, pos, 0).send();
        for (const pos of POSITIONS) {
            const card = lineup.cards[pos];
            if (card) MsgVX.SetGmPvpFormation(formType, pos, card.ID).send();
        }
        this.isSaving = lineup.isSent = true;
    }
}

/** The team of any glory ladder as two lists: who may fight, and who does. Each tap is sent at once. */
export class WndGloryPos extends WndBase<GloryFormationListSkin> {
    static get Ins(): WndGloryPos {
        return Ins(WndGloryPos);
    }
    static wnd = { id: WND.gloryFormationList, skin: 'GloryFormationListSkin', need_black: true, zVal: DEPTH.formation };

    private ftype: number = FORM_TYPE.glory;
    /** The last tap's change awaits its answer. */
    private isChanging = false;

    get FType(): number {
        return this.ftype;
    }

    OpenFor(formType: number): void {
        this.ftype = formType;
        UIMgr.Ins.OpenWindow(WND.gloryFormationList);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('ok', this.SimpleClose);
        ui.InitList(this.curSkin?.list1, [], ItemTbl1);
        ui.InitList(this.curSkin?.list2, [], ItemTbl2);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PK_FORMATION, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, () => ui.RefreshList(this.curSkin?.list2));
        GMPkFormationMgr.Ins.checkGloryData(this.ftype);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            formations = GMPkFormationMgr.Ins;
        ui.SetStr(skin?.rank_type, TEXT.gloryFirst + this.ftype - 1);
        ui.SetText(skin?.battlePower, MainCommon.MoneyFormate(formations.GetBp(this.ftype)));
        ui.SetListData(skin?.list1, [...s_gm_formation_limit.Ins.GetCardArr(this.ftype)]);
        ui.SetListData(skin?.list2, formations.GetCardArr(this.ftype, true));
    }

    /** Places a card on the first free position, or takes it off; one must stay. */
    toggle(uid: number): void {
        const formations = GMPkFormationMgr.Ins,
            stored = formations.getGloryData(this.ftype),
            standing = formations.GetCardPos(this.ftype, uid);
        // The next free position is known once the last card has its own.
        if (!stored || this.isChanging) return;
        if (standing && formations.GetCardArr(this.ftype).length <= 1) return void ui.refuse(TEXT.placeGodFirst);
        const pos = standing || formations.GetWaitPos(this.ftype);
        if (!pos) return void ui.refuse(TEXT.gloryFormationFull);
        if (!MsgVX.SetGmPvpFormation(this.ftype, pos, standing ? 0 : uid).send()) return;
        this.isChanging = true;
        ReconnetMgr.Ins.whenAnswered(() => (this.isChanging = false));
    }
}

/** A god mercenary that may fight, by card type. */
class ItemTbl1 extends BaseItemRenderer<GloryCardRowSkin, number> {
    static skin = 'GloryCardRowSkin';

    override OnCreateTbl(): void {
        this.touchChildren = false;
        ui.AddClickCTEvt(this, () => {
            const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.data);
            if (card) WndGloryPos.Ins.toggle(card.ID);
        });
    }

    override OnDataChg(): void {
        const { parts, data: type } = this,
            card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(type);
        ui.SetTextByQua(parts.name_, s_card.Ins.QueryName(type), s_card.Ins.QueryQua(type));
        ui.SetText(parts.lev, card ? ui.text(TEXT.rankLevel, card.rank) : '');
        ui.ShowCtrl(parts.lock, !card);
        ui.ShowCtrl(parts.battle, !!card && GMPkFormationMgr.Ins.GetCardPos(WndGloryPos.Ins.FType, card.ID) > 0);
        ui.SetImg(parts.icon, IconInfoMgr.Ins.QueryCard(type));
    }
}

/** A card that fights, by uid; the hero always does. */
class ItemTbl2 extends BaseItemRenderer<GloryCardRowSkin, number> {
    static skin = 'GloryCardRowSkin';

    private get isHero(): boolean {
        return VQCardInfoMgr.Ins.GetHeroInfo()?.ID === this.data;
    }

    override OnCreateTbl(): void {
        this.touchChildren = false;
        ui.AddClickCTEvt(this, () => this.isHero || WndGloryPos.Ins.toggle(this.data));
    }

    override OnDataChg(): void {
        const { parts, isHero } = this,
            card = VQCardInfoMgr.Ins.GetCardInfoById(this.data),
            type = card?.TypeID ?? 0;
        ui.SetTextByQua(parts.name_, isHero ? ownName() : s_card.Ins.QueryName(type), s_card.Ins.QueryQua(type));
        ui.SetStr(parts.lev, TEXT.rankLevel, isHero ? ownAttr(ATTR.level) : card?.rank);
        ui.ShowCtrl(parts.lock, !card);
        ui.ShowCtrl(parts.battle, !!card);
        if (isHero) MainCommon.SetRoleIcon(parts.icon, ownAttr(ATTR.look), ownAttr(ATTR.id));
        else ui.SetImg(parts.icon, IconInfoMgr.Ins.QueryCard(type));
    }
}

/** The team's buffs: which classes it takes, and what they give. */
export class WndGloryPosBuff extends WndBase<GloryBuffsSkin> {
    static get Ins(): WndGloryPosBuff {
        return Ins(WndGloryPosBuff);
    }
    static wnd = { id: WND.gloryBuffs, skin: 'GloryBuffsSkin', zVal: DEPTH.formationPopUp, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GloryPosBuffTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PK_FORMATION, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const rows = s_sj_pk_buff.Ins.queryAll().map(row => new s_sj_pk_buff_item(row));
        ui.SetListData(this.curSkin?.list, rows);
    }
}

const ACTIVE_COLOR = 0xffd43f,
    IDLE_COLOR = 0x969696;

class GloryPosBuffTbl extends BaseItemRenderer<GloryBuffRowSkin, s_sj_pk_buff_item> {
    static skin = 'GloryBuffRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this,
            counts = [data.soldier_num, data.tank_num, data.treatment_num],
            isActive = counts[GloryBuffMgr.Ins.curBuffState - 1] === 2;
        for (const n of CLASSES) {
            const effect = ui.getCtrl(parts, `zhiye${n}_effect`);
            ui.SetText(ui.getCtrl(parts, `zhiye${n}_num`), counts[n - 1]);
            ui.ShowCtrl(ui.getCtrl(parts, `zhiye${n}_lock`), !isActive);
            if (isActive) UIEffect.AddEffectFront(effect, 'ui_sxdl');
            else UIEffect.DelSeqAni(effect);
        }
        ui.SetTextFlow(parts.skill_effect, s_skill.Ins.Query(data.skill_id)?.desc ?? '');
        ui.SetTxtColor(parts.skill_effect, isActive ? ACTIVE_COLOR : IDLE_COLOR);
    }
}
