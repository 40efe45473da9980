// The guards, who stand where a war has no player to fight.
import { MOCK_SWEEP_PLAYER_INFO, ToptenzUserTraCard, TROOP, TRUP_TYPE2FORM_TYPES } from '#game';
import { MAX_MSB_PK_TEAM_NUM, MSB_PK_ROBOT_FORMATION, SERVER_WAR_ROBOT, ServerWarTarget, SingleTrupGloryFormation } from '#late';

/** Higher ids are players. */
const LAST_GUARD = 3;

export const isGuard = (id: number): boolean => id <= LAST_GUARD;

/** A guard of the server war; his number is that of his slot and of his stars. */
export function guardOf(slot: number): ServerWarTarget | undefined {
    const guard = SERVER_WAR_ROBOT[slot];
    return (
        guard &&
        Object.assign(new ServerWarTarget(), {
            szName: guard.szName,
            u8UserLev: Number(guard.u8UserLev),
            nGsid: Number(guard.nGsid),
            nBattlePower: Number(guard.nBattlePower),
            u32LookFace: guard.u32LookFace,
            jobQuality: guard.jobQuality,
        })
    );
}

/** His three teams, in the order of the fights. Each is as strong as he is said to be. */
export function teamsOfGuard(slot: number): SingleTrupGloryFormation[] {
    const { posArr, hiddenInfo } = MSB_PK_ROBOT_FORMATION[slot]!,
        { u32LookFace: lookFace, jobQuality, nBattlePower } = guardOf(slot)!;
    return Array.from({ length: MAX_MSB_PK_TEAM_NUM }, (_, i) =>
        Object.assign(SingleTrupGloryFormation.ofCards(0, posArr[i + 1]!, nBattlePower, hiddenInfo[i + 1]), {
            preferLocal: true,
            lookFace,
            jobQuality,
            ftype: TRUP_TYPE2FORM_TYPES[TROOP.serverWar]![i],
        }),
    );
}

/** The guard of the weekly war, who falls without a show. */
export function weeklyGuard(): ServerWarTarget {
    const { roleInfo, trainCard } = MOCK_SWEEP_PLAYER_INFO;
    return Object.assign(new ServerWarTarget(), roleInfo, { trainCard: ToptenzUserTraCard.of(trainCard) });
}
