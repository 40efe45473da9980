import type { DisplayObject } from '#engine';
import { Ins, RandGet, SIZE_RULE, UIMgr } from '#core';
import {
    Enter_GIFT,
    FST_ENTER_ITEM_FLY_CFG,
    GuideNewMgr,
    ITEM,
    MainCommon,
    s_gift,
    SetLogo,
    ui,
    vqToRaviLocTargetEvent,
    WND,
    WndBase,
} from '#game';
import type { FstEnterGameSkin } from '#types';

const COINS = { least: 14, spread: 10 };

/** Greets a new player with a gift, whose coins fly to the top bar when it closes. */
export class WndFstEnterGame extends WndBase<FstEnterGameSkin> {
    static get Ins(): WndFstEnterGame {
        return Ins(WndFstEnterGame);
    }
    static wnd = {
        id: WND.firstEntryGift,
        skin: 'Fst_enter_gameSkin',
        adapter: SIZE_RULE.stage,
        selfRmv: true,
        need_black: true,
    };

    private needGetAni = false;

    OpenWnd(): void {
        this.needGetAni = true;
        UIMgr.Ins.OpenWindow(WND.firstEntryGift);
    }

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        if (name === 'logo') SetLogo(part);
    }

    override OnInit(): void {
        super.OnInit();
        ui.swellIn(this.curSkin);
        vqToRaviLocTargetEvent('open_fst_gift', '打开登录送大礼界面');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            gift = s_gift.Ins.QueryImm(Enter_GIFT);
        if (!skin || !gift.length) return;
        skin.AddEffectFront('item_ani1', 'ui_wq1');
        skin.AddEffectFront('ani', 'zhanshitai1');
        // The first one is the picture in the middle.
        MainCommon.showGiftWithEffects(gift.slice(1), skin, 'item', 2);
        this.playTween(skin.ani_g);
        ui.ShowCtrl(skin.group, true);
        skin.AddEffectFront('guide_ani', 'ui_yindao');
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        const skin = this.curSkin;
        if (skin) {
            this.stopTween(skin.ani_g);
            ui.ShowCtrl(skin.group, false);
            skin.DelSeqAni('guide_ani', 'ui_yindao');
            this.OnGetSuc();
            ui.swellOut(skin, () => (GuideNewMgr.Ins.Delay = false));
        }
        vqToRaviLocTargetEvent('close_fst_gift', '关闭登录送大礼界面');
    }

    override OnUnseen(): void {
        GuideNewMgr.Ins.Delay = false;
    }

    private OnGetSuc(): void {
        if (!this.needGetAni) return;
        this.needGetAni = false;
        const bar = UIMgr.Ins.IsWndVisible(WND.topBar) ? UIMgr.Ins.QuerySkin(WND.topBar) : null;
        const targets = ['add_gift', 'add_money'].map(name => ui.getCtrl(bar, name) as DisplayObject | null);
        if (!targets.every(t => !!t)) return;
        MainCommon.playItemsFly(
            ui.CalcStagePos(this.curSkin?.enterGame, undefined, true),
            targets.map(t => ui.CalcStagePos(t, undefined, true)),
            COINS.least + RandGet(COINS.spread),
            [ITEM.giftMoney, ITEM.money],
            FST_ENTER_ITEM_FLY_CFG,
        );
    }
}
