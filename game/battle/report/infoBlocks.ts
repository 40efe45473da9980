// The header of a battle report and the blocks that describe its fighters. Client and server use the same declarations.
import { CacheNew, MsgRecord, flag, i32, i64, many, rec, row, text, u16, u32, u8, type Field } from '#core';
import { CAMP_POS_OFFSET, MAX_BTL_NAME_NUM, ML_FORMATION_MAX_NUM, fighterElements, fighterPos, rankingPlace } from '#game';

/** One fighter. In a unit's camps `pos` is the slot alone. */
export class BattleCard extends MsgRecord({ card_type: i32, pos: fighterPos, hp: i64, mp: i64, max_hp: i64, max_mp: i64, soul_lev: u8 }) {
    id = 0;
    rankLev = 0;

    get camp(): number {
        return this.pos < CAMP_POS_OFFSET ? 1 : 2;
    }
    get real_pos(): number {
        return this.pos % CAMP_POS_OFFSET;
    }
}

const pooledCard: Field<BattleCard> = {
    ...rec(BattleCard),
    read(r) {
        const card = CacheNew(BattleCard);
        card.parse(r);
        card.rankLev = 0;
        return card;
    },
};
export const FORM_BLOCK = many(u8, pooledCard);

export class FormExBlock extends MsgRecord({ pos: fighterPos, card_type: i32 }) {}

/** One look of a fighter; its train type is the look's `CARD_KIND`. */
export class BattleTrainInfo extends MsgRecord({ trainType: u8, nRankLev: u8, nCardType: i32 }) {}

export class TrainInfoBlock extends MsgRecord({
    pos: fighterPos,
    vipLev: u8,
    jobQuality: u8,
    gloryTypeId: i64,
    gloryLimiTime: i64,
    looks: many(u8, rec(BattleTrainInfo)),
}) {}

export class TrainInfoExtBlock extends MsgRecord({ pos: fighterPos, decorationCard: u32 }) {}

const NAME = text(u8),
    NAME_PLACES = row(MAX_BTL_NAME_NUM, fighterPos);

/** At most `MAX_BTL_NAME_NUM` names. */
export const NAME_BLOCK: Field<{ pos: number; name: string }[]> = {
    read(r) {
        r.popUint8();
        const count = r.popUint8();
        return NAME_PLACES.read(r)
            .slice(0, count)
            .map(pos => ({ pos, name: NAME.read(r) }));
    },
    write(w, all) {
        w.pushUint8(0);
        w.pushUint8(all.length);
        NAME_PLACES.write(
            w,
            all.map(it => it.pos),
        );
        for (const { name } of all) NAME.write(w, name);
    },
};

/** For each slot of a camp the hero it belongs to, -1 for none. */
export class BtlDescInfo extends MsgRecord({ isCamp2: flag, posHeroPos: row(ML_FORMATION_MAX_NUM, fighterPos) }) {}

export class BattlePetInfo extends MsgRecord({
    pos: fighterPos,
    petflag: u8,
    petEles: fighterElements,
    pointPos: rankingPlace,
    rankLev: i32,
    idCard: i64,
}) {}
export const PET_BLOCK = many(u8, rec(BattlePetInfo));

export class BattleGmInfo extends MsgRecord({ pos: fighterPos, pointPos: rankingPlace, idCard: i64, rankLev: u16 }) {}
export const GM_BLOCK = many(u8, rec(BattleGmInfo));
