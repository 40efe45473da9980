import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    claimGoal,
    DAILY_CATEGORY,
    DAILY_GOAL,
    EVT_SERVER_DAY,
    LOGIN_GIFT_CFG,
    LOGIN_GIFT_CFG_PREVIEW,
    MainCommon,
    NumToCh,
    partN,
    s_achieve,
    s_gift,
    ui,
    VQAchObserver,
    WND,
    WndBase,
    type s_achieve_item,
} from '#game';
import { GoalTbl } from '#late';
import type { LoginCalendarSkin } from '#types';
import { TEXT } from '#texts';

const WEEK = 7;

/** The login calendar: a reward for each day, shown a week at a time. */
export class WndActivity extends WndBase<LoginCalendarSkin> {
    static get Ins(): WndActivity {
        return Ins(WndActivity);
    }
    static wnd = { id: WND.loginCalendar, skin: 'login_calendarSkin', need_black: true };

    protected override readonly followsVip = false;
    private actType: number = DAILY_CATEGORY.loginDays;
    /** A day of the shown week, from 1. */
    private day = 1;
    /** The day whose reward is shown. */
    private item?: s_achieve_item;

    private get week(): number {
        return Math.floor((this.day - 1) / WEEK);
    }

    private get days(): s_achieve_item[] {
        return s_achieve.Ins.QuerySubList(this.actType);
    }

    OpenFor(category: number = DAILY_CATEGORY.loginDays): void {
        this.actType = category;
        UIMgr.Ins.OpenWindow(WND.loginCalendar);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_lq', () => claimGoal(this.item));
        this.AddRbtEvt('bt_1', () => this.showReward(ui.GetSelectionVal(this.curSkin?.bt_1) - 1));
        this.AddEvt('button_left', () => this.turn(-WEEK));
        this.AddEvt('button_right', () => this.turn(WEEK));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchObserver, DAILY_GOAL.loginDays, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
        this.day = this.days.findIndex(day => !day.IsDone()) + 1 || this.days.length;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, week, days } = this,
            shown = days.slice(WEEK * week, WEEK * (week + 1));
        if (!skin) return;
        for (let place = 0; place < WEEK; place++) {
            const button = partN(skin, 'bt_', place + 1),
                day = shown.at(place);
            ui.ShowCtrl(button, !!day);
            if (!button || !day) continue;
            const look = this.lookOf(place);
            ui.ShowCtrl(button.hasGet, day.IsDone());
            ui.ShowCtrl(button.canGet, day.CanGet());
            ui.SetBtnText(button, ui.text(TEXT.dayNumber, WEEK * week + place + 1));
            ui.SetBtnImg(button, `vxbg1033_${look ? look + 1 : 3}_png`);
        }
        ui.ShowCtrl(skin.button_left, week > 0);
        ui.ShowCtrl(skin.button_right, WEEK * (week + 1) < days.length);
        ui.SetStr(skin.week, TEXT.weekNumber, NumToCh(week + 1));
        ui.SetStr(skin.total, TEXT.loginDaysSoFar, days[0]?.NewFormatPrg() ?? 0);
        this.showReward(
            Math.max(
                0,
                shown.findIndex(day => !day.IsDone()),
            ),
        );
    }

    private turn(days: number): void {
        this.day += days;
        this.OnUpdateUI();
    }

    /** Later weeks have the texts and pictures of the second. */
    private lookOf(place: number): number {
        return this.week ? WEEK + place : place;
    }

    private showReward(place: number): void {
        const skin = this.curSkin,
            day = (this.item = this.days.at(WEEK * this.week + place)),
            look = this.lookOf(place);
        if (!skin || !day) return;
        ui.SetSelectionVal(skin.bt_1, place + 1);
        ui.ShowCtrl(skin.btn_lq, day.CanGet());
        ui.toggleAbleShow(skin.btn_lq, !s_achieve.Ins.IsJumpGet(day), TEXT.claimEarlierAwardsFirst);
        ui.ShowCtrl(skin.canGet, day.IsDone());
        ui.ShowCtrl(skin.waiting, day.UnSatisfied());
        ui.SetStr(skin.waiting, TEXT.loginDaysUntilGift, day.GoalVal - day.NewFormatPrg());
        ui.SetStr(skin.text, TEXT.loginGiftBoundPremium + look);
        MainCommon.showGiftWithEffects(day.GiftArr, skin, 'item');
        this.showCase(skin, look);
        this.showPreview(skin, this.day < WEEK ? place + 1 : 0);
    }

    private showCase(skin: LoginCalendarSkin, look: number): void {
        const { img_show, img_x, img_y, img_scale } = LOGIN_GIFT_CFG,
            shown = img_show[look],
            isItem = typeof shown === 'number';
        ui.ShowCtrl(skin.ItemShow, isItem);
        ui.ShowCtrl(skin.fani, !isItem);
        UIEffect.DelSeqAni(skin.fani);
        if (isItem) return MainCommon.ShowCardModelOrItemImg(shown, skin.model, skin.picture);
        UIEffect.AddEffectFront(skin.fani, shown);
        skin.fani.x = img_x[look];
        skin.fani.y = img_y[look];
        skin.fani.scaleX = img_scale[look];
        skin.fani.scaleY = img_scale[look];
    }

    /** Some days after the opening of a server have a banner. */
    private showPreview(skin: LoginCalendarSkin, day: number): void {
        const { title_name, title1, gift_id } = LOGIN_GIFT_CFG_PREVIEW;
        ui.ShowCtrl(skin.title_G, day in gift_id);
        if (!(day in gift_id)) return;
        ui.SetImg(skin.title_bg, title_name[day]);
        ui.SetText(skin.title1, title1[day]);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(Number(gift_id[day])), skin, 'title_package_item');
    }
}

/** Row of a list of level awards, with its number. */
export class ActLevTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        ui.SetText(this.parts.title, `${NumToCh(this.itemIndex + 1)}、${ui.text(this.goal.DescInfoID)}`);
    }
}

/** Row of a list of login awards, with the days that are missing. */
export class ActLTTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        const left = this.goal.GoalVal - this.goal.NewFormatPrg();
        if (left > 0) ui.SetStr(this.parts.progress, left === 1 ? TEXT.claimableTomorrow : TEXT.loginDaysUntilGift, left);
    }
}
