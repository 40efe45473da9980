import type { TouchEvent } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    BASE_RATE,
    CARD_KIND,
    EVT_RANK_DETAILS,
    EVT_WORLD_LEVEL,
    ITEM,
    MainCommon,
    MsgML2,
    ownAttr,
    partN,
    s_team,
    ToptenzLookMgr,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    WORLD_EXP_BEST_NUM,
    WORLD_EXP_BEST_RATE,
    WORLD_LEV_MIN,
    RANK_TYPE,
} from '#game';
import { ActivityMgr, s_lev_award } from '#late';
import type { WorldExpSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = [1, 2, 3];
const LOOKS = [CARD_KIND.mount, CARD_KIND.wing, CARD_KIND.weapon, CARD_KIND.talisman, CARD_KIND.dress, CARD_KIND.hero, CARD_KIND.headRing];
const CLOCK_MS = 500;

/** The experience that the world level gives to teams below it, at fixed hours of the day. */
export class WndGetExp extends WndBase<WorldExpSkin> {
    static get Ins(): WndGetExp {
        return Ins(WndGetExp);
    }
    static wnd = { id: WND.worldExperience, skin: 'WorldExpSkin', need_black: true, noEntrance: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get', () => (ActivityMgr.Ins.CanGet() ? MsgML2.GetWorldExp().send() : ui.refuse(TEXT.worldExpNotYet)));
        for (const part of ['exp_img', 'exp_img1'] as const) this.AddEvt(part, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_WORLD_LEVEL, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_RANK_DETAILS, this.showLeaders);
        this.every(CLOCK_MS, this.showNextTime);
        MsgML2.QueryTrainCardLookReq(RANK_TYPE.level, 0, PLACES.length - 1, LOOKS).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            world = ActivityMgr.Ins,
            level = ownAttr(ATTR.level);
        if (!skin) return;
        const rate = s_lev_award.Ins.GetRate(level, world.WLev),
            levelExp = s_team.Ins.Query(level)?.exp ?? 0,
            // A player who is not behind the world gets a little, and premium money.
            leaderExp = rate ? 0 : Math.round(levelExp * WORLD_EXP_BEST_RATE);
        ui.SetText(skin.user_lev, level);
        ui.SetText(skin.world_lev, world.WLev);
        ui.ShowCtrl(skin.disableG, world.WLev < WORLD_LEV_MIN);
        ui.ShowCtrl(skin.normalG, world.WLev >= WORLD_LEV_MIN);
        ui.toggleAbleShow(skin.get, world.CanGet());
        ui.ShowCtrl(skin.flag, world.CanGet());
        ui.SetBtnText(skin.get, ui.text(rate ? TEXT.claimExp : TEXT.claimAward));
        ui.showInLayout(skin.desc_get, !world.CutDown);
        ui.showInLayout(skin.desc_left, world.CutDown);
        ui.showInLayout(skin.exp_img1, leaderExp > 0);
        MainCommon.SetItemById(skin.exp_img1, ITEM.exp, leaderExp);
        if (rate) MainCommon.SetItemById(skin.exp_img, ITEM.exp, Math.round((levelExp * BASE_RATE * rate) / 10000));
        else MainCommon.SetItemById(skin.exp_img, ITEM.premiumMoney, WORLD_EXP_BEST_NUM);
        this.showNextTime();
        this.showLeaders();
    }

    private showNextTime(): void {
        ui.SetText(this.curSkin?.next_time, ActivityMgr.Ins.tstr);
    }

    private showLeaders(): void {
        for (const place of PLACES) {
            const slot = partN(this.curSkin, 'user_', place),
                player = ToptenzLookMgr.Ins.GetRankPosInfo(RANK_TYPE.level, place);
            ui.ShowCtrl(slot, !!player);
            if (player) MainCommon.SetExpItem(slot, player, place);
        }
    }
}
