// The draw that a whole server shares. A round lasts half a day; then one of those who joined it wins the grand prize.
import { GAIN, HOUR_SECONDS } from '#game';
import { GrandWinner, GROUP_LOTTERY, GroupLotteryInfo, MsgQOLM, s_group_lottery, UserGroupLotteryData, GROUP_LOTTERY_WINNERS } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { giftOf, grant, type Amount } from '../../game/items';
import { mailUnclaimed, sendMail } from '../../game/mail';
import { people } from '../../game/people';
import { findPlayer, roleOf } from '../../game/players';
import type { Realm } from '../../game/Realm';
import { pick } from '../../game/random';
import { daily, eachServerMinute } from '../../game/schedule';
import { roleState, serverState, tells } from '../../game/state';

const HALF_DAY = 12 * HOUR_SECONDS;
const ROUNDS = 3;
/** Simulated players who join in a minute. */
const A_MINUTE = 1;
const NOBODY = 0;

const round = serverState('groupLottery', r => ({
    /** Counts on; the table's rounds take turns. */
    number: 0,
    joined: 60 + Math.floor(r.random() * 60),
    /** Ids of the real players who take part. */
    players: [] as number[],
    /** Names of the last winners, the latest first. */
    winners: people(r.serverId)
        .slice(0, GROUP_LOTTERY_WINNERS)
        .map(it => it.name),
}));
const own = roleState('groupLotteryPart', () => ({ number: -1, taken: 0 }));

const shownRound = (number: number) => (number % ROUNDS) + 1;
const hasJoined = (c: Connection) => own(c).number === round(c).number;

tells(MsgQOLM, 240, (c, tell) => {
    const { number, joined } = round(c);
    tell([GroupLotteryInfo.of({ u8Type: GROUP_LOTTERY, u8Round: shownRound(number), u32CurNum: joined })]);
});
tells(MsgQOLM, 241, (c, tell) => {
    const { number, taken } = own(c);
    tell(hasJoined(c) ? [UserGroupLotteryData.of({ u8Type: GROUP_LOTTERY, u8Round: shownRound(number), u8RecvFlag: taken })] : []);
});
eachServerMinute((r, minutes) => {
    const sinceRound = Math.floor((r.store.clock.timeOfDay % HALF_DAY) / 60);
    round(r).joined += A_MINUTE * Math.min(minutes, sinceRound + 1);
});

/** Claims the gift of a stage, from 1; nothing while it isn't reached. */
function takeGift(c: Connection, stage: number): readonly Amount[] {
    const { number, joined } = round(c),
        row = s_group_lottery.Ins.query(shownRound(number))!,
        need = [row.Need_num1, row.Need_num2, row.Need_num3][stage - 1];
    if (!hasJoined(c) || !(need <= joined) || own(c).taken & (1 << stage)) return [];
    own(c).taken |= 1 << stage;
    return giftOf(row.getAttrType(stage));
}

function endRound(r: Realm): void {
    const it = round(r),
        others = Array<number>(it.joined - it.players.length).fill(NOBODY),
        winner = pick(r.random, [...it.players, ...others]),
        name = winner ? findPlayer(r, winner)!.name : pick(r.random, people(r.serverId)).name;
    if (winner)
        sendMail(r, winner, '全民奪寶', '恭喜你贏得本期大獎！', giftOf(s_group_lottery.Ins.query(shownRound(it.number))!.Package_id));
    for (const id of it.players) {
        const c = roleOf(r, id)!;
        mailUnclaimed(
            c,
            '全民奪寶',
            [1, 2, 3].flatMap(stage => takeGift(c, stage)),
        );
    }
    it.winners = [name, ...it.winners].slice(0, GROUP_LOTTERY_WINNERS);
    Object.assign(it, { number: it.number + 1, joined: 0, players: [] });
}
daily('12:00', endRound);
daily('24:00', endRound);

on(MsgQOLM.ParticipateGroupLotteryReq, c => {
    const it = round(c);
    if (hasJoined(c)) return;
    Object.assign(own(c), { number: it.number, taken: 0 });
    it.joined++;
    it.players.push(c.role.id);
});

on(MsgQOLM.RecvGroupLotteryPhaseGiftReq, (c, stage) => grant(c, takeGift(c, stage), GAIN.toasts));

on(MsgQOLM.QueryGLGrandUserReq, c => round(c).winners.forEach((name, i) => c.send(MsgQOLM, 245, GrandWinner.of({ index: i + 1, name }))));
