import { Ins } from '#core';
import {
    ATTR,
    ENABLE_MASTER,
    EVT_BUDDY_CARD,
    EVT_TUTOR_AGREED,
    EVT_TUTOR_APPLY,
    EVT_TUTOR_GIFTS,
    EVT_TUTOR_RELATION,
    EVT_USER_LEVEL,
    FINISH_PUPIL_DAY_NUM,
    FLAG,
    FlagBase,
    GOAL_CATEGORY,
    MP_GET_EXP_LEV_DELTA,
    ownAttr,
    s_achieve,
    type FlagTriggers,
} from '#game';
import { SENDING, TutorMgr, VQBuddyInfoMgr } from '#late';

/** Second keys of the pupils' dot; the first is the pupil's place from 1 on. */
export const PUPIL_DOT = { exp: 1, end: 2 } as const;
export const TUTOR_DOT = { exp: 1, task: 2, end: 3 } as const;

/** Experience can go to a pupil, or his time with the player is over. */
export class PupilFlag extends FlagBase {
    static get Ins(): PupilFlag {
        return Ins(PupilFlag);
    }

    override flagID = FLAG.pupil;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_TUTOR_RELATION, EVT_TUTOR_GIFTS, EVT_BUDDY_CARD, EVT_USER_LEVEL] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!ENABLE_MASTER) return;
        TutorMgr.Ins.GetPupils().forEach((pupil, i) => {
            const { idPupil, dayNum } = pupil,
                level = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(idPupil)?.u8Level ?? 0,
                isAhead = ownAttr(ATTR.level) > level + MP_GET_EXP_LEV_DELTA;
            this.Set(dayNum < FINISH_PUPIL_DAY_NUM && pupil.u8TutorState !== SENDING.done && isAhead, i + 1, PUPIL_DOT.exp);
            this.Set(dayNum > FINISH_PUPIL_DAY_NUM || !!TutorMgr.Ins.GetPupilGift(idPupil), i + 1, PUPIL_DOT.end);
        });
    }
}

/** Experience from the tutor, a task's award or the gift of the end waits. */
export class TutorFlag extends FlagBase {
    static get Ins(): TutorFlag {
        return Ins(TutorFlag);
    }

    override flagID = FLAG.tutor;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_TUTOR_RELATION, EVT_TUTOR_GIFTS], achievementCategories: [GOAL_CATEGORY.tutorTasks] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!ENABLE_MASTER) return;
        const { IsEffect, bRecieveFlag, bAcceptFlag, dayNum } = TutorMgr.Ins.GetTutorInfo(),
            isOver = !!TutorMgr.Ins.GetTutorGiftInfo(),
            hasTasks = dayNum > 1 && dayNum < FINISH_PUPIL_DAY_NUM && !isOver;
        this.Set(IsEffect && bRecieveFlag && !bAcceptFlag, TUTOR_DOT.exp);
        this.Set(
            hasTasks && s_achieve.Ins.QueryForActive(GOAL_CATEGORY.tutorTasks).some(row => s_achieve.Ins.CacheNew(row)?.CanGet()),
            TUTOR_DOT.task,
        );
        this.Set(isOver, TUTOR_DOT.end);
    }
}

/** Somebody wants to be the player's tutor. */
export class TutorApplyFlag extends FlagBase {
    static get Ins(): TutorApplyFlag {
        return Ins(TutorApplyFlag);
    }

    override flagID = FLAG.tutorApply;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_TUTOR_APPLY, EVT_TUTOR_AGREED] };
    }

    override UpdateOp(): void {
        this.Set(!!ENABLE_MASTER && TutorMgr.Ins.GetTutorIds().length > 0);
    }
}
