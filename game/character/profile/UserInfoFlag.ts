import { Ins, UIMgr } from '#core';
import {
    ATTR,
    EVT_USER_PRIVILEGES,
    FLAG,
    FlagBase,
    idsBetween,
    ownAttr,
    s_show_achieve,
    USER_DATA,
    UserDataMgr,
    UserInfoMgr,
    WND,
    type FlagTriggers,
} from '#game';

/** This + a show type: the key of a new badge, and the id under which the last one seen is saved. */
export const NEW_BADGE_KEY = USER_DATA.badges;
const SHOW_TYPES = 22;
/** Stands for the place seen last while there is none. */
const WORST_PLACE = 9999999;

/** The player has earned a badge that he has not seen. */
export class UserInfoFlag extends FlagBase {
    static get Ins(): UserInfoFlag {
        return Ins(UserInfoFlag);
    }

    override flagID = FLAG.userInfo;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_USER_PRIVILEGES] };
    }

    /** The profile was opened: while it is, new badges are saved as seen. */
    onclick(): void {
        this.Notify();
    }

    override UpdateOp(): void {
        this.Reset();
        const users = UserInfoMgr.Ins,
            values = users.getUserPrinfoByUid(ownAttr(ATTR.id));
        if (!values) return;
        for (const type of idsBetween(1, SHOW_TYPES)) {
            const badge = type in values && s_show_achieve.Ins.Query(users.getShowIdByTypeId(type, values[type])),
                key = NEW_BADGE_KEY + type;
            if (!badge) continue;
            const isNew = users.isPlace(type)
                ? badge.achVal < UserDataMgr.Ins.GetDataEx(key, WORST_PLACE)
                : badge.achVal > UserDataMgr.Ins.GetData(key);
            this.Set(isNew, key);
            if (isNew && UIMgr.Ins.IsWndOpn(WND.playerInfo)) UserDataMgr.Ins.SetData(key, badge.achVal);
        }
    }
}
