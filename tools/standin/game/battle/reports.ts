// The three ways in which battles are sent. Each takes the award's id, 0 for none.
import { rec, type Field } from '#core';
import {
    BATTLE_RESULT,
    BATTLE_TYPE,
    BattleCard,
    BattleGmInfo,
    BattleHeader,
    BattlePetInfo,
    BattleTrainInfo,
    BtlDescInfo,
    CARD_KIND,
    ElementInfo,
    EVENT_STREAM,
    FORM_BLOCK,
    GM_BLOCK,
    MAX_BTL_NAME_NUM,
    ML_FORMATION_MAX_NUM,
    MsgH5,
    MsgML,
    NAME_BLOCK,
    PET_BLOCK,
    s_card,
    TrainInfoBlock,
    TrainInfoExtBlock,
    type s_map_item,
} from '#game';
import { body, type Connection } from '../Connection';
import { maxHpOf, MP, posOf, type Battle } from './maker';

/** Stands in place of a position. */
const NOBODY = -1;
/** Records that surely fit into one packet. */
const RECORDS_PER_PACKET = 2000;

const block = <T>(field: Field<T>, value: T) => body(w => field.write(w, value));
const pieces = <T>(list: T[], size: number) =>
    Array.from({ length: Math.ceil(list.length / size) }, (_, i) => list.slice(i * size, (i + 1) * size));

function sendBlocks(c: Connection, { own, foes, records }: Battle): void {
    const all = [own, foes].flatMap((side, i) =>
            side.map(it => ({ ...it, pos: posOf(i + 1, it.slot), kind: s_card.Ins.Query(it.card)?.mainType })),
        ),
        named = all.filter(it => it.name),
        owned = (kind: number) => all.filter(it => it.id && it.kind === kind),
        cardOf = ({ pos, id, rank = 1 }: (typeof all)[number]) => ({ pos, idCard: id, rankLev: rank });
    const cards = all.map(it =>
        BattleCard.of({
            card_type: it.card,
            pos: it.pos,
            hp: it.hp ?? maxHpOf(it),
            mp: MP.start,
            max_hp: maxHpOf(it),
            max_mp: MP.full,
            soul_lev: it.soul ?? 0,
        }),
    );
    c.send(MsgML, 22, block(FORM_BLOCK, cards));
    for (const { pos, looks = {}, vip = 0, jobQuality = 0, headRing } of all.filter(it => it.kind === CARD_KIND.hero)) {
        const worn = Object.entries(looks).map(([kind, it]) =>
            BattleTrainInfo.of({ trainType: Number(kind), nRankLev: it.rank, nCardType: it.card }),
        );
        const info = TrainInfoBlock.of({
            pos,
            vipLev: vip,
            jobQuality,
            gloryTypeId: headRing?.card ?? 0,
            gloryLimiTime: headRing?.endsAt ?? 0,
            looks: worn,
        });
        c.send(MsgML, 24, block(rec(TrainInfoBlock), info));
    }
    // Plate and name stick only to a fighter that an earlier block has described.
    for (const { pos, plate = 0 } of named)
        c.send(MsgML, 25, block(rec(TrainInfoExtBlock), TrainInfoExtBlock.of({ pos, decorationCard: plate })));
    for (const some of pieces(named, MAX_BTL_NAME_NUM))
        c.send(
            MsgML,
            26,
            block(
                NAME_BLOCK,
                some.map(it => ({ pos: it.pos, name: it.name! })),
            ),
        );
    for (const some of pieces(records, RECORDS_PER_PACKET)) c.send(MsgML, 27, block(EVENT_STREAM, some));
    [own, foes].forEach((side, i) => {
        const posHeroPos = Array<number>(ML_FORMATION_MAX_NUM).fill(NOBODY);
        for (const { slot, leader } of side) if (leader !== undefined) posHeroPos[slot] = posOf(i + 1, leader);
        if (posHeroPos.some(pos => pos !== NOBODY))
            c.send(MsgML, 28, block(rec(BtlDescInfo), BtlDescInfo.of({ isCamp2: i === 1, posHeroPos })));
    });
    c.send(
        MsgML,
        29,
        block(
            PET_BLOCK,
            owned(CARD_KIND.mercenary).map(it =>
                BattlePetInfo.of({
                    ...cardOf(it),
                    petflag: Number(!!it.isVariant),
                    petEles: (it.elements ?? []).map(([u8Type, u32Val]) => ElementInfo.of({ u8Type, u32Val })),
                }),
            ),
        ),
    );
    c.send(
        MsgML,
        30,
        block(
            GM_BLOCK,
            owned(CARD_KIND.godMercenary).map(it => BattleGmInfo.of(cardOf(it))),
        ),
    );
}

const sendHeaderRecord = (c: Connection, values: Partial<BattleHeader>) =>
    c.send(MsgH5, 51, block(rec(BattleHeader), BattleHeader.of(values)));

function sendHeader(c: Connection, { isWon, rounds }: Battle, idTarget: number, nTopType: number, isShown = true): void {
    sendHeaderRecord(c, { idTarget, nTopType, u8Win: Number(isWon), nTotalRound: rounds, bSendReport: isShown });
}

type FoughtMap = Pick<s_map_item, 'id' | 'max_round'>;

/** @param isShown false goes straight to the result */
export function sendMapBattle(c: Connection, { id, max_round }: FoughtMap, waves: Battle[], awardId: number, isShown = true): void {
    for (const wave of waves) {
        c.send(MsgML, 1, 0, awardId, Number(wave.isWon), max_round, BATTLE_TYPE.map, id, 0, isShown);
        sendBlocks(c, wave);
        c.send(MsgML, 31);
    }
    c.send(MsgML, 32, awardId);
}

/** @param code one that `ShowMoudelError` may know */
export function refuseMapBattle(c: Connection, map: number, code = 1): void {
    c.send(MsgML, 1, code, 0, 0, 0, BATTLE_TYPE.map, map, 0, false);
}

/** @param isShown without it the result comes at once */
export function sendPlayerBattle(c: Connection, battle: Battle, target: number, topType: number, awardId: number, isShown = true): void {
    sendHeader(c, battle, target, topType, isShown);
    sendBlocks(c, battle);
    c.send(MsgML, 31);
    c.send(MsgML, 32, awardId);
}

/** @param code one that `ShowComModuleErr` may know */
export function refusePlayerBattle(c: Connection, topType: number, code: number): void {
    sendHeaderRecord(c, { nErr: code, nTopType: topType });
}

/** The results of a series: a digit for each battle, the first in the units. */
export const resultsOf = (battles: readonly { isWon: boolean }[]): number =>
    battles.reduce((sum, it, i) => sum + (it.isWon ? BATTLE_RESULT.WIN : BATTLE_RESULT.LOSE) * 10 ** i, 0);

/** Up to three battles with one award after the last. @param isShown without it the result comes at once */
export function sendSeries(
    c: Connection,
    battles: Battle[],
    target: number,
    topType: number,
    awardId: number,
    trupType = 0,
    extVal = 0,
    isShown = true,
): void {
    c.send(MsgML, 33);
    for (const battle of battles) {
        sendHeader(c, battle, target, topType, isShown);
        sendBlocks(c, battle);
        c.send(MsgML, 34);
    }
    c.send(MsgML, 35, resultsOf(battles), extVal, trupType, awardId);
}
