import { ACTIVITY, ATTR, GAIN, GOAL, MsgVX3, QUESTION_ONLINE_TIME_LIMIT } from '#game';
import { s_questionnaire } from '#late';
import { announce, goalOf } from '../../game/announcements';
import { on } from '../../game/answers';
import { dailyGoal } from '../../game/dailyGoals';
import { atNewDay, eachMinute } from '../../game/hooks';
import { grant } from '../../game/items';
import { attr, setAttr } from '../../game/role';

// This gift is claimed once, since its goal isn't in a daily category.
dailyGoal(GOAL.fraudNotice);

// The questionnaire: whoever has played long enough answers once, and is paid for it

const PAPER = 1;
const AWARD = 7180001;

announce(ACTIVITY.questionnaire, {
    steps: [{ target: [1, PAPER], award: [] }],
    gift: () => AWARD,
    counts: c => goalOf(c, ACTIVITY.questionnaire).count,
});

eachMinute(c => setAttr(c, ATTR.onlineMinutes, attr(c, ATTR.onlineMinutes) + 1));
atNewDay(c => setAttr(c, ATTR.onlineMinutes, 0));

on(MsgVX3.AnswerQuestionReq, (c, type, paper, answers) => {
    const goal = goalOf(c, ACTIVITY.questionnaire),
        isWhole = answers.length === s_questionnaire.Ins.QuestionNum(PAPER) && answers.every(options => options > 0);
    if (
        type !== ACTIVITY.questionnaire ||
        paper !== PAPER ||
        !isWhole ||
        goal.count ||
        attr(c, ATTR.onlineMinutes) < QUESTION_ONLINE_TIME_LIMIT
    )
        return;
    goal.count = goal.taken = 1;
    grant(c, AWARD, GAIN.awardWindow);
});
