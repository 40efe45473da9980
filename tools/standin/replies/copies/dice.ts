import {
    DICE_CARD1_COST_ITEM,
    DICE_CARD1_COST_NUM,
    DICE_CARD2_COST_ITEM,
    DICE_CARD2_COST_NUM,
    DICE_NUM_COST,
    DICE_NUM_COST2,
    DICE_SQUARES,
    DRAW_ACTIVITY,
    GAIN,
    ITEM,
    RANK_TYPE,
} from '#game';
import { MsgML2, PosInfo, s_dice_game, TWO_DICE, DICE_POOL_GIFTS } from '#late';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { openDraw } from '../../game/drawActivities';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant, onPaid, pay, type Amount } from '../../game/items';
import { doneSoFar } from '../../game/people';
import { payRankAwards, ranking } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { daily, eachServerMinute } from '../../game/schedule';
import { dailyState, roleState, serverState } from '../../game/state';

const BOARDS = [1, 2];
const FACES = 6;
const FREE_THROWS = 5;
const SPENT_FOR_THROW: Record<number, number> = { 1: DICE_NUM_COST, 2: DICE_NUM_COST2 };
const CARDS: [item: number, price: number][] = [
    [DICE_CARD1_COST_ITEM, DICE_CARD1_COST_NUM],
    [DICE_CARD2_COST_ITEM, DICE_CARD2_COST_NUM],
];
/** What the pool begins with, gains by a throw and by a minute of the others, and the part of it that is won. */
const POOL = { start: 20000, throw: 10, minute: 30, share: 0.02 };
const NO_GIFT = 4;

interface Game {
    square: number;
    /** 0 none, 1 gifts count twice, 2 two dice as well. */
    cards: number;
    left: number;
    spent: number;
}

const newGame = (): Game => ({ square: 0, cards: 0, left: FREE_THROWS, spent: 0 });
const games = roleState('dice', (): Record<number, Game> => ({ 1: newGame(), 2: newGame() }));
/** Walked today, by board. */
const steps = dailyState('diceSteps', (): Record<number, number> => ({ 1: 0, 2: 0 }));
const pools = serverState('dicePools', (): Record<number, number> => ({ 1: POOL.start, 2: POOL.start }));

const ACTS = [DRAW_ACTIVITY.dice, DRAW_ACTIVITY.secondDice],
    RANKINGS = [RANK_TYPE.dice, RANK_TYPE.secondDice];
/** Steps of the first simulated player in a day. */
const MOST_STEPS = 414;
BOARDS.forEach((board, i) => {
    ranking(RANKINGS[i], (player, r) =>
        openDraw(r) !== ACTS[i] ? 0 : player.role ? steps(player.role)[board] : doneSoFar(r, player, MOST_STEPS),
    );
    daily('24:00', r => openDraw(r) === ACTS[i] && payRankAwards(r, RANKINGS[i], '擲骰排行', '今日的擲骰活動'));
});

const gameOf = (c: Connection, board: number): Game | undefined => games(c)[board];

on(MsgML2.QueryDicePos, (c, board) => c.send(MsgML2, 176, board, gameOf(c, board)?.square ?? 0));
on(MsgML2.QueryDiceTStep, (c, board) => c.send(MsgML2, 177, board, steps(c)[board] ?? 0));
on(MsgML2.QueryDiceBuff, (c, board) => c.send(MsgML2, 178, board, gameOf(c, board)?.cards ?? 0));
on(MsgML2.QueryDiceMoney, (c, board) => c.send(MsgML2, 179, board, pools(c)[board] ?? 0));
on(MsgML2.QueryDiceLeft, (c, board) => c.send(MsgML2, 180, board, gameOf(c, board)?.left ?? 0, gameOf(c, board)?.spent ?? 0));

// On its day, spending brings throws

onPaid((c, item, count) => {
    const board = BOARDS[ACTS.findIndex(act => act === openDraw(c))],
        game = gameOf(c, board);
    if (item !== ITEM.premiumMoney || !game) return;
    const before = Math.floor(game.spent / SPENT_FOR_THROW[board]);
    game.spent += count;
    game.left += Math.floor(game.spent / SPENT_FOR_THROW[board]) - before;
});

atNewDay(c => {
    for (const board of BOARDS) {
        const game = gameOf(c, board)!;
        game.left = Math.max(game.left, FREE_THROWS);
    }
});

command('dice <throws>', (c, throws) => {
    for (const board of BOARDS) gameOf(c, board)!.left = throws;
});

function buyCard(c: Connection, board: number, card: 1 | 2): void {
    const game = gameOf(c, board);
    if (game && game.cards < card && pay(c, [CARDS[card - 1]])) game.cards = card;
    c.send(MsgML2, card === 1 ? 182 : 183, board, game?.cards ?? 0);
}
on(MsgML2.BuyDiceCard1, (c, board) => buyCard(c, board, 1));
on(MsgML2.BuyDiceCard2, (c, board) => buyCard(c, board, 2));

// Throws

on(MsgML2.AskDice, (c, board) => {
    const game = gameOf(c, board);
    if (!game?.left) return c.send(MsgML2, 181, board, 0, steps(c)[board] ?? 0, []);
    game.left--;
    pools(c)[board] += POOL.throw * board;
    const face = () => 1 + Math.floor(c.random() * FACES),
        [first, second] = [face(), game.cards === TWO_DICE ? face() : 0];
    const results = [PosInfo.of({ rs: 0, rp: first, rp2: second, pos: move(c, board, first + second) })],
        prize = giftOn(game, board);
    grant(c, prize, GAIN.diceWalk);
    if (!prize.length) results.push(eventFor(c, game, board));
    c.send(MsgML2, 181, board, game.left, steps(c)[board], results);
});

function move(c: Connection, board: number, count: number): number {
    const game = games(c)[board];
    steps(c)[board] += count;
    return (game.square = (game.square + count) % DICE_SQUARES);
}

function giftOn(game: Game, board: number): Amount[] {
    const square = s_dice_game.Ins.Query(game.square, board);
    if (square?.event !== 1) return [];
    return giftOf(square.param).map(([item, count]): Amount => [item, count * (game.cards ? 2 : 1)]);
}

/** What a square without a gift brings. */
function eventFor(c: Connection, game: Game, board: number): PosInfo {
    const event = (rs: number, rp: number) => PosInfo.of({ rs, rp, pos: game.square }),
        chance = c.random();
    if (chance < 0.2) {
        game.left++;
        return event(1, 0);
    }
    if (chance < 0.5) {
        const count = [1, 3, 6][Math.floor(c.random() * 3)];
        move(c, board, count);
        grant(c, giftOn(game, board), GAIN.diceEvent);
        return event(2, count);
    }
    if (chance < 0.53) {
        const won = Math.floor(pools(c)[board] * POOL.share);
        pools(c)[board] -= won;
        grant(c, [[ITEM.giftMoney, won]], GAIN.diceEvent);
        return event(3, DICE_POOL_GIFTS[board - 1]);
    }
    if (chance < 0.75) {
        grant(c, [[ITEM.money, 20000 * board]], GAIN.diceEvent);
        return event(3, 0);
    }
    return event(NO_GIFT, 0);
}

// The others throw on the board's day only.
eachServerMinute((r: Realm, minutes) => {
    const board = BOARDS[ACTS.findIndex(act => act === openDraw(r))];
    if (board) pools(r)[board] += POOL.minute * Math.min(minutes, Math.floor(r.store.clock.timeOfDay / 60));
});
