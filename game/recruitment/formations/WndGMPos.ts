import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ATTR,
    BtlPosActFlag,
    BtlPosActMgr,
    BtlPosMgr,
    CfgOpFunc,
    COOP_PLACE_DOT,
    COOP_SLOT_OFF,
    DEPTH,
    EVT_FORMATION,
    EVT_POS_BUFF,
    FLAG,
    Flag,
    FORM_TYPE,
    FORMATION_TAB,
    GetBattleStatePri,
    GM_POS_SORT,
    GM_TEAM_POS_SORT,
    GMUpFlag,
    GOD_MER_TEAM_POS_DIC_OPEN_LEV,
    JUMP,
    Lineup,
    MainCommon,
    MsgML,
    MsgVX2,
    NumToChNum,
    partN,
    POS_KIND,
    POSITION_DOT,
    s_card,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndFormationEditor,
    type CardInfo,
} from '#game';
import type { FormationSkin } from '#types';
import { TEXT } from '#texts';

export const MIN_TEAM_CARDS = 2;

/** The main formation, and the team that joins the player in co-op modes. */
export class WndGMPos extends WndFormationEditor<FormationSkin> {
    static get Ins(): WndGMPos {
        return Ins(WndGMPos);
    }
    static wnd = { id: WND.formation, skin: 'FormationSkin', zVal: DEPTH.formation, need_black: true };

    subType: number = FORMATION_TAB.main;
    /** What the player has left under the other tab: one save is for both. */
    private other: Lineup | null = null;

    private get isTeam(): boolean {
        return this.subType === FORMATION_TAB.team;
    }

    openFor(subType: number = FORMATION_TAB.main): void {
        if (!this.checkTab(subType)) return;
        this.subType = subType;
        UIMgr.Ins.OpenWindow(WND.formation);
    }

    private checkTab(subType: number): boolean {
        return subType !== FORMATION_TAB.team || MainCommon.requireLevel(GOD_MER_TEAM_POS_DIC_OPEN_LEV);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bth_gr', this.onTab);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.godPlacesRulesTitle, TEXT.godPlacesRules));
        this.AddEvt('sj1', () => {
            BtlPosActFlag.Ins.OnClick = POSITION_DOT.godMercenary;
            CfgOpFunc(JUMP.positionOffer);
        });
        for (const n of [1, 2, 3])
            this.AddEvtObj(partN(this.curSkin, 'gui_de', n), () => this.cards[n - 1] && this.SetSelectedCard(this.cards[n - 1]));
    }

    override OnInit(): void {
        super.OnInit();
        this.other = null;
        const skin = this.curSkin,
            hasSkillDot = (formType: number) => Flag.Get(FLAG.skinSkill, 0, formType);
        this.listen(Observer, EVT_FORMATION, this.updChangePos);
        this.listen(Observer, EVT_POS_BUFF, this.updateBuff);
        this.listen(VQAttrObserver, ATTR.openPositions, this.updGMBtlPosAct);
        this.bindDot(skin?.sj1.flag, FLAG.btlPosAct, () => BtlPosActFlag.Ins.GodMer_Act_Flag);
        this.bindDot(skin?.bth_gr.flag, [FLAG.gmUp, FLAG.skinSkill], () => GMUpFlag.Ins.GetAllBattleFlag() || hasSkillDot(FORM_TYPE.main));
        this.bindDot(
            skin?.bth_zd.flag,
            [FLAG.gmUp, FLAG.skinSkill],
            () => Flag.Get(FLAG.gmUp, COOP_PLACE_DOT) || hasSkillDot(FORM_TYPE.coop),
        );
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        this.updateGM();
        this.updGMBtlPosAct();
        skin.frame.title = ui.text(TEXT.formationOfKind, s_card.Ins.GetTypeDesc(this.cType));
        ui.SetStr(skin.gm_component.text1, this.isTeam ? TEXT.bringTwoGodsToTeam : TEXT.tapGodsToPlace);
        ui.ShowCtrl(skin.gm_component.buff_g, !this.isTeam);
        ui.SetSelectionVal(skin.bth_gr, this.subType);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.subType = FORMATION_TAB.main;
    }

    override initShow(): void {
        this.formType = this.isTeam ? FORM_TYPE.coop : FORM_TYPE.main;
        super.initShow();
    }

    protected readLineup(isTeam = this.isTeam): Lineup {
        const cards = VQCardInfoMgr.Ins,
            limit = () => this.getMaxLockBattleNum();
        return isTeam
            ? new Lineup(GM_TEAM_POS_SORT, limit, (_, i) => cards.GetCardBySJPos(i + 1))
            : new Lineup(GM_POS_SORT, limit, pos => cards.GetCardByBattlePos(pos));
    }

    protected priorityOf(card: CardInfo): number {
        return this.isTeam ? VQCardInfoMgr.Ins.isInGodMerTeam(card.ID) : GetBattleStatePri(BtlPosMgr.Ins.getBtlState(card));
    }

    onBtnPosSkill(): void {
        ui.openFor(WND.positionBuffs);
    }

    override updateBuff(): void {
        MainCommon.setGMPosBuffBtn(this.board?.bt_pos_skill);
    }

    onSave(): void {
        const { isTeam, lineup } = this,
            stored = this.readLineup(!isTeam),
            other = this.other?.follow(stored),
            isOtherChanged = !!other && !other.isLike(stored);
        if (isOtherChanged) this.saveTab(!isTeam, other);
        if (!isOtherChanged || !lineup.isLike(this.readLineup())) this.saveTab(isTeam, lineup);
    }

    protected override get isSaved(): boolean {
        const { other } = this;
        return super.isSaved && (!other?.isSent || other.isLike(this.readLineup(!this.isTeam)));
    }

    private saveTab(isTeam: boolean, lineup: Lineup): void {
        if (isTeam) this.saveTeam(lineup);
        else this.saveMain(lineup);
    }

    private saveMain(lineup: Lineup): void {
        const { cards } = lineup;
        for (const pos of GM_POS_SORT) {
            const old = VQCardInfoMgr.Ins.GetCardByBattlePos(pos);
            if (old) MsgML.CreatSET_CARDPOS(0, old.ID).send();
        }
        for (const pos of GM_POS_SORT.slice(0, this.getMaxLockBattleNum()))
            if (cards[pos]) MsgML.CreatSET_CARDPOS(pos, cards[pos].ID).send();
        this.isSaving = lineup.isSent = true;
        // An empty formation that stays empty asks for nothing, so no answer comes.
        if (!lineup.placed.length) this.tellSaved();
    }

    private saveTeam(lineup: Lineup): void {
        if (lineup.placed.length < MIN_TEAM_CARDS) return void ui.refuse(TEXT.teamFormationNeedsTwoGods);
        GM_TEAM_POS_SORT.forEach((pos, i) => {
            const slot = i + 1,
                edited = lineup.cards[pos],
                old = VQCardInfoMgr.Ins.GetCardBySJPos(slot);
            if (edited) MsgVX2.AskSetCoopGodMerPos(slot, edited.ID).send();
            else if (old) MsgVX2.AskSetCoopGodMerPos(slot + COOP_SLOT_OFF, old.ID).send();
        });
        this.isSaving = lineup.isSent = true;
    }

    private updChangePos(): void {
        this.followRecord();
        this.tellSaved();
        this.OnUpdateUI();
    }

    private onTab(): void {
        const tab = ui.GetSelectionVal(this.curSkin?.bth_gr);
        if (tab !== this.subType && this.checkTab(tab)) {
            const { lineup, other } = this;
            this.subType = tab;
            this.initShow();
            if (other) this.lineup = other.follow(this.lineup);
            this.other = lineup;
        }
        this.OnUpdateUI();
    }

    /** The offer to open the next position early. */
    private updGMBtlPosAct(): void {
        const skin = this.curSkin,
            shows = !this.isTeam && BtlPosActMgr.Ins.isShow(POS_KIND.godMercenary);
        if (!skin) return;
        ui.ShowCtrl(skin.sj_g, shows);
        UIEffect.DelSeqAni(skin.sj_ani0);
        if (!shows) return;
        ui.SetStr(skin.tip_desc1, TEXT.openPlaceEarly, NumToChNum(BtlPosMgr.Ins.getNextIndex(POS_KIND.godMercenary)));
        UIEffect.AddEffectFront(skin.sj_ani0, 'cw');
    }
}
