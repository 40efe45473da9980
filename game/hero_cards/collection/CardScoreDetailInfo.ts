/*
 * Keeps one card's score as a total plus a record of parts by type, filled from a positional array
 * or from a binary reply. For a reply, `onCardScoreDetailRet` reads the card, total and artifact
 * first, and `parse` then takes the rest. The getters look up single parts in that record.
 */
import { times, type InBuffer } from '#core';
import { CARD_SCORE } from '#game';

/** What a card's score is made of. */
export class CardScoreDetailInfo {
    idCard = 0;
    totalScore = 0;
    /** A god mercenary's artifact; 0 for none. */
    artifactType = 0;
    artifactLev = 0;
    private type2Score: Record<number, number> = {};

    /** As the data service of all servers tells it. */
    static fromWeb(values: readonly number[]): CardScoreDetailInfo {
        // The second value is skipped. One star value goes under both star types, so 30 comes back
        // from either star getter, and summing the record counts it twice.
        const [idCard, , totalScore, skill, quality, level, star, equip, artifactType, artifactLev, amulet] = values,
            { petStar, godStar } = CARD_SCORE,
            type2Score = {
                [CARD_SCORE.skill]: skill,
                [CARD_SCORE.quality]: quality,
                [CARD_SCORE.level]: level,
                [petStar]: star,
                [godStar]: star,
                [CARD_SCORE.equip]: equip,
                [CARD_SCORE.amulet]: amulet,
            };
        return Object.assign(new CardScoreDetailInfo(), { idCard, totalScore, artifactType, artifactLev, type2Score });
    }

    parse(r: InBuffer): void {
        // The instance is reused for later replies, so types absent from the new one must not
        // linger.
        this.type2Score = {};
        times(r.popUint8(), r, () => {
            const type = r.popUint8();
            this.type2Score[type] = r.popUint32();
        });
    }

    /** @param type one of `CARD_SCORE` */
    getScore(type: number): number {
        return this.type2Score[type] ?? 0;
    }

    getQuaScore(): number {
        return this.getScore(CARD_SCORE.quality);
    }

    getLevScore(): number {
        return this.getScore(CARD_SCORE.level);
    }

    getGodStarScore(): number {
        return this.getScore(CARD_SCORE.godStar);
    }

    getEquipScore(): number {
        return this.getScore(CARD_SCORE.equip);
    }

    getAmuleyScore(): number {
        return this.getScore(CARD_SCORE.amulet);
    }

    getPetStarScore(): number {
        return this.getScore(CARD_SCORE.petStar);
    }

    /**
     * `parse` replaces this record, so one fetched earlier keeps the old scores.
     */
    getType2Score(): Readonly<Record<number, number>> {
        return this.type2Score;
    }
}
