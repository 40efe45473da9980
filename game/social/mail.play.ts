import { ITEM, ownAttr, ui, WND } from '#game';
import { MailMgr } from '#late';
import type { Plays } from '#play';

export default {
    samples: {
        [WND.mail]: {
            open: async p => {
                await p.command('mail 901 5');
                await p.command(`mail ${ITEM.premiumMoney} 20`);
                ui.openFor(WND.mail);
            },
            mayDiffer: ['list'],
        },
        [WND.mailDetail]: async p => {
            await p.command('mail 901 5');
            ui.openFor(WND.mail);
            await p.tap(await p.row(WND.mail, 'list'));
        },
    },
    ways: {
        'new mail shines on the main screen; one is taken, then all, and the taken ones go': async p => {
            await p.pauseFights();
            await p.command(`mail ${ITEM.giftMoney} 30`);
            await p.command(`mail ${ITEM.giftMoney} 40`);
            const money = ownAttr(ITEM.giftMoney);
            await p.lit(WND.stageBossPanel, 'btnMail.flag');
            await p.tap(WND.stageBossPanel, 'btnMail');
            await p.shown(WND.mail);
            // A mail that comes while the list is open is listed, too.
            await p.command(`mail ${ITEM.giftMoney} 50`);
            await p.until(() => MailMgr.Ins.GetAllMailData().length === 4);
            await p.tap(await p.row(WND.mail, 'list'));
            await p.picture('detail');
            await p.tap(WND.mailDetail, 'btn_get');
            await p.until(() => ownAttr(ITEM.giftMoney) === money + 50);
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.close(WND.mailDetail);
            await p.tap(WND.mail, 'btn_get');
            await p.until(() => ownAttr(ITEM.giftMoney) === money + 120);
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.tap(WND.mail, 'sc_get');
            await p.until(() => !MailMgr.Ins.GetAllMailData().length);
            await p.picture('empty');
            await p.close(WND.mail);
            await p.gone(WND.stageBossPanel, 'btnMail.flag');
            // A letter without goods is read, not taken.
            await p.command('mail 1 0');
            await p.lit(WND.stageBossPanel, 'btnMail.flag');
            await p.tap(WND.stageBossPanel, 'btnMail');
            await p.tap(await p.row(WND.mail, 'list'));
            await p.shown(WND.mailDetail);
            p.equal(p.isShown(WND.mailDetail, 'btn_get'), false, 'Something to take');
            await p.picture('letter');
            await p.close(WND.mailDetail);
            await p.close(WND.mail);
            await p.gone(WND.stageBossPanel, 'btnMail.flag');
        },
    },
} satisfies Plays;
