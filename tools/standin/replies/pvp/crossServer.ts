// Players and their formations, as the data service of all servers tells them.
import {
    AMULETNUM,
    AMULETSKILLNUM,
    CARD_ATTR,
    CARD_SCORE,
    D_CARD_SKILL_SKILL_MAX,
    FORM_TYPE,
    GLORY_FORMATION_MAX_CARD_NUM,
    PK_TARGETS,
    RANK_TYPE,
    TALENT_SKILL_NUM_MAX,
    TRUP_TYPE2FORM_TYPES,
} from '#game';
import { ServerWarTarget } from '#late';
import { cardAttr, cardName, scoresOf, type Card } from '../../game/cards';
import { lineup, troopOfPlayer } from '../../game/lineups';
import { findPlayer, userInfo, type Player } from '../../game/players';
import { rankList } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { onCrossServer } from '../../http/crossServer';

function webPlayer(r: Realm, player: Player): unknown[] {
    const { server } = player;
    return ServerWarTarget.of({ ...userInfo(r, player), nGsid: server } as Partial<ServerWarTarget>).toWeb();
}

onCrossServer(
    'get_user_detail',
    (r, fields) => {
        const players = Array.from({ length: PK_TARGETS }, (_, i) => findPlayer(r, Number(fields[`idTarget${i + 1}`])) ?? []).flat();
        const formation = (player: Player) => [player.id, ...player.cards, ...lineup(player, FORM_TYPE.main).skills];
        return { phase: Number(fields.phase), target_list: players.map(it => (fields.isformation ? formation(it) : webPlayer(r, it))) };
    },
    false,
);

/** Hidden cards stay on the server, which sends these instead. */
const HIDDEN = Array<number>(GLORY_FORMATION_MAX_CARD_NUM).fill(0);

onCrossServer('get_extra_formation', (r, { userid, efbtype, type }) => {
    const player = findPlayer(r, Number(userid)),
        troop = Number(efbtype),
        order = Number(type),
        types = TRUP_TYPE2FORM_TYPES[troop];
    if (!player || !types || !types[order - 1]) return { code: 10 };
    const { orders, hides } = troopOfPlayer(player, troop),
        index = orders.indexOf(order),
        { cards, skills, power } = lineup(player, types[index]);
    return { efbtype: troop, info: [player.id, hides[index], power, order, ...(hides[index] ? HIDDEN : cards), ...skills] };
});

// Cards

const KINDS = { pet: RANK_TYPE.crossPetScores, sj: RANK_TYPE.crossGodScores };
const MAX_SHOWN = 5;
/** The types and marks of two amulets, of which only the skills are told. */
const NO_AMULETS = [0, 0, 0, 0];

for (const [kind, type] of Object.entries(KINDS)) {
    onCrossServer(`query_${kind}_score_toptenz`, r => ({
        info: rankList(r, type)
            .slice(0, MAX_SHOWN)
            .map(({ card, player, value }) => ({
                ObjId: card!.ID,
                ObjName: cardName(card!),
                UserId: player.id,
                Value: value,
                Value2: cardAttr(card!, CARD_ATTR.rank),
            })),
    }));
    onCrossServer(`get_${kind}_score_toptenz_list`, r => {
        const list = rankList(r, type);
        return { info: list.map(it => it.card!.ID), lowest: list.at(-1)?.value ?? 0 };
    });
}

/** The ranked cards that a question names. */
function askedCards(r: Realm, fields: Record<string, string>): Card[] {
    const ranked = Object.values(KINDS).flatMap(type => rankList(r, type));
    return Array.from({ length: MAX_SHOWN }, (_, i) => ranked.find(it => it.card?.ID === Number(fields[`id${i + 1}`]))?.card ?? []).flat();
}

/** What a card's score is made of. The artifact itself isn't told, nor are the amulets. */
onCrossServer('get_card_score_detail', (r, fields) => ({
    info: askedCards(r, fields).map(card => {
        const scores = scoresOf(card),
            stars = scores[CARD_SCORE.godStar] + scores[CARD_SCORE.petStar],
            parts = [scores[CARD_SCORE.skill], scores[CARD_SCORE.quality], scores[CARD_SCORE.level], stars],
            gear = [scores[CARD_SCORE.equip], 0, 0, scores[CARD_SCORE.amulet]];
        return [card.ID, card.TypeID, cardAttr(card, CARD_ATTR.score), ...parts, ...gear];
    }),
}));

onCrossServer('get_card_skill_shown', (r, fields) => {
    const run = (card: Card, first: number, count: number) => Array.from({ length: count }, (_, i) => cardAttr(card, first + i));
    return {
        info: askedCards(r, fields).map(card => {
            const skills = [
                ...run(card, CARD_ATTR.mainSkill, D_CARD_SKILL_SKILL_MAX + 1),
                ...run(card, CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX),
            ];
            return {
                defaultSkill: [card.ID, card.TypeID, ...skills, cardAttr(card, CARD_ATTR.talentSlots), 0],
                sjAmuletSkill: [...NO_AMULETS, ...run(card, CARD_ATTR.firstAmuletSkill, AMULETNUM * AMULETSKILLNUM)],
            };
        }),
    };
});
