import { CARD_ATTR, CARD_KIND, GM_UP_COST_ITEM1, GOD_TAB, GodMerMgr, ITEM, MsgVX, PROMOTION, rankCeiling, ui, WND } from '#game';
import { WndNewModel } from '#late';
import { cardOf, held, type Play, type Plays } from '#play';

const GOD = 24000001,
    CHIP = 60501;
/** The veteran's cards: a god mercenary of rank 85, and a pet. */
const YOUNG_GOD = 24000008,
    PET = 3000059,
    PET_CHIP = 83000059,
    WING = 4000001;
const about =
    (id: number, type = YOUNG_GOD) =>
    () =>
        ui.openFor(id, cardOf(type));
const INFO = WND.godMercenaryInfo;

async function openGod(p: Play): Promise<void> {
    await p.pauseFights();
    await p.openGod();
    await p.shown(INFO);
}

export default {
    samples: {
        [WND.skillTip]: () => ui.openFor(WND.skillTip, 2101002, CARD_KIND.godMercenary, CARD_ATTR.mainSkill, true),
        [WND.talentTip]: () => ui.openFor(WND.talentTip, 1, cardOf(GOD).ID),
        [WND.lockedSkillSlotTip]: () => ui.openFor(WND.lockedSkillSlotTip, 0, 121),
        [WND.cardSkillUpgrade]: () => ui.openFor(WND.cardSkillUpgrade, cardOf(GOD).GetAttr(CARD_ATTR.firstTalent), cardOf(GOD).ID, GOD),
        [WND.raceSkillTip]: () => ui.openFor(WND.raceSkillTip, 2121001, cardOf(GOD).ID, CARD_ATTR.firstExtSkill + 1),
        [WND.raceSkillChoice]: () => ui.openFor(WND.raceSkillChoice, cardOf(GOD).ID, CARD_ATTR.firstExtSkill),
        [WND.skillLearning]: () => ui.openFor(WND.skillLearning, GOD),
        [WND.learnedSkillAttributes]: () => ui.openFor(WND.learnedSkillAttributes, GOD),
        [WND.elementBuffTip]: () => ui.openFor(WND.elementBuffTip, 1, 2, true),
        [WND.soulLevelPreview]: () => ui.openFor(WND.soulLevelPreview, YOUNG_GOD),
        [WND.soulLevelShortPreview]: () => ui.openFor(WND.soulLevelShortPreview, PET),
        [WND.nextStarTip]: about(WND.nextStarTip),
        [WND.soulRankUp]: () => ui.openFor(WND.soulRankUp, YOUNG_GOD),
        [WND.soulRankShow]: about(WND.soulRankShow),
        [WND.promotionShowSecond]: about(WND.promotionShowSecond, PET),
        [WND.starUnlockShow]: about(WND.starUnlockShow),
        [WND.starLevelUp]: () => ui.openFor(WND.starLevelUp, GOD),
        [WND.starLevelTable]: about(WND.starLevelTable),
        [WND.starLevelShow]: {
            async open(p) {
                ui.openFor(WND.starLevelUp, GOD);
                await p.tap(WND.starLevelUp, 'go');
                await p.shown(WND.starLevelShow);
            },
            mayDiffer: ['crest'],
        },
        [WND.godMercenaryRebirth]: about(WND.godMercenaryRebirth, 24000004),
        [WND.highestRankNotice]: about(WND.highestRankNotice, 24000003),
        [WND.newLookNotice]: about(WND.newLookNotice),
        [WND.skillSlotNotice]: about(WND.skillSlotNotice),
        [WND.talentBoxNotice]: () => ui.openFor(WND.talentBoxNotice, cardOf(YOUNG_GOD), 2),
        [WND.cardGainedNotice]: () => ui.openFor(WND.cardGainedNotice, PET),
        [WND.chipUnlockedNotice]: () => ui.openFor(WND.chipUnlockedNotice, 4801),
        [WND.promotionShow]: () => {
            WndNewModel.Ins.SetCardInfo(cardOf(WING));
            ui.openFor(WND.promotionShow, PROMOTION.rank);
        },
        [WND.rankUpTip]: about(WND.rankUpTip, WING),
        [WND.nextLookTip]: () => ui.openFor(WND.nextLookTip, YOUNG_GOD, cardOf(YOUNG_GOD)),
        [WND.cardAttributes]: about(WND.cardAttributes, PET),
        [WND.cardCreation]: async p => {
            await p.command('item 12002000 25');
            ui.openFor(WND.cardCreation);
        },
        [WND.cardPainting]: () => ui.openFor(WND.cardPainting, GOD),
        [WND.collectionBonus]: () => ui.openFor(WND.collectionBonus, CARD_KIND.godMercenary),
        [WND.handbooks]: () => ui.openFor(WND.handbooks, 1),
        [WND.godMercenaryHandbook]: () => ui.openFor(WND.handbooks, 1),
        [WND.artifactHandbook]: () => ui.openFor(WND.handbooks, 2),
        [WND.skillHandbook]: () => ui.openFor(WND.skillHandbook, 1, GOD),
    },
    ways: {
        'the promotion show presents a badge, the hero and a pet': async p => {
            WndNewModel.Ins.SetCardInfo(cardOf(PET));
            WndNewModel.Ins.SetOtherType(1);
            for (const kind of [PROMOTION.activeEquip, PROMOTION.heartSkill, PROMOTION.variation, PROMOTION.petLook]) {
                ui.openFor(WND.promotionShow, kind);
                await p.shown(WND.promotionShow);
                await p.wait(400);
                p.equal(!!p.part(WND.promotionShow, 'rank').text, true, `The caption of kind ${kind}`);
                await p.picture(`promotion ${kind}`);
                await p.close(WND.promotionShow);
            }
        },

        'the preview raises a pet and leads a god mercenary to its page; the handbooks open an artifact and a painting': {
            role: 'novice',
            commands: ['level 90', `card ${GOD} 21`, `card ${PET} 16`, `item ${PET_CHIP} 200`, 'item 101 1000000'],
            play: async p => {
                ui.openFor(WND.godMercenaryMain, GOD_TAB.stars, GOD);
                await p.tap(WND.godMercenaryStars, 'stars.star_up_look');
                await p.tap(WND.soulLevelPreview, 'step.g1.skill_up');
                await p.reads('2級', WND.skillTip);
                await p.close(WND.skillTip);
                await p.tap(WND.soulLevelPreview, 'go');
                await p.shown(INFO);

                await p.tap(WND.godMercenaryMain, 'rbt5');
                await p.tap(WND.godMercenaryGear, 'handbook');
                await p.tap(await p.row(WND.artifactHandbook, 'list'));
                await p.reads('（1級啟用）', WND.artifactPreviewTip);
                await p.close(WND.artifactPreviewTip);
                await p.tap(WND.handbooks, 'shen_jiang');
                await p.gone(WND.artifactHandbook);
                await p.tap(await p.row(WND.godMercenaryHandbook, 'list_1'));
                await p.tap(WND.cardPreview, 'btn_right');
                await p.tap(WND.cardPreview, 'button_tu');
                await p.reads('玄冰女帝', WND.cardPainting);
                for (const id of [WND.cardPainting, WND.cardPreview, WND.handbooks, WND.godMercenaryMain]) await p.close(id);

                ui.openFor(WND.soulLevelPreview, PET);
                await p.tap(WND.soulLevelPreview, 'go');
                await p.until(() => cardOf(PET).soulLevel === 1);
            },
        },

        'a god mercenary with ten lit sub-stars needs no star level for its star': {
            role: 'novice',
            commands: ['level 90', `card ${GOD} 141`, `item ${CHIP} 20`, 'item 919 70'],
            play: async p => {
                const card = cardOf(GOD);
                MsgVX.AskGMStarUp(card.ID, 10, false).send();
                await p.until(() => GodMerMgr.Ins.CanStarUp(GOD));
                ui.openFor(WND.soulRankUp, GOD);
                await p.tap(WND.soulRankUp, 'go');
                await p.until(() => card.soulLevel === 7);
            },
        },

        'a god mercenary gains a soul level and a star level, and its rebirth returns what was shown': {
            role: 'novice',
            commands: ['level 90', `card ${GOD} 81`, `item ${CHIP} 500`, 'item 64 5'],
            play: async p => {
                await openGod(p);
                const card = cardOf(GOD),
                    skill = card.GetAttr(CARD_ATTR.mainSkill);
                await p.tap(INFO, 'go_up');
                await p.tap(INFO, 'starup');
                await p.tap(WND.soulRankUp, 'go');
                await p.tap(WND.soulRankShow, 'close');
                p.equal([rankCeiling(card), card.GetAttr(CARD_ATTR.mainSkill)], [101, skill + 1]);
                await p.reads('第2個技能格已開啟');
                for (const notice of [WND.newLookNotice, WND.talentBoxNotice]) await p.close(notice);

                const power = card.GetAttr(CARD_ATTR.power);
                await p.tap(INFO, 'go_star');
                await p.tap(INFO, 'star_up');
                await p.tap(WND.starLevelUp, 'go');
                await p.tap(WND.starLevelShow, 'close');
                p.equal([card.GetAttr(CARD_ATTR.starLevel), card.GetAttr(CARD_ATTR.power) > power], [1, true]);
                await p.close(WND.starLevelUp);

                await p.tap(INFO, 'res');
                await p.shown(WND.godMercenaryRebirth);
                const expected = [GM_UP_COST_ITEM1, CHIP].map(
                    (item, i) => held(item) + Number(p.part(WND.godMercenaryRebirth, `num${i + 1}`).text),
                );
                await p.tap(WND.godMercenaryRebirth, 'go');
                await p.confirm();
                await p.gone(WND.godMercenaryRebirth);
                p.equal([held(GM_UP_COST_ITEM1), held(CHIP), card.rank, card.GetAttr(CARD_ATTR.mainSkill)], [...expected, 1, 2101001]);
            },
        },

        'a talent and a race skill are learned and raised, and the race skill is forgotten': {
            role: 'novice',
            commands: ['level 90', `card ${GOD} 185`, `item ${ITEM.skillEssence} 200`],
            play: async p => {
                await openGod(p);
                const card = cardOf(GOD),
                    pills = held(ITEM.godMercenaryDrug),
                    race = () => card.GetAttr(CARD_ATTR.firstExtSkill),
                    talent = () => card.GetAttr(CARD_ATTR.firstTalent);
                await p.tap(INFO, 'skills.show_skill_8');
                await p.reads('神將達到201級後解鎖');
                await p.close(WND.lockedSkillSlotTip);

                await p.tap(INFO, 'skills.show_skill_4');
                const offer = await p.row(WND.skillLearning, 'award_list', id => id === 2012001);
                await p.until(() => offer.parts.skill_flag.visible);
                await p.tap(offer);
                await p.tap(WND.skillLearning, 'learn');
                await p.gone(WND.skillLearning);
                await p.tap(INFO, 'skills.show_skill_4');
                await p.tap(WND.cardSkillUpgrade, 'bt_lev_up');
                await p.until(() => talent() === 2012002);
                await p.close(WND.cardSkillUpgrade);

                await p.tap(INFO, 'skills.show_skill_5');
                await p.tap(WND.skillLearning, 'bt3');
                const excluded = await p.row(WND.skillLearning, 'award_list', id => id === 2013001);
                p.equal(excluded.parts.skill_flag.visible, false, 'Dot of a skill that can’t be learned');
                await p.tap(excluded);
                await p.tap(WND.skillLearning, 'learn');
                await p.reads('與已學會的【連擊】互斥');
                await p.close(WND.skillLearning);

                await p.tap(INFO, 'skills.show_skill_22');
                await p.tap(WND.raceSkillChoice, 'learn');
                await p.until(() => race() === 2121001);
                await p.tap(INFO, 'skills.show_skill_22');
                await p.tap(WND.raceSkillTip, 'bt_lev_up');
                await p.until(() => p.part(WND.raceSkillTip, 'skill_lev').text === '2級');
                await p.tap(WND.raceSkillTip, 'bt_forget');
                await p.confirm();
                await p.until(() => !race());
                p.equal([pills - held(ITEM.godMercenaryDrug), held(ITEM.skillEssence)], [30, 200 - 5 - 40 - 5]);

                await p.tap(INFO, 'bt_jntj');
                p.equal((await p.row(WND.skillHandbook, 'award_list')).parts.flag2.visible, true, 'The recommendation');
                await p.close(WND.skillHandbook);
                await p.tap(INFO, 'detail');
                await p.reads('連擊機率+10%');
            },
            afterReload: async p => p.equal(cardOf(GOD).talents().includes(2012002), true),
        },
    },
} satisfies Plays;
