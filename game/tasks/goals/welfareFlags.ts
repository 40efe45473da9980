import { Ins } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    ATTR,
    BsnsSerInfoMgr,
    CLIMB_GOALS,
    DAILY_CATEGORY,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_WINDOWS_ADDED,
    FLAG,
    FlagBase,
    GOAL,
    GOAL_CATEGORY,
    MainCommon,
    MINUTE_MS,
    ownAttr,
    QUESTION_ONLINE_TIME_LIMIT,
    s_achieve,
    ui,
    VQComAttrMgr,
    WND,
    type FlagTriggers,
} from '#game';

const ACTIVITY_GOALS = [
    DAILY_CATEGORY.loginDays,
    GOAL_CATEGORY.vipLevels,
    GOAL_CATEGORY.godLogins,
    ...CLIMB_GOALS,
    GOAL_CATEGORY.treasureDraws,
];

/** By achievement category: a goal can be claimed. */
export class ActivityFlag extends FlagBase {
    static get Ins(): ActivityFlag {
        return Ins(ActivityFlag);
    }

    override flagID = FLAG.activity;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.vipLevel],
            events: [EVT_WINDOWS_ADDED, EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST],
            achievementCategories: ACTIVITY_GOALS,
            every: MINUTE_MS,
        };
    }

    override UpdateOp(): void {
        // The VIP goals are claimed in the VIP window only.
        const isVip =
                ui.isBuilt(WND.vipHub) && MainCommon.checkNewUserGuidePassed(false) && VQComAttrMgr.Ins.Query<number>(ATTR.vipLevel, 0) > 0,
            // The draw's window shuts before the day ends, and its awards then come by mail.
            isDrawing = !!ui.callInsFn('XlqyDataMgr', 'IsValid'),
            canClaim = (category: number) =>
                category === GOAL_CATEGORY.vipLevels ? isVip : category !== GOAL_CATEGORY.treasureDraws || isDrawing;
        for (const category of ACTIVITY_GOALS) this.Set(canClaim(category) && s_achieve.Ins.CanGet(category), category);
    }
}

/** The questionnaire can be answered, and its award has not been taken. */
export class QuestionnaireFlag extends FlagBase {
    static get Ins(): QuestionnaireFlag {
        return Ins(QuestionnaireFlag);
    }

    override flagID = FLAG.questionnaire;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.onlineMinutes], events: [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST] };
    }

    override UpdateOp(): void {
        const activities = BsnsSerInfoMgr.Ins;
        this.Set(
            ownAttr(ATTR.onlineMinutes) >= QUESTION_ONLINE_TIME_LIMIT &&
                activities.GetLeftTime(ACTIVITY.questionnaire) > 0 &&
                activities.GetFirstGetItem(ACTIVITY.questionnaire)?.hasGet === false,
        );
    }
}

/** The award for reading the notice against fraud waits. */
export class PreventFraudFlag extends FlagBase {
    static get Ins(): PreventFraudFlag {
        return Ins(PreventFraudFlag);
    }

    override flagID = FLAG.preventFraud;

    protected override triggers(): FlagTriggers {
        return { achievements: [GOAL.fraudNotice] };
    }

    override UpdateOp(): void {
        this.Set(AchieveMgr.Ins.CanGetByAchType(GOAL.fraudNotice));
    }
}
