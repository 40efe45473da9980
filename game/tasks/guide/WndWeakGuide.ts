import { Ins, SIZE_RULE } from '#core';
import { s_guide, WND, WndGuideBase } from '#game';

/** The hand that shows the way to a task's goal. */
export class WndWeakGuide extends WndGuideBase {
    static get Ins(): WndWeakGuide {
        return Ins(WndWeakGuide);
    }
    static wnd = { id: WND.weakGuide, skin: 'GuidePointerSkin', adapter: SIZE_RULE.none };

    /** Returns whether the goal has a guide. The hand sets out from `x`, `y` of the stage. */
    BegAchGuide(achieveType: number, value: number, x: number, y: number): boolean {
        return this.begin(WND.weakGuide, s_guide.Ins.QueryByAchieves(achieveType, value), x, y, [achieveType, value]);
    }

    BegGuide(id: number, x: number, y: number): void {
        this.begin(WND.weakGuide, s_guide.Ins.Query(id), x, y);
    }
}
