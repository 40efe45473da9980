// The guilds' race: forts, attacks, replays and boxes, and what the web service knows of the player's guild.
import { BATTLE_RESULT, CARD_KIND, FAMILY_RACE_CFG, GAIN, GM_POS_SORT, PET_POS, RANK_TYPE, TROOP, TRUP_TYPE2FORM_TYPES } from '#game';
import { TEXT } from '#texts';
import { AttackTeams, FAMILY_RACE_SERVER_WAR_ROBOT, MSB_GUILD_PK_DUMMY_ID, MsgVXBranch } from '#late';
import { on } from '../../game/answers';
import { offerAward } from '../../game/battle/awards';
import { sendSeries } from '../../game/battle/reports';
import { cardsOfKind } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { formationOf, isPositionOpen, saveFormations } from '../../game/formations';
import { findGuild, ownGuild, powerOf } from '../../game/guilds';
import { forVeteran, ORDER } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { lineup } from '../../game/lineups';
import { findPlayer, playerOf } from '../../game/players';
import {
    attack,
    attackRecord,
    attacksOf,
    isRaceTime,
    mayAttack,
    openRaceBox,
    raceOf,
    raceOfGuild,
    roundsOf,
    sendRaceBoxes,
    sendRaceForts,
    sendRival,
    sendSkill,
    type Attack,
} from '../../game/races';
import { refuse } from '../../game/refuse';
import { onCrossServer } from '../../http/crossServer';

const FORMATIONS = TRUP_TYPE2FORM_TYPES[TROOP.guildRace]!;
const DONE = 0,
    REFUSED = 1;

const race = (c: Connection) => raceOf(c, ownGuild(c));

on(MsgVXBranch.AskMsbGuildPkMatchId, c => {
    const today = race(c);
    sendRival(c, today);
    c.send(MsgVXBranch, 26, today ? attacksOf(today, c.role.id) : 0);
});
on(MsgVXBranch.AskQueryMsbGuildPkNodeInfo, (c, isOwn) => sendRaceForts(c, race(c), isOwn));
on(MsgVXBranch.AskMsbGuildPkSkill, c => sendSkill(c, race(c)));
on(MsgVXBranch.AskMsbGuildPkBox, c => sendRaceBoxes(c, race(c)));

// Attacks

on(MsgVXBranch.AskProcessMsbGuildPkNodeReq, (c, fort, stars) => {
    const today = race(c);
    if (!today || !isRaceTime(c) || !mayAttack(today, c.role.id, fort, stars)) return c.send(MsgVXBranch, 14, REFUSED);
    const gift = FAMILY_RACE_CFG.star_gifts[today.rival[fort - 1].stars],
        { battles, isWon, entry } = attack(c, today, playerOf(c), fort, stars);
    c.send(MsgVXBranch, 14, DONE);
    c.send(MsgVXBranch, 26, attacksOf(today, c.role.id));
    sendSeries(c, battles, fort, RANK_TYPE.guildRace, offerAward(c, { gains: isWon ? giftOf(gift) : [] }), TROOP.guildRace, won(entry));
});

/** Rounds won by the winner; 0 for a defeat. */
function won({ results }: Attack): number {
    const wins = String(results)
        .split('')
        .filter(it => Number(it) === BATTLE_RESULT.WIN).length;
    return wins > 1 ? wins : 0;
}

const attackOf = (c: Connection, fort: number, record: number) => race(c)?.attacks.find(it => it.fort === fort && it.id === record);

on(MsgVXBranch.AskQueryMsbGuildPkNodeRecordList, (c, fort) =>
    c.send(
        MsgVXBranch,
        16,
        fort,
        race(c)
            ?.attacks.filter(it => !fort || it.fort === fort)
            .map(attackRecord) ?? [],
    ),
);

on(MsgVXBranch.AskMsgvxbranchQueryPkNodeRecordDetailReq, (c, fort, record) => {
    const entry = attackOf(c, fort, record),
        player = entry && findPlayer(c, entry.player);
    if (!player) return;
    const teams = entry.cards ?? FORMATIONS.map(type => lineup(player, type).cards);
    const detail = AttackTeams.of({
        fortID: fort,
        recordID: record,
        nStar: entry.stars,
        nResFlag: entry.results,
        idUser: entry.player,
        petType: teams[0][PET_POS - 1],
        cards: teams.flatMap(cards => GM_POS_SORT.map(pos => cards[pos - 1])),
    });
    c.send(MsgVXBranch, 19, detail);
});

on(MsgVXBranch.AskReplayMsbGuildPkReq, (c, fort, record) => {
    const entry = attackOf(c, fort, record);
    if (!entry) return refuse(c, TEXT.stateChanged);
    sendSeries(c, roundsOf(c, race(c)!, entry), fort, RANK_TYPE.guildRace, offerAward(c, { gains: [] }), TROOP.guildRace, won(entry));
});

on(MsgVXBranch.AskEMsbGuildPkBoxReq, (c, place) => {
    const today = race(c),
        gain = today && openRaceBox(c, today, c.role.id, place);
    c.send(MsgVXBranch, 23, gain ? DONE : REFUSED);
    if (gain) grant(c, [gain], GAIN.toasts);
});

// What the rival's server knows

onCrossServer('get_guild_pk_info', (r, { guildid }) => {
    const guild = findGuild(r, Number(guildid));
    return guild ? { info: [guild.id, guild.name, r.serverId, powerOf(r, guild)] } : { code: 10 };
});

onCrossServer('get_guild_pk_node_info', (r, { guildid }) => {
    const forts = raceOfGuild(r, Number(guildid))?.own ?? [];
    return {
        node: forts.map(({ defender }, i) => {
            const { name = '', look = 0, power = 0 } = findPlayer(r, defender) ?? {};
            return [i + 1, defender, name, look, power];
        }),
        star: forts.map(it => it.stars),
    };
});

onCrossServer('get_guild_pk_record', (r, { guildid, nodeid }) => {
    const fort = Number(nodeid),
        attacks = raceOfGuild(r, Number(guildid))?.defences.filter(it => !fort || it.fort === fort) ?? [];
    return {
        record: attacks.map(entry => {
            const { szName, u32LookFace, nBattlePower } = FAMILY_RACE_SERVER_WAR_ROBOT[entry.fort]!;
            return [entry.fort, MSB_GUILD_PK_DUMMY_ID, szName, u32LookFace, nBattlePower, entry.stars, won(entry)];
        }),
    };
});

forVeteran(c => {
    const gods = cardsOfKind(c, CARD_KIND.godMercenary),
        open = GM_POS_SORT.filter(pos => isPositionOpen(c, pos));
    const teams = FORMATIONS.map((type, team) => {
        const formation = formationOf(c, type);
        open.forEach((pos, i) => (formation.cards[pos - 1] = gods[FORMATIONS.length * i + team]?.ID ?? 0));
        return [type, formation] as const;
    });
    saveFormations(c, Object.fromEntries(teams));
}, ORDER.last);
