import { Ins, SIZE_RULE } from '#core';
import { DEPTH, WND, WndBattleAct, WndTask, WndMainAchieve, WndSet } from '#game';

/** What lies over a stage map: the activities' icons and the tasks, on one skin. */
export class WndStagePanel extends WndSet {
    static get Ins(): WndStagePanel {
        return Ins(WndStagePanel);
    }
    static wnd = { id: WND.activityPanel, skin: 'BattleActSkin', zVal: DEPTH.activities, stays: true, adapter: SIZE_RULE.stage };

    constructor() {
        super([WndBattleAct, WndTask, WndMainAchieve]);
    }
}
