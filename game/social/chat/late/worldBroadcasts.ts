import { escapeMarkup } from '#engine';
import { flag, i32, i64, reply, str, u32, u8, type InBuffer, type Reply } from '#core';
import {
    _MAX_NAMESIZE,
    ACT_TYPE,
    ATTR,
    CARD_KIND,
    CHANNEL,
    CHAT_LINE,
    ChatInfoMgr,
    DynFlag,
    GetCardColorByQua,
    GetEqpPosDesc,
    GetQuaDesc,
    GetSex,
    GUILD_NAME_LEN,
    MainCommon,
    ownAttr,
    PetShowOffMgr,
    s_card,
    s_equip,
    s_map,
    SerTimeMgr,
    SEX_COLOR,
    UIFlyWndMgr,
    ui,
} from '#game';
import { MarriageMgr, TutorMgr } from '#late';
import { TEXT } from '#texts';

const LONG_NAME = str(33),
    NAME = str(_MAX_NAMESIZE);
const SHOWN_SKILL = 1,
    SHOWN_CARDS = [0, 105];
const MAN = { color: SEX_COLOR.man, word: TEXT.him },
    WOMAN = { color: SEX_COLOR.woman, word: TEXT.her };
/** Qualities of artifacts that are announced. */
const FORGED = [55, 56];

const text = (id: number, ...values: unknown[]) => ui.text(id, ...values.map(it => (typeof it === 'string' ? escapeMarkup(it) : it)));
const say = (line: string, channel: number = CHANNEL.all, quality = 0) =>
    ChatInfoMgr.Ins.AddChat('', line, 0, channel, 0, CHAT_LINE.system, { quality });
const isOwn = (player: number) => player === ownAttr(ATTR.id);
const nameOf = (map: number, unknown: number) => s_map.Ins.Query(map)?.name.replace('\n', '') ?? ui.text(unknown);

/** Name, level, position and name of a piece of equipment, as the texts about it take them. */
function pieceOf(owner: string, type: number): unknown[] | null {
    const piece = s_equip.Ins.Query(type);
    return piece ? [owner, piece.lev_req, GetEqpPosDesc(piece.pos_id), piece.name] : null;
}

/** What the server tells everybody of a player's deeds, by its kind. */
export const BROADCASTS = {
    /** A line of looks has grown. */
    1: reply([LONG_NAME, u8, u8], (name, kind, rank) => say(text(TEXT.cardRankNews, name, MainCommon.GetHeroTypeStr(kind), rank, kind))),
    /** The first payment. */
    2: reply([LONG_NAME], name => say(text(TEXT.firstRechargeNews, name))),
    /** A member fights a boss. */
    3: reply([LONG_NAME, u32], (name, map) => say(text(TEXT.bossFightNews, name, nameOf(map, TEXT.unknownBoss), map), CHANNEL.guild)),
    /** Somebody has helped with a boss. */
    4: reply([LONG_NAME, LONG_NAME, u32, flag], (helped, helper, map, isOfGuild) =>
        say(text(TEXT.bossHelpNews, helper, helped, nameOf(map, TEXT.worldBoss)), isOfGuild ? CHANNEL.guild : CHANNEL.all),
    ),
    /** A guild looks for members. */
    5: reply([i64, str(GUILD_NAME_LEN)], (guild, name) => say(text(TEXT.guildRecruitingNews, name, guild))),
    /** A player looks for a tutor. */
    6: reply([i64, NAME], (player, name) => {
        if (!isOwn(player)) return say(text(TEXT.tutorSoughtNews, player, name));
        say(text(TEXT.tutorSought, name));
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.tutorSearchSent);
        TutorMgr.Ins.lastCall = SerTimeMgr.Ins.NowRelSec;
    }),
    /** A card is shown off. */
    7: reply([i64, i64, u8, i32, u8, NAME, NAME, u32], (owner, card, first, second, kind, name, cardName, type) => {
        const isCard = SHOWN_CARDS.includes(kind),
            shown = kind === SHOWN_SKILL ? text(TEXT.cardSkillShown, name, cardName) : isCard ? text(TEXT.cardShown, name, cardName) : '';
        say(text(TEXT.shownCardLink, owner, card, kind, first, second) + shown, CHANNEL.all, isCard ? s_card.Ins.QueryQua(type) : 0);
        if (!isOwn(owner) || !(isCard || shown)) return;
        PetShowOffMgr.Ins.SetLastShowOffTS(SerTimeMgr.Ins.NowRelSec);
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.shownInChat);
    }),
    /** World bosses are there. */
    8: reply([u8], activity =>
        say(
            text(activity === ACT_TYPE.worldBoss ? TEXT.worldBossAppeared : TEXT.strongBossAppeared) +
                text(TEXT.goFightBossLink, activity, 0),
        ),
    ),
    /** Somebody has beaten one. */
    9: reply([u32, NAME], (map, name) => {
        const it = s_map.Ins.Query(map),
            activity = it?.activity_type ?? ACT_TYPE.worldBoss;
        say(
            text(activity === ACT_TYPE.areaBoss ? TEXT.bossFirstBeatenNews : TEXT.bossBeatenNews, name, it?.name ?? '') +
                text(TEXT.goFightBossLink, activity, map),
        );
    }),
    /** A cart was robbed. */
    10: reply([i64, NAME, i64, NAME, u8, i64], (robber, robberName, robbed, name, quality, amount) => {
        if (isOwn(robbed)) return say(text(TEXT.ownEscortRobbed, GetQuaDesc(quality), robberName));
        const who = isOwn(robber) ? ui.text(TEXT.you) : robberName;
        say(text(TEXT.escortRobbedNews, who, name, GetQuaDesc(quality), MainCommon.MoneyFormate(amount)) + text(TEXT.goRobEscortLink));
    }),
    /** A precious cart is on its way. */
    11: reply([i64, NAME, u8], (player, name, quality) => {
        if (!isOwn(player)) say(text(TEXT.escortDepartedNews, name, GetQuaDesc(quality)) + text(TEXT.goRobEscortLink));
    }),
    /** A precious piece was found. */
    12: reply([u32, NAME], (type, name) => {
        const piece = pieceOf(name, type);
        if (!piece) return;
        say(text(TEXT.goldEquipmentGainedNews, ...piece));
        ChatInfoMgr.Ins.AddSys(text(TEXT.goldEquipmentCongratulation, ...piece));
    }),
    /** A precious piece was forged. */
    13: reply([u8, u32, NAME], (value, type, name) => {
        const piece = pieceOf(name, type);
        if (piece && FORGED.includes(value)) say(text(TEXT.goldEquipmentForgedNews, ...piece));
    }),
    /** A single player looks for a spouse, in one of several ways. */
    14: reply([i64, NAME, u8, u32], (player, name, way, look) => {
        if (isOwn(player)) {
            say(text(TEXT.mateSoughtPlain + way - 1, name));
            UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.mateSearchSent);
            MarriageMgr.Ins.setBrdTime(SerTimeMgr.Ins.NowRelSec);
            return;
        }
        const { color, word } = GetSex(look) === 1 ? MAN : WOMAN;
        say(text(TEXT.mateSoughtPlainNews + way - 1, player, name, color, ui.text(word)));
    }),
    /** A rare prize was drawn. */
    15: reply([NAME, u8], (name, prize) => {
        const prizeName = ui.text(TEXT.lotteryPrizeTop + prize);
        say(text(TEXT.lotteryPrizeNews, name, prizeName));
        ChatInfoMgr.Ins.AddSys(text(TEXT.lotteryPrizeCongratulation, name, prizeName));
    }),
    /** A card has gained a star. */
    16: reply([NAME, u32, u8], (name, type, star) => {
        const card = s_card.Ins.Query(type);
        if (!card) return;
        const id = card.mainType === CARD_KIND.godMercenary ? TEXT.godStarUpNews : TEXT.petStarUpNews;
        say(text(id, name, GetCardColorByQua(s_card.Ins.QueryQua(type)), s_card.Ins.QueryName(type), star));
    }),
} satisfies Record<number, Reply<any>>;

/** Adds a broadcast to the chat. One that comes before the tables is dropped. */
export function AddWorldBroadCast(kind: number, r: InBuffer): void {
    if (DynFlag.isAllCfgLoaded) (BROADCASTS as Record<number, Reply<any> | undefined>)[kind]?.handle(r);
}
