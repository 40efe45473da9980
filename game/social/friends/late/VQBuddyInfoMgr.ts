import { Ins, Observer, type Message } from '#core';
import {
    ATTR,
    BUDDY_LIST,
    EVT_MATE_CARD,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    EVT_USER_LEVEL,
    isRobot,
    ownAttr,
    s_sys_open_limit,
    SYSTEM,
    TEAM_INVITE_MAX_TIMES,
    TEAMINVITE_MIN_LEV,
    VQAttrObserver,
} from '#game';
import { type BuddyInfo, type ComBuddyInfo, MarriageMgr, MsgBuddy, robotRecords, type SUserInfo, VQBuddySdkInfoMgr } from '#late';

const LISTS: readonly number[] = Object.values(BUDDY_LIST);

/** What the player has sent and received today. */
export interface BuddyCfgInfo {
    u8GiftNum: number;
    u8RcvNum: number;
    /** Lines kept for friends who were away. */
    u8MsgNum: number;
}

/**
 * The player's friends, and what is known of any other player: a short record for lists (`GetBuddyInfoByUid`, asked for by
 * `QueryCBInfo`; `EVT_BUDDY_CARD` tells that it has come), and the card of his page (`GetUserInfo`, `checkUserInfo`, `EVT_USER_CARD`).
 */
export class VQBuddyInfoMgr {
    static get Ins(): VQBuddyInfoMgr {
        return Ins(VQBuddyInfoMgr);
    }

    private readonly known = new Map<number, ComBuddyInfo>();
    /** By the kind of list; the oldest entries first. */
    private readonly lists = new Map<number, BuddyInfo[]>();
    private readonly cards = new Map<number, SUserInfo>();
    private readonly names = new Map<number, string>();
    private counters: BuddyCfgInfo | null = null;
    private robots: { uid: number; name: string; look: number }[] = [];
    /** The players who were asked for already: one who doesn't exist gets no answer. */
    private readonly asked = new Set<string>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearCache, this);
        Observer.addEventListener(EVT_SERVER_DAY, this.onNewDay, this);
        for (const attr of [ATTR.name, ATTR.look]) VQAttrObserver.addEventListener(attr, this.renewOwn, this);
    }

    /** Lists in which the player himself stands, such as the guild's envelopes, show his record. */
    private renewOwn(): void {
        const own = ownAttr(ATTR.id);
        if (this.known.has(own)) this.QueryCBInfo(own, true);
    }

    private ClearCache(): void {
        for (const kept of [this.known, this.lists, this.cards, this.asked]) kept.clear();
        this.counters = null;
    }

    /** Every friend can have a gift again. */
    private onNewDay(): void {
        this.counters = null;
        for (const list of [BUDDY_LIST.followed, BUDDY_LIST.followers]) MsgBuddy.QueryListReq(list).send();
    }

    // The lists, by `BUDDY_LIST`

    /** @param listType 0 when no list holds the player */
    SetBuddyInfo(listType: number, record: ComBuddyInfo): void {
        const { uid, u8GiftStatus } = record,
            shared = this.known.get(uid);
        if (shared) Object.assign(shared, record);
        else this.known.set(uid, record);
        this.AddBuddyInfo(listType, uid);
        const entry = this.GetBuddyInfo(listType, uid);
        if (entry) entry.u8GiftStatus = u8GiftStatus;
    }

    AddBuddyInfo(listType: number, uid: number): void {
        const shared = this.known.get(uid);
        if (!shared || !LISTS.includes(listType) || this.GetBuddyInfo(listType, uid)) return;
        // The entry reads all that it doesn't have itself from the shared record.
        const entry = Object.assign(Object.create(shared) as BuddyInfo, { bType: listType, u8GiftStatus: 0 });
        this.lists.set(listType, [...this.GetBuddyInfoArr(listType), entry]);
    }

    DelBuddyInfo(listType: number, uid: number): void {
        this.lists.set(
            listType,
            this.GetBuddyInfoArr(listType).filter(it => it.uid !== uid),
        );
    }

    GetBuddyInfo(listType: number, uid: number): BuddyInfo | undefined {
        return this.lists.get(listType)?.find(it => it.uid === uid);
    }

    GetBuddyInfoArr(listType: number): readonly BuddyInfo[] {
        return this.lists.get(listType) ?? [];
    }

    /** Whether a list must be asked for when it is to be shown: only that of the suggested players. */
    IsNeedRefresh(listType: number): boolean {
        return listType === BUDDY_LIST.suggested && !this.GetBuddyInfoArr(listType).length;
    }

    GetBuddyCfgInfo(): BuddyCfgInfo {
        return (this.counters ??= { u8GiftNum: 0, u8RcvNum: 0, u8MsgNum: 0 });
    }

    setCounters(counters: BuddyCfgInfo): void {
        this.counters = counters;
    }

    // Any player

    GetBuddyInfoByUid(uid: number): ComBuddyInfo | null {
        return this.known.get(uid) ?? null;
    }

    GetUserInfo(uid: number): SUserInfo | null {
        return this.cards.get(uid) ?? null;
    }

    GetUserInfoByName(name: string): SUserInfo | null {
        return [...this.cards.values()].find(it => it.uName === name && !it.isRobot) ?? null;
    }

    GetUserName(uid: number): string | undefined {
        return this.names.get(uid);
    }

    SetUserInfo(card: SUserInfo): void {
        const { uid } = card;
        this.cards.set(uid, card);
        if (uid === MarriageMgr.Ins.getIdMate()) Observer.dispatchEvent(EVT_MATE_CARD);
        if (!VQBuddySdkInfoMgr.Ins.GetUserSdkInfo(uid)?.IsEffect()) MsgBuddy.QueryUserSdkUidReq(uid).send();
    }

    setOnline(uid: number, isOnline: boolean): void {
        const player = this.known.get(uid);
        if (player) player.bOnline = isOnline;
    }

    setName(uid: number, name: string): void {
        this.names.set(uid, name);
    }

    setLevel(uid: number, level: number): void {
        for (const player of [this.known.get(uid), this.cards.get(uid)]) if (player) player.u8Level = level;
        Observer.dispatchEvent(EVT_USER_LEVEL);
    }

    /** Asks for what lists show of a player, unless it is known. */
    QueryCBInfo(uid: number, force = false): void {
        if (force || !this.known.has(uid)) this.ask(`record ${uid}`, uid, force, MsgBuddy.QueryBuddyInfoReq(uid));
    }

    /** Asks for a player's card, unless it is known. */
    QuerySUInfo(uid: number, force = false): void {
        if (force || !this.cards.has(uid)) this.ask(`card ${uid}`, uid, force, MsgBuddy.QueryUserInfoReq(uid));
    }

    /** A player's card; a missing one is asked for. */
    checkUserInfo(uid: number): SUserInfo | null {
        this.QuerySUInfo(uid);
        return this.GetUserInfo(uid);
    }

    private ask(what: string, uid: number, force: boolean, request: Message): void {
        if (!uid || (this.asked.has(what) && !force)) return;
        this.asked.add(what);
        request.sendReliably();
    }

    // Invitations to a team

    /** The players of a list who may join a team. */
    GetTeamBuddyInfoArr(listType: number): BuddyInfo[] {
        const others = s_sys_open_limit.Ins.getLev(SYSTEM.teamInvitation);
        return this.GetBuddyInfoArr(listType).filter(it => !it.hasTeam && it.u8Level >= (it.inviteRelation ? TEAMINVITE_MIN_LEV : others));
    }

    /** Gift invitations that are left. */
    TeamInvitedLeftTime(): number {
        const sent = [ATTR.firstTeamInvitee, ATTR.secondTeamInvitee].filter(id => ownAttr(id));
        return Math.max(0, TEAM_INVITE_MAX_TIMES - sent.length);
    }

    TeamInvitedisSend(uid: number): boolean {
        return uid === ownAttr(ATTR.firstTeamInvitee) || uid === ownAttr(ATTR.secondTeamInvitee);
    }

    // Robots

    /** A robot has spoken in the chat: his records are made up here. */
    recordRobot(uid: number, name: string, look: number): void {
        if (!isRobot(uid) || this.cards.has(uid)) return;
        this.robots.push({ uid, name, look });
        this.updateRobotInfo();
    }

    /** Robots whose look isn't known yet wait for the table. */
    updateRobotInfo(): void {
        this.robots = this.robots.filter(({ uid, name, look }) => {
            const made = this.cards.has(uid) ? null : robotRecords(uid, name, look);
            if (made) {
                this.cards.set(uid, made.card);
                if (!this.known.has(uid)) this.known.set(uid, made.buddy);
            }
            return !this.cards.has(uid);
        });
    }
}
