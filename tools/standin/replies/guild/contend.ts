// The guild contend: stages by day, fights for forts in the evening, and the boxes afterwards.
import {
    ACT_TYPE,
    ATTR,
    CARD_KIND,
    FAMILY_CONTEND_CFG,
    FORM_TYPE,
    GAIN,
    GM_POS_SORT,
    GUILD_BATTLE_CLEAR_CD_MONEY,
    ITEM,
    OtherGloryFormation,
    s_activity_instance,
    s_map,
    VIP_RIGHT,
} from '#game';
import { MsgVX3, OtherPosInfo, s_guild_contend } from '#late';
import { TEXT } from '#texts';
import { command, on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import { offerAward } from '../../game/battle/awards';
import { refuseMapBattle, sendMapBattle, sendPlayerBattle } from '../../game/battle/reports';
import { bossOf, teamOfPlayer } from '../../game/battle/teams';
import { cardOf, cardsOfKind } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import {
    addPoints,
    contendOf,
    hasBoxRight,
    hasFoughtFor,
    openBox,
    POINTS_PER_STAGE,
    pointsOf,
    sendBoxes,
    sendFights,
    sendForts,
    sendPair,
    settleFort,
} from '../../game/contends';
import { formationOf, isPositionOpen, saveFormations } from '../../game/formations';
import { guildOf, ownGuild } from '../../game/guilds';
import { atNewDay, forVeteran, ORDER } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { inPlaceOf, isHidden, lineup } from '../../game/lineups';
import { findPlayer, playerOf } from '../../game/players';
import { refuse } from '../../game/refuse';
import { attr, setAttr, vipRight } from '../../game/role';
import { isActivityTime } from '../../game/schedule';
import { battleOn } from '../../game/battle/maker';

const { contendLadder: LADDER, contendFort: FORT } = ACT_TYPE;
const FORM = FORM_TYPE.guildContend;

const firstStage = () => s_map.Ins.GetCopyMapIdFirst(LADDER);
const lastStage = () => s_map.Ins.QueryEnd(LADDER)!.id;
const nextStage = (c: Connection) => (progressOf(c, LADDER)?.nPhase || firstStage() - 1) + 1;
const contend = (c: Connection) => contendOf(c, ownGuild(c));
const team = (c: Connection) => teamOfPlayer(playerOf(c), FORM);
const hasTeam = (c: Connection) => formationOf(c, FORM).cards.some(uid => cardOf(c, uid)?.mainType === CARD_KIND.godMercenary);

/** Whether the player takes part: for the guild for which he has won points today, if any. */
function mayTakePart(c: Connection): boolean {
    const guild = ownGuild(c),
        former = hasFoughtFor(c, c.role.id);
    return !!contend(c) && attr(c, ATTR.level) >= FAMILY_CONTEND_CFG.open_lev && (!former || former === guild!.id);
}

// The ladder

activityRule([LADDER], {
    mayFight: (c, map, sweeps) =>
        map.id === nextStage(c) &&
        isActivityTime(c, LADDER) &&
        mayTakePart(c) &&
        (sweeps
            ? sweeps === 1 && progressOf(c, LADDER)?.i64PhaseMax === lastStage() && vipRight(c, VIP_RIGHT.contendSweep) > 0
            : hasTeam(c)),
    team,
    // One sweep passes all stages that are left.
    sweep(c, { id }) {
        const left = Array.from({ length: lastStage() - id + 1 }, (_, i) => s_map.Ins.Query(id + i)!),
            gains = left.flatMap(map => giftOf(map.sweep_gift));
        grant(c, gains, GAIN.contendSweep, () => left.forEach(map => passStage(c, map.id)));
    },
    onWin: (c, map) => passStage(c, map.id),
});

function passStage(c: Connection, map: number): void {
    const i64PhaseMax = Math.max(map, progressOf(c, LADDER)?.i64PhaseMax ?? 0);
    setProgress(c, LADDER, map, { i64PhaseMax, IsPhaseMax: Number(map === lastStage()) });
    const today = contend(c);
    if (today) addPoints(c, today, c.role.id, POINTS_PER_STAGE);
}

atNewDay(c => {
    const best = progressOf(c, LADDER)?.i64PhaseMax;
    if (best) setProgress(c, LADDER, 0, { i64PhaseMax: best, IsPhaseMax: 0 });
    if (attr(c, ATTR.contendBoxRight)) setAttr(c, ATTR.contendBoxRight, 0);
});

// Forts

on(MsgVX3.GuildBattleReq, (c, fort, holder) => {
    const row = s_guild_contend.Ins.Query(fort),
        map = row && s_map.Ins.Query(row.mapId),
        today = contend(c),
        foe = holder ? findPlayer(c, holder) : undefined,
        { interval_time } = s_activity_instance.Ins.Query(FORT)!,
        wait = (progressOf(c, FORT)?.nLastAtkTime ?? 0) + interval_time - c.now;
    const isFair = !!row && !!today && mayTakePart(c) && isActivityTime(c, FORT) && wait <= 0 && nextStage(c) > row.frontId && hasTeam(c);
    if (!isFair || (today.holders[fort]?.id ?? 0) !== holder || (foe && guildOf(c, holder) === ownGuild(c))) {
        refuse(c, TEXT.raceFortChanged);
        return refuseMapBattle(c, row?.mapId ?? 0);
    }
    const battle = battleOn(c, map!, team(c), foe ? teamOfPlayer(foe, FORM) : bossOf(map!)),
        award = battle.isWon ? offerAward(c, { gains: giftOf(map!.boss_gift) }) : 0;
    setProgress(c, FORT, s_map.Ins.GetCopyMapIdFirst(FORT), { nLastAtkTime: c.now });
    settleFort(c, today, fort, c.role.id, battle.isWon);
    if (foe) sendPlayerBattle(c, battle, holder, 0, award);
    else sendMapBattle(c, map!, [battle], award);
});

on(MsgVX3.ClearGuildBattleCDReq, c => {
    if (progressOf(c, FORT)?.nLastAtkTime && pay(c, [[ITEM.money, GUILD_BATTLE_CLEAR_CD_MONEY]]))
        setProgress(c, FORT, s_map.Ins.GetCopyMapIdFirst(FORT), { nLastAtkTime: 0 });
});

on(MsgVX3.QueryOtherExtraFormationReq, (c, id, formation) => {
    const player = findPlayer(c, id);
    if (!player) return;
    const shown = inPlaceOf(player, formation),
        isHiden = isHidden(player, shown),
        { cards, skills } = isHiden ? { cards: [], skills: [] } : lineup(player, shown);
    c.send(
        MsgVX3,
        211,
        OtherPosInfo.of({ idTarget: id, formation: OtherGloryFormation.of({ ftype: formation, cardTypeArr: cards }), skills, isHiden }),
    );
});

// What is asked for

on(MsgVX3.QueryGuildBattleInfo, c => {
    const guild = ownGuild(c),
        former = hasFoughtFor(c, c.role.id);
    sendPair(c, guild);
    c.send(MsgVX3, 213, pointsOf(c, c.role.id));
    // A player who has fought for another guild today can't take part.
    if (former && former !== guild?.id) c.send(MsgVX3, 214);
});
on(MsgVX3.QueryGuildBattleFort, c => sendForts(c, contend(c)));
on(MsgVX3.QueryGuildBattleLogList, c => sendFights(c, contend(c)));
on(MsgVX3.QueryGuildPkBox, c => {
    const guild = ownGuild(c);
    if (guild) sendBoxes(c, guild);
});

on(MsgVX3.ReceiveGuildPkBoxReq, (c, place) => {
    const guild = ownGuild(c),
        gain = guild && openBox(c, guild, c.role.id, place);
    if (!guild) return;
    if (gain) {
        setAttr(c, ATTR.contendBoxRight, 0);
        grant(c, [gain], GAIN.awardWindow);
    } else refuse(c, hasBoxRight(c, guild, c.role.id) ? TEXT.boxOpenedByOther : TEXT.noContestBoxToOpen);
});

forVeteran(c => {
    const formation = formationOf(c, FORM),
        gods = cardsOfKind(c, CARD_KIND.godMercenary);
    GM_POS_SORT.filter(pos => isPositionOpen(c, pos)).forEach((pos, i) => (formation.cards[pos - 1] = gods[i]?.ID ?? 0));
    saveFormations(c, { [FORM]: formation });
}, ORDER.last);

command('contend <stage>', (c, stage) => passStage(c, firstStage() + stage - 1));
