// The rankings of the week, which all servers share.
import { WEEKDAY } from '../../game/Clock';
import { doneSoFar } from '../../game/people';
import { payRankAwards, ranking } from '../../game/rankings';
import { daily } from '../../game/schedule';
import { isThisWeek, weekItem } from '../../game/weeks';

/** Rewarded activities with the types of their rankings, and what the strongest simulated player does in a week. */
const RANKED: [firstActivity: number, firstType: number, most: number, name: string][] = [
    [21, 204, 600, '召喚'],
    [51, 212, 60, '探險'],
];

for (const [firstActivity, firstType, most, name] of RANKED)
    for (let i = 0; i < 4; i++) {
        const id = firstActivity + i,
            type = firstType + i;
        ranking(
            type,
            (player, r) => (!isThisWeek(r, id) ? 0 : player.role ? weekItem(player.role, id).value : doneSoFar(r, player, most, 'week')),
            {
                isShared: true,
                paysTakingPart: true,
            },
        );
        daily('24:00', r => isThisWeek(r, id) && payRankAwards(r, type, `${name}排名獎勵`, `本週的${name}排名`), [WEEKDAY.sunday]);
    }
