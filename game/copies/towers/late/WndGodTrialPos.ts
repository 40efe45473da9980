import { Ins, UIMgr } from '#core';
import { ACT_TYPE, DEPTH, ELEMENT_TOWERS, GOD_FILTERS, partN, s_activity_instance, ui, WND } from '#game';
import { WndSingleBattlePosBase } from '#late';
import type { PetChallengeFormationSkin } from '#types';
import { TEXT } from '#texts';

/** The team that climbs an element tower: only gods of its element. */
export class WndGodTrialPos extends WndSingleBattlePosBase<PetChallengeFormationSkin> {
    static get Ins(): WndGodTrialPos {
        return Ins(WndGodTrialPos);
    }
    static wnd = { id: WND.elementTowerFormation, skin: 'PetChallengeFormationSkin', zVal: DEPTH.formation, need_black: true };

    private actType: number = ACT_TYPE.fireTrial;

    openFor(type: number): void {
        this.actType = type;
        this.formType = ELEMENT_TOWERS[type].formation;
        UIMgr.Ins.OpenWindow(WND.elementTowerFormation);
    }

    override initShow(): void {
        super.initShow();
        this.ele = ELEMENT_TOWERS[this.actType].element;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.curSkin.frame.title = s_activity_instance.Ins.Query(this.actType)!.name;
        for (const ele of GOD_FILTERS) {
            const filter = partN(this.board, 'bt_pos_skill', ele);
            ui.toggleAbleShow(filter, ele === this.ele, TEXT.towerNeedsSameElement);
            ui.SetImgByFlag2(filter, ele === this.ele);
        }
    }
}
