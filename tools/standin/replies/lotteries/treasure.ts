// The treasure draw: five kinds take turns by the day, each until eleven in the evening, with goals and a ranking of its own.
import { DRAW, GOAL, HOUR_SECONDS, ITEM, LOTTERY_XLQY_FIFITY, LOTTERY_XLQY_INFO, LOTTERY_XLQY_ONE, LOTTERY_XLQY_TEN, s_card } from '#game';
import { progress, renewGoals, setProgress, takeGoals } from '../../game/achievements';
import { announce, runs } from '../../game/announcements';
import { cardOfType } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { drawFrom } from '../../game/draws';
import { drawsIn, generalLottery } from '../../game/generalLotteries';
import { atNewDay, ORDER } from '../../game/hooks';
import type { Amount } from '../../game/items';
import { doneSoFar } from '../../game/people';
import { payRankAwards, ranking } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { daily } from '../../game/schedule';
import { dailyState } from '../../game/state';

const KINDS = 5;
const [ACTIVITY, LOTTERY, RANKING] = [721, 11, 151];
const NOTABLE: readonly number[] = [ITEM.premiumMoney, ITEM.callItem];
/** What the first of the simulated players draws in a day. */
const MOST_DRAWS = 320;

const drawn = dailyState('treasureDraws', () => ({ count: 0 }));
const endOf = (r: Realm) => r.store.clock.midnight - HOUR_SECONDS;

/** Once the pet that fragments make has joined, its pieces come in their place. */
function prizeOf(c: Connection, type: number): Amount {
    const [item, count] = drawFrom(c, LOTTERY_XLQY_INFO[type]),
        pet = item === ITEM.firstPetChip && s_card.Ins.QueryByActItem(ITEM.firstPetActivationItem);
    return [pet && cardOfType(c, pet.id) ? s_card.Ins.QueryPiece(pet.id) : item, count];
}

for (let i = 0; i < KINDS; i++) {
    const activity = ACTIVITY + i,
        type = LOTTERY + i,
        isOpen = (r: Realm) => runs(r, activity) && r.now < endOf(r);
    announce(activity, {
        days({ store: { clock } }) {
            const day = clock.day + ((((i - clock.day) % KINDS) + KINDS) % KINDS);
            return [day, day];
        },
        end: endOf,
        owed: c => takeGoals(c, GOAL.treasureDraws + i),
    });
    generalLottery(type, {
        kinds: { 1: DRAW.treasureOne, 10: DRAW.treasureTen, 50: DRAW.treasureFifty },
        freeDraws: 0,
        price(c, count): Amount[] | undefined {
            const price = ({ 1: LOTTERY_XLQY_ONE, 10: LOTTERY_XLQY_TEN, 50: LOTTERY_XLQY_FIFITY } as const)[count]?.[type];
            return isOpen(c) && price ? [[ITEM.premiumMoney, price]] : undefined;
        },
        prize: c => prizeOf(c, type),
        firstWins: ['聽雨客', '小滿', '南山樵夫', '阿青'].map((userName, n) => ({
            userName,
            itemType: NOTABLE[n % 2],
            itemNum: [888, 2][n % 2],
        })),
        isNotable: ([item]) => NOTABLE.includes(item),
        onDraw(c, count) {
            drawn(c).count += count;
            setProgress(c, GOAL.treasureDraws + i, { reached: progress(c, GOAL.treasureDraws + i).reached + count });
        },
    });
    ranking(RANKING + i, (player, r) =>
        !runs(r, activity) ? 0 : player.role ? drawn(player.role).count : doneSoFar(r, player, MOST_DRAWS),
    );
    daily('23:00', r => runs(r, activity) && payRankAwards(r, RANKING + i, '尋寶排行', '今日的尋寶奇緣'));
}

// Each kind begins anew the next time that it runs.
atNewDay(c => {
    for (let i = 0; i < KINDS; i++) drawsIn(c, LOTTERY + i).lotteryNum = 0;
    renewGoals(
        c,
        Array.from({ length: KINDS }, (_, i) => GOAL.treasureDraws + i),
    );
}, ORDER.items);
