// The rankings of the week, which all servers share.
import { doneSoFar } from '../../game/people';
import { payRankAwards, ranking } from '../../game/rankings';
import { daily } from '../../game/schedule';
import { isThisWeek, weekItem } from '../../game/weeks';

/** Rewarded activities with the types of their rankings, and what the strongest simulated player does in a week. */
const RANKED: [firstActivity: number, firstType: number, most: number][] = [
    [21, 204, 600],
    [51, 212, 60],
];

for (const [firstActivity, firstType, most] of RANKED)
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
        daily('24:00', r => isThisWeek(r, id) && payRankAwards(r, type, '本週排行', '這是您在本週排行中獲得的獎勵。'), [7]);
    }
