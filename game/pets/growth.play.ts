import { InBuffer, OutBuffer, UIMgr } from '#core';
import {
    AchieveMgr,
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    CHOICE,
    Flag,
    FLAG,
    ITEM,
    MsgCard3,
    MsgML,
    MsgVX2,
    PET_CARD_STAR_UP_ACHIEVE,
    PET_DOT,
    PET_POS,
    PET_UP_EXP,
    PET_WASH_PRO_COST_ITEM,
    PetShowOffMgr,
    s_card,
    s_card_rebirth,
    s_card_variance,
    s_item_type,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQchangeSkillMgr,
    VQComStr,
    WND,
    WndSweepConfirm,
    type BaseList,
} from '#game';
import { followChatLink, MsgML2, PetSkillMgr, SKILL_LOCK } from '#late';
import { held, slowLine, type Play, type Plays } from '#play';
import { TEXT } from '#texts';

const KIRIN = 3000003,
    TIGER = 3100000;
const pet = (type = KIRIN) => VQCardInfoMgr.Ins.GetCardInfoByTypeId(type)!;
const attr = (id: number): number => pet().GetAttr(id);
const skills = () => PetSkillMgr.Ins.GetSkillArr(KIRIN);
const onTab = (tab: number) => () => ui.openFor(WND.petHub, tab, KIRIN);
const novice = (...commands: string[]) => ({
    role: 'novice' as const,
    commands: ['level 66', 'item 101 2000000', `card ${KIRIN} 15`, ...commands],
});

async function openPet(p: Play): Promise<void> {
    await p.pauseFights();
    await p.gone(WND.positionOpenedNotice);
    await p.tap(WND.bottomBar, 'btPets');
    await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === KIRIN));
}

const pointPages = Array.from({ length: 12 }, (_, i) => [
    WND.petPointsPage1 + i,
    async (p: Play) => {
        ui.openFor(WND.cardPoints, i < 6 ? CARD_KIND.mercenary : CARD_KIND.godMercenary);
        await p.tap(WND.cardPoints, `rb${(i % 6) + 1}`);
    },
]);

/** A tap on what the training page keeps in its menu. */
async function tapInMenu(p: Play, part: string): Promise<void> {
    if (!p.isShown(WND.petTraining, part)) await p.tap(WND.petTraining, 'more');
    await p.tap(WND.petTraining, part);
}

export default {
    samples: {
        [WND.petHub]: onTab(1),
        async [WND.petTraining](p) {
            ui.openFor(WND.petTraining, 1, 3000059);
            await p.tap(WND.petTraining, 'more');
        },
        [WND.petStars]: onTab(2),
        [WND.petSkills]: onTab(3),
        [WND.petActivationItems]: onTab(4),
        [WND.petRename]: () => ui.openFor(WND.petRename, pet()),
        [WND.petStarAchievements]: () => ui.openFor(WND.petStarAchievements, KIRIN),
        [WND.petVariation]: () => ui.openFor(WND.petVariation, pet()),
        [WND.petRebirth]: () => ui.openFor(WND.petRebirth, KIRIN, pet()),
        [WND.petElements]: () => ui.openFor(WND.petElements, pet().ID),
        [WND.petComprehension]: () => ui.openFor(WND.petComprehension, pet()),
        [WND.petSkillWash]: () => ui.openFor(WND.petSkillWash, KIRIN),
        [WND.petSkillLock]: () => ui.openFor(WND.petSkillLock, KIRIN),
        [WND.petSkillHandbook]: () => ui.openFor(WND.petSkillHandbook, KIRIN),
        [WND.petSkillTip]: () => ui.openFor(WND.petSkillTip, skills()[0], 0, 0, false, true),
        [WND.petSkillLockPurchase]: () =>
            ui.openFor(
                WND.petSkillLockPurchase,
                VQComStr.Ins.Format(TEXT.askLockSkill, 1, s_item_type.Ins.QueryName(PET_WASH_PRO_COST_ITEM)),
                0,
                false,
            ),
        [WND.petStarUpResult]: () => ui.openFor(WND.petStarUpResult, pet()),
        [WND.petNewSkill]: () => ui.openFor(WND.petNewSkill, 2031002, pet()),
        [WND.petExtraStarResult]: async p => {
            if (attr(CARD_ATTR.starLevel)) return ui.openFor(WND.petExtraStarResult, pet());
            ui.openFor(WND.starLevelUp, pet().TypeID);
            await p.tap(WND.starLevelUp, 'go');
            await p.shown(WND.petExtraStarResult);
        },
        [WND.petSkillClearNotice]: () => ui.openFor(WND.petSkillClearNotice, pet(3000065)),
        [WND.petNewModelNotice]: () => ui.openFor(WND.petNewModelNotice, pet(3000062)),
        [WND.petVariantNotice]: () => ui.openFor(WND.petVariantNotice, pet()),
        [WND.cardShowOff]: () => ui.openFor(WND.cardShowOff, pet().ID, 100, 0, 1),
        [WND.cardPoints]: () => ui.openFor(WND.cardPoints, CARD_KIND.mercenary),
        ...Object.fromEntries(pointPages),
    },
    ways: {
        'a pet ranks up to its limit, gains a star, a name and a star goal': {
            ...novice('item 36 200', 'item 83000003 5'),
            play: async p => {
                await openPet(p);
                await p.hold(WND.petTraining, 'g1', 2000);
                await p.until(() => pet().rank === 16);
                await p.picture('at the limit');
                await p.tap(WND.petTraining, 'star_up');
                await p.tap(WND.petStars, 'star_up');
                await p.confirm();
                await p.tap(WND.petStarUpResult, 'close');
                await p.tap(WND.petHub, 'mercenary');
                await p.tap(WND.petTraining, 'g1');
                await p.until(() => p.part(WND.petTraining, 'blink').numChildren);
                await p.picture('pet gain');
                await p.until(() => attr(CARD_ATTR.rankSteps) === PET_UP_EXP);
                await tapInMenu(p, 'rename');
                await p.type(WND.petRename, 'UserName', '小金');
                await p.command('card 3000000');
                await p.wait(500);
                await p.tap(WND.petRename, 'BtnOK');
                await p.reads('小金', WND.petTraining);
                await p.tap(WND.petTraining, 'fl');
                await p.tap((await p.row(WND.petStarAchievements, 'reward_list')).get);
                await p.until(() => AchieveMgr.Ins.GetCurVal(PET_CARD_STAR_UP_ACHIEVE[KIRIN]!) === 1);
            },
            afterReload: async p => p.equal([s_card.Ins.GetDefName(pet()), pet().soulLevel], ['小金', 1]),
        },

        'values that come behind their answer show in the page': {
            ...novice(),
            play: async p => {
                await openPet(p);
                const filled = () => p.part(WND.petTraining, 'pro').value,
                    tell = (attrType: number, value: number) => {
                        const refresh = new OutBuffer();
                        refresh.pushInt64(pet().ID);
                        refresh.pushInt32(attrType);
                        refresh.pushInt64(value);
                        VQCardInfoMgr.Ins.refreshCardInfo(new InBuffer(refresh.buffer));
                    };
                p.equal(filled(), 0);
                tell(CARD_ATTR.rankSteps, PET_UP_EXP);
                await p.until(() => filled() > 0);
                await tapInMenu(p, 'variation');
                await p.shown(WND.petVariation);
                tell(CARD_ATTR.variations, s_card_variance.Ins.GetMaxNum(KIRIN));
                await p.shown(WND.petVariantNotice);
            },
        },

        'a wash waits until it is saved, and leaves a locked skill alone': {
            ...novice('item 83 20', 'item 84 1'),
            play: async p => {
                const washed = () => VQchangeSkillMgr.Ins.GetSkillArr(pet().ID);
                const wash = async () => {
                    const before = skills();
                    await p.tap(WND.petSkillWash, 'skill_wash');
                    const result = await p.until(() => washed().length > 0 && washed());
                    p.equal(skills(), before);
                    await p.picture('washed');
                    await p.tap(WND.petSkillWash, 'skill_save');
                    if (WndSweepConfirm.Ins.needCheck(CHOICE.savePetSkills)) await p.confirm();
                    await p.until(() => !washed().length);
                    p.equal(skills(), result);
                };
                await openPet(p);
                await p.tap(WND.petHub, 'btnSkill');
                await p.tap(WND.petSkills, 'btnChangeSkill');
                await wash();
                const kept = skills()[1];
                await p.tap(WND.petSkillWash, 'skill_lock');
                await p.tap((await p.row(WND.petSkillLock, 'skill_order', 1)).skill);
                await p.tap(WND.petSkillLock, 'skill_lock');
                await p.until(() => PetSkillMgr.Ins.IsLock(KIRIN, kept));
                p.equal([PetSkillMgr.Ins.canLock(KIRIN), PetSkillMgr.Ins.GetLockFlag(KIRIN, [skills()[0]], false)], [false, 2]);
                await p.close(WND.petSkillLock);
                await wash();
                p.equal(skills()[1], kept);
                // On a slow line the first result still stands there when the second is on its way, also after the window was closed.
                await p.tap(WND.petSkillWash, 'skill_wash');
                const first = await p.until(() => washed().length && washed()),
                    mayBeSaved = () => p.part(WND.petSkillWash, 'skill_save').enabled;
                await p.until(mayBeSaved);
                slowLine(1000);
                await p.tap(WND.petSkillWash, 'skill_wash');
                await p.close(WND.petSkillWash);
                await p.tap(WND.petSkills, 'btnChangeSkill');
                await p.until(mayBeSaved);
                p.equal(String(washed()) === String(first), false, 'The first result can be saved');
                const before = String(skills());
                await p.tap(WND.petSkillWash, 'skill_save');
                if (WndSweepConfirm.Ins.needCheck(CHOICE.savePetSkills)) await p.confirm();
                await p.until(() => String(skills()) !== before);
                await p.wait(500);
                p.equal(mayBeSaved(), false, 'What is saved can be saved again');
                await p.tap(WND.petSkillWash, 'handbook');
                await p.reads('推薦', WND.petSkillHandbook);
            },
        },

        'on a slow line a lock of a skill undoes nothing that was paid before, and costs what was asked': {
            ...novice('item 83 10', 'item 84 20', `attr ${ATTR.vipLevel} 5`),
            play: async p => {
                const locks = () => PetSkillMgr.Ins.GetLockNum(KIRIN),
                    washed = () => VQchangeSkillMgr.Ins.GetSkillArr(pet().ID).length,
                    cell = (n: number) => p.row(WND.petSkillWash, 'skill_order', skill => skill === skills()[n]),
                    lock = async (n: number) => {
                        await p.tap((await cell(n)).lock);
                        await p.confirm();
                    };
                await openPet(p);
                await tapInMenu(p, 'btnChangeSkill');
                slowLine(2000);
                await p.tap(WND.petSkillWash, 'skill_wash');
                // The result of the wash isn't there yet, and a lock would lose it.
                await lock(0);
                await p.until(washed);
                await p.tap(WND.petSkillWash, 'skill_save');
                await p.confirm();
                // Another skill is about to take its place.
                await lock(0);
                await p.until(() => !washed());
                p.equal(locks(), 0, 'Locks behind a wash and a save');
                await p.tap(WND.petSkillWash, 'skill_wash');
                await p.until(washed);
                await lock(0);
                await p.confirm();
                // The player is asked about the washed skills also while the first lock is being answered.
                await lock(1);
                await p.until(locks);
                await p.confirm();
                await p.reads('情況可能已經改變');
                await p.until(() => !washed());
                await lock(1);
                await p.tap((await cell(2)).skill);
                await p.tap(WND.petSkillTip, 'bt_lock');
                await p.reads('消耗4個', WND.petSkillLockPurchase);
                await p.until(() => locks() === 2);
                await p.tap(WND.petSkillLockPurchase, 'Btn_Yes');
                await p.reads('請重新確認');
            },
        },

        'one key completes a variation, locked elements are not rolled, and a rebirth gives back what growth has cost': {
            ...novice('item 115 12', 'item 64 3', 'item 83 5', 'item 2106 100'),
            play: async p => {
                await openPet(p);
                await tapInMenu(p, 'variation');
                await p.tap(WND.petVariation, 'enchant_onekey');
                await p.shown(WND.petVariantNotice);
                await p.picture('variant');
                await p.tap(WND.petVariantNotice, 'close');
                p.equal([pet().GetShow(), held(ITEM.varianceStone)], [1, 2]);
                await p.close(WND.petVariation);
                await tapInMenu(p, 'ele_g');
                const lock = async (element: number) => {
                    await p.tap(WND.petElements, `att${element}`);
                    await p.confirm();
                };
                // The second lock would take off the first, or lock again what is being unlocked.
                await p.whileSlow(async () => {
                    await lock(1);
                    await lock(5);
                    p.equal(p.part(WND.petElements, 'att5.choosed').visible, false, 'The mark of the second lock');
                });
                await p.shown(WND.petElements, 'att1.state');
                await p.whileSlow(async () => {
                    await p.tap(WND.petElements, 'need_item1_reset');
                    await lock(5);
                });
                await p.gone(WND.petElements, 'att1.state');
                for (const element of [1, 2, 4]) {
                    await lock(element);
                    await p.shown(WND.petElements, `att${element}.state`);
                }
                await p.tap(WND.petElements, 'reset_att');
                await p.until(() => attr(CARD_ATTR.element1Type) * attr(CARD_ATTR.element2Type) === 3 * 5);
                await p.close(WND.petElements);
                const essence = s_card.Ins.Query(KIRIN)!.skill_cost,
                    washed = () => VQchangeSkillMgr.Ins.GetSkillArr(pet().ID);
                MsgCard3.createChangeSkillReq(pet().ID, false).send();
                MsgCard3.createGetSkillDataReq(pet().ID).send();
                const kept = await p.until(() => washed().length && washed());
                for (const level of [1, 2]) {
                    MsgCard3.BuyCardSkillLevReq(CARD_KIND.mercenary, CARD_ATTR.firstSkill, skills()[0], pet().ID).send();
                    await p.until(() => attr(CARD_ATTR.comprehension) === level);
                }
                await tapInMenu(p, 'starup');
                await p.tap(WND.petRebirth, 'go');
                await p.confirm();
                await p.until(() => pet().rank === 1 && held(ITEM.petRankItem) > 0);
                p.equal([held(essence), skills()[0] % 1000], [100, 1]);
                MsgCard3.createGetSkillDataReq(pet().ID).send();
                await p.wait(500);
                p.equal(washed(), kept);
            },
        },

        'a pet is activated and its skill raised; rank 161 is announced': {
            ...novice('level 120', 'item 83000001 50', 'item 2106 100', 'item 36 500', 'card 3000002 160'),
            play: async p => {
                await openPet(p);
                await p.tap(await p.row(WND.petTraining, 'list', 0));
                await p.picture('to activate');
                await p.tap(WND.petTraining, 'activate');
                await p.until(() => pet(3000001));
                await p.wait(1000);
                UIMgr.Ins.CloseAllWindow();
                await p.tap(WND.bottomBar, 'btPets');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === 3000002));
                await p.tap(WND.petTraining, 'more');
                await p.shown(WND.petTraining, 'bt_yl');
                await p.hold(WND.petTraining, 'g1', 4000);
                await p.shown(WND.petNewModelNotice);
                await p.picture('rank 161');
                await p.tap(WND.petNewModelNotice, 'close');
                await p.shown(WND.petTraining, 'more_g');
                p.equal(p.isShown(WND.petTraining, 'bt_yl'), false, 'A way to the next look behind the last one');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === KIRIN));
                await p.tap(WND.petTraining, 'lw');
                await p.tap((await p.row(WND.petComprehension, 'skill_order')).skill);
                await p.tap(WND.cardSkillUpgrade, 'bt_lev_up');
                await p.until(() => attr(CARD_ATTR.comprehension) === 1 && skills()[0] % 1000 === 2);
            },
        },

        'a pet at its last rank and extra star lights no dot, and the page leads to where the others are won': {
            ...novice('level 80', 'item 36 100', 'item 83300000 50', 'card 3300000 16', 'card 3000062 1', 'item 83000062 200'),
            play: async p => {
                const knight = pet(3000062),
                    dots = () => [Flag.Get(FLAG.pet, PET_DOT.rank, 3300000), Flag.Get(FLAG.pet, PET_DOT.extraStar, knight.TypeID)];
                MsgML.CreatSET_CARDPOS(PET_POS, pet(3300000).ID, false).send();
                MsgML.CreateMerCardSoulRankUpReq(pet(3300000).ID).send();
                await p.until(() => pet(3300000).soulLevel);
                for (let star = 1; star <= 5; star++) {
                    await p.until(() => dots()[1]);
                    MsgVX2.SJStarUpReq(CARD_KIND.mercenary, knight.ID).send();
                    await p.until(() => knight.GetAttr(CARD_ATTR.starLevel) === star);
                }
                await p.until(() => String(dots()) === '0,0');
                UIMgr.Ins.CloseAllWindow();
                await openPet(p);
                await p.tap(WND.petHub, 'btnSkill');
                await p.tap(await p.row(WND.petSkills, 'list', it => it.typeId === 3300000));
                p.equal(p.part(WND.petSkills, 'btnChangeSkill').refusal, true, 'That its quality is too low for washing');
                await p.tap(WND.petHub, 'mercenary');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === 3000050));
                await p.tap(WND.petTraining, 'gowhere');
                await p.shown(WND.petAwakening);
                await p.picture('called');
                await p.close(WND.petAwakening);
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === 3100000));
                await p.tap(WND.petTraining, 'gowhere');
                await p.shown(WND.petPark);
            },
        },

        'what is missing is bought on the way: ranks up to 201, a lock, a wash, and rebirths until the variant': {
            ...novice('level 150', `attr ${ATTR.vipLevel} 5`, 'item 100 900000', 'card 3000002 199'),
            play: async p => {
                await openPet(p);
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === 3000002));
                for (const rank of [200, 201]) {
                    await p.wait(1000);
                    await p.tap(WND.petTraining, 'g2');
                    await p.until(() => pet(3000002).rank === rank);
                }
                await p.tap(WND.petSkillClearNotice, 'close');
                await p.tap(await p.row(WND.petTraining, 'list', it => it.typeId === KIRIN));
                await tapInMenu(p, 'btnChangeSkill');
                await p.tap((await p.row(WND.petSkillWash, 'skill_order')).skill);
                await p.tap(WND.petSkillTip, 'bt_lock');
                await p.tap(WND.petSkillLockPurchase, 'Btn_Yes');
                await p.until(() => PetSkillMgr.Ins.GetLockNum(KIRIN));
                // A wash with all three skills locked brings a fourth.
                MsgCard3.LockSkillTalentReq(pet().ID, 0b111, SKILL_LOCK.lock, true).send();
                await p.until(() => PetSkillMgr.Ins.GetLockNum(KIRIN) === 3);
                await p.wait(300);
                await p.tap(WND.petSkillWash, 'auto_buy');
                await p.tap(WND.petSkillWash, 'skill_wash');
                await p.confirm();
                await p.until(() => VQchangeSkillMgr.Ins.GetSkillArr(pet().ID).length === 4);
                await p.close(WND.petSkillWash);
                await tapInMenu(p, 'starup');
                await p.tap(WND.petRebirth, 'keep_lev');
                await p.tap(WND.petRebirth, 'go1');
                await p.confirm();
                await p.shown(WND.petVariantNotice, '', 120);
                p.equal([pet().GetShow(), pet().rank], [1, 15]);
            },
        },

        'on a slow line no rebirth is paid behind the one that brings the variant': {
            ...novice(`attr ${ATTR.vipLevel} 5`, `item ${ITEM.rebirthItem} 5000`, `item ${ITEM.eightDayBossItem} 5000`),
            play: async p => {
                await openPet(p);
                await tapInMenu(p, 'starup');
                await p.tap(WND.petRebirth, 'keep_lev');
                const { costType, costNum } = s_card_rebirth.Ins.QueryBycardType(KIRIN)!;
                let paid = 0;
                VQAttrObserver.addEventListener(costType, () => paid++);
                slowLine(4000);
                await p.tap(WND.petRebirth, 'go1');
                await p.confirm();
                await p.shown(WND.petVariantNotice, '', 300);
                const left = held(costType);
                await p.wait(10000);
                p.equal([paid > 0, held(costType)], [true, left], `After ${paid} rebirths for ${costNum}`);
            },
        },

        'the row of skills begins anew with another pet': async p => {
            for (const page of [WND.petTraining, WND.petSkills]) {
                onTab(page === WND.petSkills ? 3 : 1)();
                await p.shown(page, 'skill_list');
                const { list } = p.part<BaseList>(page, 'skill_list');
                list!.scrollH = 200;
                await p.tap(await p.row(page, 'list', it => it.typeId === TIGER));
                await p.until(() => !list!.scrollH);
            }
        },

        'the score is explained, and a second show-off must wait': async p => {
            await openPet(p);
            await p.tap(WND.petTraining, 'head.point_g');
            await p.reads('品質評分：700', WND.cardShowOff);
            await p.close(WND.cardShowOff);
            await tapInMenu(p, 'bt_show_off');
            await p.until(() => PetShowOffMgr.Ins.GetLastShowOffTS());
            await tapInMenu(p, 'bt_show_off');
            await p.reads('5分鐘後才能再次展示');

            // What the link of a show-off does.
            MsgML2.GetPetCardSkilShownReq(0, pet().ID, 0, 0, 0).send();
            ui.openFor(WND.cardShowOff, pet().ID, 0);
            await p.reads('瑞光', WND.cardShowOff);
            const shown = PetShowOffMgr.Ins.GetShowOffInfo(pet().ID)!.cardInfo,
                facts = (card: typeof shown) => [
                    card.soulLevel,
                    card.GetTotalPoint(),
                    card.skillsIn(CARD_ATTR.mainSkill, 13),
                    card.talents(),
                ];
            p.equal(facts(shown), facts(pet()));
        },

        'the pet that another player shows off is seen whole': {
            second: { role: 'novice', commands: ['level 40', `card ${TIGER}`] },
            play: async p => {
                const { game } = await p.secondPlayer(),
                    { ID } = game.VQCardInfoMgr.Ins.GetCardInfoByTypeId(TIGER)!;
                followChatLink(`showOffPet_${game.ownAttr(ATTR.id)}_${ID}_0_0_0`);
                await p.reads('品質評分：600', WND.cardShowOff);
                await p.reads('堅韌', WND.cardShowOff);
            },
        },
    },
} satisfies Plays;
