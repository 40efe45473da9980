import { gLoaderCfg, Ins, Observer, times, type InBuffer } from '#core';
import {
    ACTIVITY,
    ATTR,
    BsnsSerInfoMgr,
    Config,
    countInvited,
    DAY_SECONDS,
    EVT_INVITE_TASKS,
    EVT_INVITEE_DETAILS,
    EVT_INVITEES,
    EVT_RELOGIN,
    EVT_SHARE_TASKS,
    INVITE_TASK,
    LevelRewardRecord,
    MsgQOLM,
    NOT_SHOW_SHARE_FRIEND_LEV_UP_SDKTYPE,
    ownAttr,
    PER_PAGE,
    s_invite_task,
    SerTimeMgr,
    SHARE_LEV1,
    SHARE_LEV1_H5,
    SHARE_LEV2,
    SHARE_LEV2_H5,
    trialFloor,
    type Dic,
    type InvitedUserInfo,
    type InvitedUserLook,
    type InviteTaskRecord,
    type s_invite_task_item,
} from '#game';

const taskId = (kind: number, phase: number) => 1000000000 * kind + phase;

/** The players whom this one has invited, and what he has claimed for them. */
export class ShareMgr {
    static get Ins(): ShareMgr {
        return Ins(ShareMgr);
    }

    /** In the order of their invitation. */
    invitedUsers: InvitedUserInfo[] = [];
    private looks: Dic<InvitedUserLook> = {};
    private tasks: Dic<InviteTaskRecord> = {};
    /** By level: the page of its rewards that was asked for last. */
    private levObj: Dic<LevelRewardRecord[]> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.invitedUsers = [];
            this.looks = {};
            this.tasks = {};
            this.levObj = {};
        });
    }

    /** A share carries the invitation; else players exchange codes. */
    isShowShareLink(): boolean {
        return Config.OPEN_SHARE;
    }
    /** The rewards for invited friends and for their levels; inside a host the brand's event has its own. */
    offersFriendRewards(): boolean {
        return !(gLoaderCfg.iswxgame || Config.isTrelk4WXLogin() || NOT_SHOW_SHARE_FRIEND_LEV_UP_SDKTYPE.includes(Config.CUR_SDK_TYPE));
    }
    isInviter(): boolean {
        return !!ownAttr(ATTR.isInviter);
    }
    isInvitee(): boolean {
        return !!ownAttr(ATTR.isInvitee);
    }
    /** The level at which an invited player brings a reward. */
    getLev1(): number {
        return gLoaderCfg.isminigame ? SHARE_LEV1 : SHARE_LEV1_H5;
    }
    /** The same for the second list of rewards. */
    getLev2(): number {
        return gLoaderCfg.isminigame ? SHARE_LEV2 : SHARE_LEV2_H5;
    }

    // The invited players

    setInvited(users: InvitedUserInfo[]): void {
        this.invitedUsers = users;
        Observer.dispatchEvent(EVT_INVITEES);
    }

    /** Those who joined today. */
    getAndTodaySortActArr(users = this.invitedUsers): InvitedUserInfo[] {
        const time = SerTimeMgr.Ins,
            dayStart = time.NowRelSec + time.getLeftTimeToday() - DAY_SECONDS;
        return users.filter(user => user.nTime >= dayStart);
    }

    /** Those who joined during the activity, the furthest first. */
    getAndSortActArr(users = this.invitedUsers): InvitedUserInfo[] {
        return users.filter(user => user.nTime >= this.activityStart).sort((a, b) => b.nMapID - a.nMapID);
    }

    private get activityStart(): number {
        return BsnsSerInfoMgr.Ins.GetInfo(ACTIVITY.invitation)?.startTime ?? 0;
    }

    GetNewUserInfo(uid: number): InvitedUserLook | undefined {
        return this.looks[uid];
    }

    /** Asks for the names and faces that are not known yet. */
    UpdNewUserInfo(uids: number[]): void {
        const unknown = uids.filter(uid => uid && !this.looks[uid]);
        if (unknown.length) MsgQOLM.QueryInvitedLooks(unknown).send();
    }

    setLooks(looks: InvitedUserLook[]): void {
        for (const look of looks) this.looks[look.userid] = look;
        // The lists ask again on this event, so an empty answer must not fire it.
        if (looks.length) Observer.dispatchEvent(EVT_INVITEE_DETAILS);
    }

    // Invite tasks

    setTasks(records: InviteTaskRecord[]): void {
        this.tasks = Object.fromEntries(records.map(record => [taskId(record.type, record.phase), record]));
        Observer.dispatchEvent(EVT_INVITE_TASKS);
    }

    getInvitedTaskByTid(id: number): InviteTaskRecord | null {
        return this.tasks[id] ?? null;
    }

    HasGetTimes(kind: number, phase: number): number {
        return this.getInvitedTaskByTid(taskId(kind, phase))?.u32RecvTimes ?? 0;
    }

    isSatisfied(kind: number, phase: number): boolean {
        return countInvited(this.invitedUsers, kind, phase, this.activityStart) > this.HasGetTimes(kind, phase);
    }

    IsDone(kind: number, phase: number, awardTimes: number): boolean {
        return this.HasGetTimes(kind, phase) >= awardTimes;
    }

    CanGet(kind: number, phase: number, awardTimes: number): boolean {
        return !this.IsDone(kind, phase, awardTimes) && this.isSatisfied(kind, phase);
    }

    /** Some task of a kind can be claimed; those for maps only while the activity runs. */
    canGetTask(kind: number): boolean {
        return (kind === INVITE_TASK.level || inviteActivityLeft() > 0) && s_invite_task.Ins.QueryByType(kind).some(task => task.CanGet());
    }

    /** How far the invited have come: the highest level of all, or the trial floor of the first who joined during the activity. */
    GetLevTaskVal(kind: number): number {
        if (kind === INVITE_TASK.level) return Math.max(0, ...this.invitedUsers.map(user => user.nLevel));
        return trialFloor(this.invitedUsers.find(user => user.nTime >= this.activityStart)?.nMapID ?? 0);
    }

    /** What can be claimed, what is open, then what is used up. */
    sortByState(this: void, a: s_invite_task_item, b: s_invite_task_item): number {
        return +b.CanGet() - +a.CanGet() || +a.IsDone() - +b.IsDone() || a.id - b.id;
    }

    // Level rewards, one for each invited player

    /** Reads one page, and fills it up with rewards that are not taken. */
    SetInfo(r: InBuffer): void {
        const first = r.popUint8() * PER_PAGE + 1,
            level = r.popUint32(),
            page: LevelRewardRecord[] = (this.levObj[level] = []);
        times(r.popUint8(), r, () => {
            const record = new LevelRewardRecord();
            record.parse(r);
            page.push(record);
        });
        const orders = page.map(record => record.order);
        this.UpdUserInfo(level, Math.min(first, ...orders), Math.max(first, ...orders));
        while (page.length < PER_PAGE) page.push(Object.assign(new LevelRewardRecord(), { order: first + page.length, getFlag: false }));
        Observer.dispatchEvent(EVT_SHARE_TASKS);
    }

    /** Nothing while its page hasn't come. */
    levelReward(level: number, order: number): LevelRewardRecord | undefined {
        return this.levObj[level]?.find(record => record.order === order);
    }

    GetUserInfo(_level: number, order: number): { level: number } | undefined {
        const user = this.invitedUsers[order - 1];
        return user && { level: user.nLevel };
    }

    /** Asks for the names and faces of those from one order to another. */
    UpdUserInfo(_level: number, lowest: number, highest: number): void {
        this.UpdNewUserInfo(this.invitedUsers.slice(lowest - 1, highest).map(user => user.uid));
    }
}

/** Seconds; 0 while the invitation activity doesn't run. */
export const inviteActivityLeft = (): number => BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.invitation);

/** Also while its times are asked for anew, as after midnight. */
export const isInviteActivityOn = (): boolean => BsnsSerInfoMgr.Ins.NeedRefreshContent(ACTIVITY.invitation) || inviteActivityLeft() > 0;
