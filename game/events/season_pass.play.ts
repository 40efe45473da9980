import { ui, WND } from '#game';
import { SwlMgr } from '#late';
import type { Plays } from '#play';

export default {
    samples: {
        [WND.seasonPass]: () => ui.openFor(WND.seasonPass),
    },
    ways: {
        'tasks raise the pass, experience is bought, and a payment opens its second gifts': {
            commands: ['day 15'],
            async play(p) {
                // The chest of idle gains is full after so many days.
                await p.until(() => p.question());
                await p.confirm();
                await p.visit('swl_btn');
                await p.picture('levels');
                ui.openFor(WND.seasonPass, 2);
                await p.wait(500);
                await p.picture('tasks');
                await p.tap((await p.row(WND.seasonPass, 'award_list', task => task.title.includes('強化'))).get);
                await p.tap(WND.equipmentEnhance, 'button_right');
                await p.close(WND.equipmentEnhance);
                ui.openFor(WND.seasonPass, 4);
                // Nothing leads to more days.
                await p.reads('未達成', WND.seasonPass);
                await p.picture('tasks of the month');
                ui.openFor(WND.seasonPass, 2);
                await p.wait(500);
                const { exp } = SwlMgr.Ins.lev_info;
                await p.tap((await p.row(WND.seasonPass, 'award_list')).get);
                await p.close(WND.drawResult);
                await p.until(() => SwlMgr.Ins.lev_info.exp > exp);

                await p.tap(WND.seasonPass, 'bth_gmxl');
                await p.picture('experience');
                await p.tap(WND.seasonPassExperience, 'bth_buy');
                await p.until(() => SwlMgr.Ins.lev_info.lev === 2 && !p.isShown(WND.seasonPassExperience));
                ui.openFor(WND.seasonPass);
                await p.tap(WND.seasonPass, 'bth_yjlq');
                await p.close(WND.drawResult);
                await p.until(() => SwlMgr.Ins.award_info.got_base_lev === 2);
                await p.dark(WND.seasonPass, 'bth_yjlq_flag');

                await p.tap(WND.seasonPass, 'bth_jslq');
                await p.picture('unlock');
                await p.command('pay 1');
                await p.until(() => SwlMgr.Ins.has_advance_unlocked && !p.isShown(WND.seasonPassUnlock));
                await p.lit(WND.seasonPass, 'bth_yjlq_flag');
                await p.tap(WND.seasonPass, 'bth_jlzl');
                await p.picture('awards');
            },
        },
    },
} satisfies Plays;
