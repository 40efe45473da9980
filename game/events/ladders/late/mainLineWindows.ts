import { Ins } from '#core';
import { CfgOpFunc, DEPTH, GOAL, JUMP, ui, WND } from '#game';
import { LADDER, WndLadder, WndLadderPackage } from '#late';
import { TEXT } from '#texts';

/** Gifts for the stages of the story. */
export class WndMainLineMapAct extends WndLadder {
    static get Ins(): WndMainLineMapAct {
        return Ins(WndMainLineMapAct);
    }
    static wnd = { id: WND.mainLineActivity, skin: 'LadderWindowSkin', need_black: true };

    protected override dailyAchieveGiftAchType = GOAL.mainLineGift;
    protected get taskType(): number {
        return LADDER.stages;
    }
    protected override get head(): string {
        return 'event_boss_png';
    }
    protected get title(): string {
        return ui.text(TEXT.adventureLadder);
    }
    protected override get text(): string {
        return ui.text(TEXT.adventureLadderHint);
    }
    protected openPackage(): void {
        ui.openFor(WND.mainLineRecharge);
    }
    protected override goThere(): void {
        CfgOpFunc(JUMP.stageMonsters);
    }
}

export class WndMapRechargeAct extends WndLadderPackage {
    static get Ins(): WndMapRechargeAct {
        return Ins(WndMapRechargeAct);
    }
    static wnd = { id: WND.mainLineRecharge, skin: 'LadderPackageSkin', zVal: DEPTH.eventAwards, need_black: true };

    protected get taskType(): number {
        return LADDER.stages;
    }
}
