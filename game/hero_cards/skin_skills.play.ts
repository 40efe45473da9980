import type { Plays } from '#play';
import { ATTR, CARD_KIND, FORM_TYPE, ownAttr, SkinSkillMgr, TROOP, TRUP_TYPE2FORM_TYPES, ui, WND } from '#game';

/** The first skills of the mount itself and of its look. */
const [MOUNT_SKILL, LOOK_SKILL] = [2223001, 2224001];
const mountSkill = (formType: number = FORM_TYPE.main) => SkinSkillMgr.Ins.getSkinSkillInfo(formType)?.getSkillByMainType(CARD_KIND.mount);

export default {
    samples: {
        // An empty slot takes no tap.
        [WND.skinSkills]: { open: () => ui.openFor(WND.skinSkills, FORM_TYPE.main), quiet: ['show_skill_\\d'] },
        [WND.skinSkillCompare]: () => ui.openFor(WND.skinSkillCompare, FORM_TYPE.main, LOOK_SKILL, MOUNT_SKILL),
    },
    ways: {
        'nothing can be chosen, or saved over the other teams, before a team is known and the last choice has been answered': {
            role: 'novice',
            commands: ['level 60', 'card 5000002', 'card 4000002'],
            play: async p => {
                const shown = () => p.part(WND.skinSkills, 'list').GetDataLen(),
                    [team, other] = TRUP_TYPE2FORM_TYPES[TROOP.serverWar]!,
                    choose = async () => {
                        await p.tap(await p.row(WND.skinSkills, 'list'));
                        await p.tap(WND.skinSkillCompare, 'button_tihuan');
                        await p.close(WND.skinSkills);
                    };
                await p.pauseFights();
                await p.silenceServer(true);
                ui.openFor(WND.skinSkills, team);
                await p.wait(600);
                p.equal(shown(), 0);
                await p.dropConnection();
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.gone(WND.connectionLost);
                await p.close(WND.skinSkills);
                ui.openFor(WND.skinSkills, team);
                await p.until(() => shown() === 1);
                await p.whileSlow(async () => {
                    await choose();
                    ui.openFor(WND.skinSkills, other, CARD_KIND.wing);
                    await p.wait(600);
                    p.equal(shown(), 0);
                });
                await choose();
                await p.until(() => SkinSkillMgr.Ins.getSkinSkillInfo(other)?.getSkillByMainType(CARD_KIND.wing));
                p.equal(mountSkill(team), LOOK_SKILL);
            },
        },
        'a skin skill is taken, taken off and replaced, grows with its look and stays in its slot': {
            commands: ['card 5000002'],
            play: async p => {
                await p.tap(WND.bottomBar, 'btMercenary');
                await p.tap(WND.godMercenaryList, 'battle');
                await p.tap(WND.formation, 'skill_g');
                const power = ownAttr(ATTR.battlePower);
                for (const [picked, kept] of [
                    [MOUNT_SKILL, MOUNT_SKILL],
                    [MOUNT_SKILL, 0],
                    [MOUNT_SKILL, MOUNT_SKILL],
                    [LOOK_SKILL, LOOK_SKILL],
                ]) {
                    await p.tap(await p.row(WND.skinSkills, 'list', skill => skill === picked));
                    await p.tap(WND.skinSkillCompare, 'button_tihuan');
                    await p.until(() => mountSkill() === kept);
                    await p.gone(WND.skinSkillCompare);
                }
                await p.picture('chosen');
                await p.tap(WND.skinSkills, 'change_save');
                await p.reads('外觀技能已儲存');
                await p.until(() => ownAttr(ATTR.battlePower) > power);
                await p.command('card 5000002 3');
                await p.until(() => mountSkill() === LOOK_SKILL + 1);
                await p.picture('formation');
            },
            afterReload: async p => {
                await p.until(() => mountSkill() === LOOK_SKILL + 1 && mountSkill(FORM_TYPE.coop) === 0);
            },
        },
    },
} satisfies Plays;
