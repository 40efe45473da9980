import type { DisplayObject } from '#engine';
import { Observer } from '#core';
import {
    EVT_SKIN_SKILLS,
    Flag,
    FLAG,
    FORM_TYPE,
    GMPkFormationMgr,
    ReconnetMgr,
    setSelfSkinSkill,
    SkinSkillMgr,
    ui,
    WND,
    WndComponentBase,
    type GloryFormation,
} from '#game';
import { TEXT } from '#texts';

type Tab = DisplayObject & { flag?: DisplayObject };

/** What the base looks for in a skin, beside `show_skill_1` to 4 and `lb_skillname1` to 4. */
interface FormationParts {
    skill_g?: DisplayObject;
    tz_flag?: DisplayObject;
    /** The tabs of the pets and of the god mercenaries. */
    bth_cw?: Tab;
    bth_zs?: Tab;
}

/** Base of the windows in which a formation is arranged: its skin skills and its red dots. */
export class WndSkinSkillUnitsAdj<S> extends WndComponentBase<S> {
    formType: number = FORM_TYPE.main;
    /** A save is answered once for each of its requests, and gets one toast. */
    protected isSaving = false;
    /** The last save awaits answers. */
    private isAsked = false;

    get FormType(): number {
        return this.formType;
    }

    get FormInfo(): GloryFormation | null {
        return GMPkFormationMgr.Ins.getGloryData(this.formType);
    }

    /** Whether the red dots of the two tabs may show. */
    get canShowFlag(): boolean {
        return true;
    }

    private get formationParts(): FormationParts {
        return (this.curSkin ?? {}) as FormationParts;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.formationParts.skill_g, this.openSkinSkill);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SKIN_SKILLS, this.updateSkinSkill);
        this.listenFlag(FLAG.skinSkill, this.onSkinSkillFlag);
        this.listenFlag(FLAG.petForm, this.onPetFormFlag);
        this.listenFlag(FLAG.gmBattle, this.onGMFormFlag);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updateSkinSkill();
        this.onSkinSkillFlag();
        this.onPetFormFlag();
        this.onGMFormFlag();
        const skills = SkinSkillMgr.Ins,
            { formType } = this;
        if (!skills.getSkinSkillInfo(formType)) this.askOnce(() => skills.reqSkinSkillInfo(formType), formType);
    }

    /** What a save sends depends on the formation that the server has, so it waits for the answers to the last one. */
    protected save(send: () => void): void {
        if (this.isAsked) return void ui.refuse(TEXT.formationsLoading);
        send();
        if (this.isSaving) this.awaitAnswers();
    }

    /** No other save goes out before the last one is answered. */
    protected awaitAnswers(): void {
        this.isAsked = true;
        ReconnetMgr.Ins.whenAnswered(() => (this.isAsked = false));
    }

    updateSkinSkill(): void {
        setSelfSkinSkill(this.formType, this.curSkin, this.getSkillCtrlPrefix());
    }

    getSkillCtrlPrefix(): string | undefined {
        return undefined;
    }

    openSkinSkill(): void {
        ui.openFor(WND.skinSkills, this.formType);
    }

    onSkinSkillFlag(): void {
        ui.ShowCtrl(this.formationParts.tz_flag, !!Flag.Get(FLAG.skinSkill, 0, this.formType));
    }

    onPetFormFlag(): void {
        ui.ShowCtrl(this.formationParts.bth_cw?.flag, this.canShowFlag && !!Flag.Get(FLAG.petForm, this.formType));
    }

    onGMFormFlag(): void {
        ui.ShowCtrl(this.formationParts.bth_zs?.flag, this.canShowFlag && !!Flag.Get(FLAG.gmBattle, this.formType));
    }
}
