import type { DisplayObject, Event, RadioButton } from '#engine';
import { Observer } from '#core';
import {
    EVT_FORMATION_SAVED,
    EVT_PK_FORMATION,
    GM_POS_SORT,
    GMPkFormationMgr,
    Lineup,
    ui,
    WND,
    WndFormationEditor,
    type CardInfo,
} from '#game';
import { GIVEN_BUFFS, WndPetBattlePosBase } from '#late';
import type { FormationBoardSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { gods: 1, pets: 2 };

/** What the skin of such a window holds; `bth_zs` is one of two tabs with the values 1 and 2. */
export interface SingleFormationParts {
    gm_component: FormationBoardSkin & DisplayObject;
    pet_component?: DisplayObject;
    bth_zs?: RadioButton;
    /** The button that saves. Windows whose host saves don't have it. */
    bt_btl?: DisplayObject;
}

/** Base of the windows that edit one formation of `GMPkFormationMgr`, with a tab for its pets. The subclass sets `formType`. */
export class WndSingleBattlePosBase<S extends SingleFormationParts> extends WndFormationEditor<S> {
    tab = TAB.gods;
    /** The formation's pets are shared with the other teams of its troop. */
    protected readonly isInTroop: boolean = false;

    override get ComponentClses() {
        return [WndPetBattlePosBase];
    }

    private get pets(): WndPetBattlePosBase {
        return this.getComponent(WndPetBattlePosBase)!;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bth_zs', this.onTab);
    }

    override OnInit(): void {
        this.pets.SetCfg(this.formType, this.isInTroop);
        super.OnInit();
        this.listen(Observer, EVT_FORMATION_SAVED, this.OnPosUpd);
        this.listen(Observer, EVT_PK_FORMATION, this.onGMPKPosUpdate);
        GMPkFormationMgr.Ins.checkGloryData(this.formType);
        if (!this.isInTroop) this.beginWithGods();
    }

    /** Begins with the gods' tab. A change from one team of a troop to the next keeps the tab. */
    beginWithGods(): void {
        this.tab = TAB.gods;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.ShowCtrl(this.curSkin?.gm_component, this.tab === TAB.gods);
        ui.ShowCtrl(this.curSkin?.pet_component, this.tab === TAB.pets);
        ui.SetSelectionVal(this.curSkin?.bth_zs, this.tab);
        ui.toggleAbleShow(this.curSkin?.bt_btl, this.lineup.placed.length > 0, TEXT.placeGodFirst);
        if (this.tab === TAB.pets) this.pets.OnUpdateUI();
        else this.updateGM();
    }

    getPosArr(): readonly number[] {
        return GM_POS_SORT;
    }

    protected readLineup(): Lineup {
        return new Lineup(
            this.getPosArr(),
            () => this.getMaxLockBattleNum(),
            pos => this.FormInfo?.GetCardByBattlePos(pos),
        );
    }

    protected priorityOf(card: CardInfo): number {
        return this.FormInfo?.getBtlState(card) ?? 0;
    }

    onBtnPosSkill(): void {
        ui.openFor(WND.positionBuffs, GIVEN_BUFFS, this.buffs, this.formType);
    }

    onSave(): void {
        const { lineup, FormInfo: stored } = this;
        if (!lineup.placed.length) return void ui.refuse(TEXT.placeGodFirst);
        if (!stored) return;
        // Where only pets have changed, their own toast is enough.
        this.isSaving = this.sendPlaces(stored) || this.pets.isSaved;
        this.pets.Save();
        if (!this.isSaving) this.awaitAnswers();
        this.tellSaved();
    }

    private onTab(): void {
        this.tab = ui.GetSelectionVal(this.curSkin?.bth_zs);
        this.OnUpdateUI();
    }

    protected OnPosUpd(e: Event): void {
        if (e.data) this.OnUpdateUI();
    }

    protected onGMPKPosUpdate(): void {
        this.tellSaved();
        if (this.followRecord()) this.OnUpdateUI();
        else this.updateBuff();
    }
}
