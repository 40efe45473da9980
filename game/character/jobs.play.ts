import { GodMerMgr, ITEM, JOB_GROWTH_LINES, JOB_TAB, s_card, SkillSoulInfoMgr, ui, WND, WndRoleSkillSetting } from '#game';
import { held, type Play, type Plays } from '#play';

const books = () => held(ITEM.roleSkillBook);
const levels = () => GodMerMgr.Ins.GetAllJobSkillId().map(id => id % 1000);
const order = () => WndRoleSkillSetting.Ins.GetSourceArrSuper().map(row => Math.floor(row.skill_id / 1000));

async function openTab(p: Play, tab: number): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.bottomBar, 'btZz');
    await p.tap(WND.jobHub, `rb${tab - 1}`);
}

export default {
    samples: {
        [WND.jobHub]: () => ui.openFor(WND.jobHub, JOB_TAB.transfer),
        [WND.jobTransfer]: () => ui.openFor(WND.jobHub, JOB_TAB.transfer),
        [WND.roleSkills]: () => ui.openFor(WND.jobHub, JOB_TAB.skills),
        [WND.jobGrowthEntries]: () => ui.openFor(WND.jobHub, JOB_TAB.looks),
        [WND.jobTransferPreview]: {},
        [WND.jobTransferGift]: {},
        [WND.jobTransferSkills]: {},
        [WND.jobTransferResult]: {},
        [WND.roleSkillTip]: () => ui.openFor(WND.roleSkillTip, 0),
        [WND.roleSkillOrder]: {},
        [WND.roleSkillReset]: {},
        [WND.skillTabs]: {},
        [WND.skillSouls]: () => ui.openFor(WND.skillTabs),
        [WND.skillSoulTip]: () => ui.openFor(WND.skillSoulTip, GodMerMgr.Ins.GetJobSkillId(0)),
    },
    ways: {
        'a transfer brings a name, skills and a gift': async p => {
            await openTab(p, 1);
            await p.tap(WND.jobTransfer, 'zjyl');
            await p.tap(WND.jobTransferPreview, 'yl_10');
            await p.tap(WND.jobTransferPreview, 'skill1');
            await p.reads('第8次轉職', WND.roleSkillTip);
            await p.tap(WND.roleSkillTip, 'close');
            await p.tap(WND.jobTransferPreview, 'close');
            await p.tap(WND.jobTransfer, 'bt_jl');
            await p.tap(WND.jobTransferGift, 'buy');
            const before = books();
            await p.tap(WND.jobTransfer, 'change');
            await p.reads('高階劍客', WND.jobTransferResult);
            await p.picture('success');
            await p.gone(WND.jobTransferResult);
            await p.tap(WND.jobTransferSkills, 'time');
            p.equal([GodMerMgr.Ins.GetJobSkillQua(), levels().slice(15, 17), books() - before], [5, [1, 0], 50]);
            await p.command('job 10');
            await p.shown(WND.jobTransfer, 'finish1');
            await p.gone(WND.jobTransfer, 'change');
        },

        'the third tab leads to the growth of each look': async p => {
            for (const [i, { kind }] of JOB_GROWTH_LINES.entries()) {
                await openTab(p, 3);
                await p.tap(WND.jobGrowthEntries, `line${i + 1}`);
                await p.reads(s_card.Ins.getHeroTypeName(kind), WND.growthLine);
                await p.shown(WND.growthLine, 'one_up');
                await p.picture(`growth ${kind}`);
                if (p.isShown(WND.navigation)) await p.close(WND.navigation);
            }
        },

        'a new hero can’t transfer, and learns as far as his stage allows': {
            role: 'novice',
            commands: ['level 10', `item ${ITEM.roleSkillBook} 50`, 'item 2106 5'],
            play: async p => {
                await openTab(p, 1);
                await p.tap(WND.jobTransfer, 'change');
                await p.reads('尚未達成轉職條件');
                await p.tap(WND.jobHub, 'rb1');
                await p.tap((await p.row(WND.roleSkills, 'list')).skill1);
                const before = books();
                for (let level = 2; level <= 4; level++) {
                    await p.tap(WND.roleSkillTip, 'skillbook_study');
                    await p.reads(`${level}級`, WND.roleSkillTip);
                    await p.wait(400);
                }
                await p.reads('第1次轉職後', WND.roleSkillTip);
                p.equal(before - books(), 6);
                await p.close(WND.roleSkillTip);
                await p.tap(WND.jobHub, 'rb0');
                await p.tap(WND.jobTransfer, 'zjyl');
                await p.tap(WND.jobTransferPreview, 'yl_2');
                await p.tap(WND.jobTransferPreview, 'skill1');
                await p.reads('4級', WND.roleSkillTip);
                await p.close(WND.roleSkillTip);
                await p.close(WND.jobTransferPreview);
                await p.tap(WND.jobHub, 'rb2');
                await p.lit(WND.jobGrowthEntries, 'line1.flag');
                await p.dark(WND.jobGrowthEntries, 'line4.flag');
            },
        },

        'skills are raised, reset and ordered': {
            play: async p => {
                await openTab(p, 2);
                const before = books();
                await p.tap(WND.roleSkills, 'bt_auto');
                await p.confirm();
                await p.until(() => levels()[11] === 4);
                await p.tap(WND.roleSkills, 'skill_forget');
                await p.tap(WND.roleSkillReset, 'buy');
                await p.until(() => Math.max(...levels()) === 1);
                p.equal(books() - before, 21, 'The books of the veteran’s own levels');
                await p.tap(WND.roleSkills, 'skill_setting');
                const { move } = await p.row(WND.roleSkillOrder, 'list');
                await p.whileSlow(async () => {
                    await p.tap(move);
                    await p.wait(1000);
                    // A second exchange would undo the first.
                    await p.tap(move);
                });
                await p.until(() => order()[0] === 1008);
            },
            afterReload: async p => p.equal(order(), [1008, 1002, 1003, 1004, 1001]),
        },

        'the souls of cast and passive skills gain a star': async p => {
            await openTab(p, 2);
            await p.tap(WND.roleSkills, 'souls');
            for (const slot of [2, 5]) {
                await p.tap(WND.skillSouls, `skill${slot}`);
                await p.tap(WND.skillSouls, 'star_up');
                await p.until(() => SkillSoulInfoMgr.Ins.GetSkillSoulInfo()[slot - 1] === 1);
            }
        },
    },
} satisfies Plays;
