import { Ins, UIMgr } from '#core';
import { LOOP_KIND, LoopAchieveMgr, MainCommon, s_gift, timeLeftText, ui, WND, type s_loop_achieve_item } from '#game';
import { dropItemOf, loopOf, WndLoopPage } from '#late';
import type { LoopDropsSkin } from '#types';
import { TEXT } from '#texts';

/** An activity in which fights drop a currency for its shop. */
export class WndLoopAchieveBattleMap extends WndLoopPage<LoopDropsSkin> {
    static get Ins(): WndLoopAchieveBattleMap {
        return Ins(WndLoopAchieveBattleMap);
    }
    static wnd = { id: WND.loopAchievementMaps, skin: 'loop_dropsSkin' };

    private loop?: s_loop_achieve_item;

    openFor(group = 0, order = 0): void {
        const loop = loopOf({ type: LOOP_KIND.drops, group, order });
        if (!loop) return;
        this.loop = loop;
        UIMgr.Ins.OpenWindow(WND.loopAchievementMaps);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('shop', () => ui.openFor(WND.loopAchievementShop, LOOP_KIND.drops, this.loop?.group, this.loop?.order));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, loop } = this;
        if (!skin || !loop) return;
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(loop.shop_gift).slice(1), skin, 'item');
        skin.held.show(dropItemOf(loop));
        ui.SetTextFlow(skin.get_desc, loop.rule);
    }

    protected showTime(): void {
        const left = LoopAchieveMgr.Ins.getLeftTime(LOOP_KIND.drops, this.loop?.group, this.loop?.order);
        ui.SetTextFlow(this.curSkin?.left_time, ui.text(left > 0 ? TEXT.loopTimeLeft : TEXT.loopDropsOver, timeLeftText(left)));
    }
}
