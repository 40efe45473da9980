import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EVT_EXPEDITION_BUFF,
    EVT_EXPEDITION_CARDS,
    EVT_EXPEDITION_SQUAD,
    EVT_FORMATION_SAVED,
    EVT_PK_FORMATION,
    EXPEDITION_NUM,
    EXPEDITION_POS_SORT,
    FORM_TYPE,
    GMPkFormationMgr,
    GodMerMgr,
    Lineup,
    lineupLayout,
    MainCommon,
    ownName,
    partN,
    s_skill,
    ui,
    WND,
    WndConfirm,
    WndFormationEditor,
    YES_NO,
    type CardInfo,
    type GMBuffObj,
} from '#game';
import {
    EXPEDITION_GM_NUM,
    EXPEDITION_STEP,
    GIVEN_BUFFS,
    HealthPosIconTbl,
    MsgVX3,
    VQExpeditionMgr,
    WndPetBattlePosBase4Expedition,
} from '#late';
import type { ExpeditionSquadSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { gods: 1, pets: 2 };
const BUFFS = 3;

/** Prepares a run in three steps: the gods who come along, their places, and a buff. */
export class WndExpeditionSelCard extends WndFormationEditor<ExpeditionSquadSkin> {
    static get Ins(): WndExpeditionSelCard {
        return Ins(WndExpeditionSelCard);
    }
    static wnd = { id: WND.expeditionSquad, skin: 'ExpeditionSquadSkin', zVal: DEPTH.formation, need_black: true };

    override formType: number = FORM_TYPE.expedition;
    private curStatus: number = EXPEDITION_STEP.squad;
    private tab = TAB.gods;
    /** The gods who come along, while they are picked. */
    private picked: CardInfo[] = [];

    override get ComponentClses() {
        return [WndPetBattlePosBase4Expedition];
    }
    private get pets(): WndPetBattlePosBase4Expedition {
        return this.getComponent(WndPetBattlePosBase4Expedition)!;
    }
    get CurStatus(): number {
        return this.curStatus;
    }
    get isPicking(): boolean {
        return this.curStatus === EXPEDITION_STEP.squad;
    }

    /** Later steps take no other gods or pets. */
    override get canShowFlag(): boolean {
        return this.isPicking;
    }

    openFor(step: number = EXPEDITION_STEP.squad): void {
        this.curStatus = step;
        UIMgr.Ins.OpenWindow(WND.expeditionSquad);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.board?.list1, [], HealthPosIconTbl, lineupLayout());
        this.AddRbtEvt('bth_zs', () => {
            this.tab = ui.GetSelectionVal(this.curSkin?.bth_zs);
            this.OnUpdateUI();
        });
        this.AddEvt('one_key', this.onOneKey);
        for (let n = 1; n <= BUFFS; n++)
            this.AddEvtObj(partN(this.curSkin, 'bt_btl', n), () => MsgVX3.CreateSelectExpeditionBuff(n).send());
    }

    override OnInit(): void {
        this.pets.SetCfg(this.formType, false);
        this.tab = TAB.gods;
        this.picked = VQExpeditionMgr.Ins.getListData(EXPEDITION_STEP.formation);
        super.OnInit();
        this.listen(Observer, EVT_PK_FORMATION, this.OnUpdateUI);
        this.listen(Observer, EVT_EXPEDITION_CARDS, this.onCards);
        this.listen(Observer, EVT_EXPEDITION_SQUAD, e => e.data && this.goTo(EXPEDITION_STEP.formation));
        this.listen(Observer, EVT_FORMATION_SAVED, this.onSaved);
        this.listen(Observer, EVT_EXPEDITION_BUFF, e => e.data && this.begin());
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.picked = [];
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, curStatus: step } = this,
            { isPicking } = this,
            isBuff = step >= EXPEDITION_STEP.buff;
        if (!skin) return;
        this.pets.isPicking = isPicking;
        ui.ShowCtrl(skin.gm_component, this.tab === TAB.gods && !isBuff);
        ui.ShowCtrl(skin.pet_component, this.tab === TAB.pets && !isBuff);
        for (const part of [skin.bth_zs, skin.bth_cw, skin.skill_g, skin.bt_btl]) ui.ShowCtrl(part, !isBuff);
        ui.ShowCtrl(skin.buff_choose_g, isBuff);
        ui.ShowCtrl(skin.one_key, isPicking);
        ui.SetSelectionVal(skin.bth_zs, this.tab);
        // With a buff, the fight follows at once.
        const next = VQExpeditionMgr.Ins.IsSetBuff ? TEXT.fightExpedition : TEXT.saveExpeditionTeam;
        ui.SetBtnText(skin.bt_btl, ui.text(isPicking ? TEXT.confirmExpeditionGods : next));
        ui.toggleAbleShow(skin.bt_btl, !isPicking || this.lineup.placed.length === EXPEDITION_GM_NUM, TEXT.chooseEightGods);
        if (isBuff) this.showBuffs();
        else if (this.tab === TAB.pets) this.pets.OnUpdateUI();
        else this.updateGM();
    }

    private onCards(): void {
        if (this.isPicking || VQExpeditionMgr.Ins.GetECInfoDic().size) return this.OnUpdateUI();
        // A new run has begun, at midnight.
        this.picked = [];
        this.goTo(EXPEDITION_STEP.squad);
    }

    private goTo(step: number): void {
        this.curStatus = step;
        this.tab = TAB.gods;
        this.initShow();
        this.OnUpdateUI();
    }

    // The gods

    protected readLineup(): Lineup {
        const run = VQExpeditionMgr.Ins;
        if (this.curStatus === EXPEDITION_STEP.squad) {
            return new Lineup(
                EXPEDITION_POS_SORT,
                () => EXPEDITION_GM_NUM,
                (_pos, i) => this.picked[i],
            );
        }
        const placed = run.needCacheFormation() ? run.CacheBattlePos : run.ActiveBattlePos;
        return new Lineup(
            EXPEDITION_POS_SORT.slice(0, EXPEDITION_NUM),
            () => this.getMaxLockBattleNum(),
            // A god who has fallen, or isn't in this squad, leaves his place.
            pos => (run.isAlive(placed[pos]) ? placed[pos] : null),
        );
    }

    /** Gods who are only picked may stand on any place. */
    protected override isLocked(pos: number): boolean {
        return !this.isPicking && super.isLocked(pos);
    }

    override updPosShow(): void {
        super.updPosShow();
        const { board, isPicking } = this,
            isHeroUp = isPicking || !!VQExpeditionMgr.Ins.MyExpeditionInfo?.curHP;
        if (isPicking) ui.SetText(board?.count, `${this.lineup.placed.length}/${EXPEDITION_GM_NUM}`);
        ui.ShowCtrl(board?.heroModel, isHeroUp);
        ui.SetText(board?.mer_name, isHeroUp ? ownName() : '');
    }

    protected override get buffs(): GMBuffObj {
        return GodMerMgr.Ins.getBuffObjByCardInfo(this.lineup.placed);
    }

    protected priorityOf(card: CardInfo): number {
        return this.curStatus === EXPEDITION_STEP.squad ? Number(this.picked.includes(card)) : Number(VQExpeditionMgr.Ins.isAlive(card));
    }

    override getListData(ele: number): CardInfo[] {
        return VQExpeditionMgr.Ins.getListData(this.curStatus, ele);
    }

    override SetSelectedCard(card: CardInfo): void {
        if (this.curStatus === EXPEDITION_STEP.formation && !this.lineup.has(card)) {
            const health = VQExpeditionMgr.Ins.GetECInfo(card.ID);
            if (!health?.curHP) return void ui.refuse(health ? TEXT.expeditionGodFallen : TEXT.godNotOnExpedition);
        }
        super.SetSelectedCard(card);
    }

    private onOneKey(): void {
        if (this.tab === TAB.pets) return this.pets.quickDeploy();
        // The button chooses anew, whatever the player has tapped.
        this.lineup = this.readLineup();
        for (const card of this.getListData(this.ele)) {
            if (!this.lineup.nextFree) break;
            if (!this.lineup.has(card)) this.lineup.toggle(card);
        }
        this.OnUpdateUI();
    }

    onBtnPosSkill(): void {
        ui.openFor(WND.positionBuffs, GIVEN_BUFFS, this.buffs, this.formType);
    }

    onSave(): void {
        const { lineup } = this,
            run = VQExpeditionMgr.Ins;
        if (this.curStatus === EXPEDITION_STEP.squad) {
            this.pets.Save();
            MsgVX3.CreateExpeditionSelectCard(lineup.placed.map(card => card.ID)).send();
            this.awaitAnswers();
        } else if (lineup.nextFree && run.HasCanUpGM(lineup.cards)) {
            WndConfirm.Ins.openFor(ui.text(TEXT.askLeaveWithFreePlaces), YES_NO, null, () => this.saveFormation());
        } else this.saveFormation();
    }

    private saveFormation(): void {
        this.isSaving = this.sendPlaces(GMPkFormationMgr.Ins.getGloryData(this.formType));
        if (!this.isSaving) this.ProcessNext();
    }

    /** The server answers each place by itself. */
    private onSaved(): void {
        const stored = VQExpeditionMgr.Ins.ActiveBattlePos,
            { positions, cards } = this.lineup;
        if (!this.isSaving || positions.some(pos => stored[pos]?.ID !== cards[pos]?.ID)) return;
        this.isSaving = false;
        this.ProcessNext();
    }

    /** The formation stands: the buff comes next, or the fight. */
    private ProcessNext(): void {
        const run = VQExpeditionMgr.Ins;
        if (run.CheckNeedSetForm()) {
            ui.refuse(TEXT.expeditionTeamUnable);
            this.goTo(EXPEDITION_STEP.formation);
        } else if (run.IsSetBuff) this.begin();
        else this.goTo(EXPEDITION_STEP.buff);
    }

    private begin(): void {
        VQExpeditionMgr.Ins.ReqFight();
        this.SimpleClose();
    }

    // The buff

    private showBuffs(): void {
        const { curSkin: skin } = this,
            info = VQExpeditionMgr.Ins.GetUserInfo();
        for (let n = 1; n <= BUFFS; n++) {
            const id = info?.[`nBuff${n as 1 | 2 | 3}`] ?? 0,
                skill = s_skill.Ins.Query(id);
            ui.SetImg(partN(skin, 'buff_icon', n), MainCommon.getSkillRes(id));
            ui.SetText(partN(skin, 'skill_name', n), skill?.name ?? '');
            ui.SetText(partN(skin, 'skill_explain', n), ui.getPlainText(skill?.desc ?? ''));
        }
    }
}
