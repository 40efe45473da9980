import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    EVT_RELOGIN,
    PET_CARD_STAR_UP_ACHIEVE,
    PET_CARD_STAR_UP_ACHIEVE_MAX_GROUP,
    s_achieve,
    type s_achieve_item,
} from '#game';

const GOALS_PER_PAGE = 4;

/** The goals for one pet's stars, in pages of four. */
export class PetStarUpAchieveMgr {
    static get Ins(): PetStarUpAchieveMgr {
        return Ins(PetStarUpAchieveMgr);
    }

    /** The chain that the window shows. */
    AchieveType = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.AchieveType = 0));
    }

    /** 0 for a pet without goals. */
    getAchieveID(petType: number): number {
        return PET_CARD_STAR_UP_ACHIEVE[petType] ?? 0;
    }

    /** The page of the next goal to claim, from 0. */
    GetCurGpByAchType(type: number): number {
        return Math.min(Math.floor(AchieveMgr.Ins.GetCurVal(type) / GOALS_PER_PAGE), PET_CARD_STAR_UP_ACHIEVE_MAX_GROUP);
    }

    GetItemArrByGroup(page: number, type: number): s_achieve_item[] {
        return s_achieve.Ins.QueryByAchieveType(type)
            .map(it => s_achieve.Ins.CacheNew(it)!)
            .filter(goal => Math.floor((goal.GoalVal - 1) / GOALS_PER_PAGE) === page);
    }

    CanGetGiftByGroup(page: number, type: number): boolean {
        return this.GetItemArrByGroup(page, type).some(goal => goal.CanGet());
    }

    isDoneAllGiftByGp(page: number, type: number): boolean {
        const goals = this.GetItemArrByGroup(page, type);
        return goals.length > 0 && goals.every(goal => goal.IsDone());
    }
}
