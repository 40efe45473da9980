import { ATTR, ITEM, openGuild, ownAttr, ui, VQGuildMgr, WND, WndWeakGuide } from '#game';
import { grabsLeft, HBdropMgr, RedEnvelopeMgr, REInfo } from '#late';
import { held, tapOn, type Play, type Plays } from '#play';

const guildEnvelope = () => RedEnvelopeMgr.Ins.GetMyREInfos()[0];

async function rainOrEnvelopes(p: Play, command: string): Promise<void> {
    await p.command(command);
    await p.wait(200);
}

export default {
    samples: {
        [WND.envelopeGrab]: async p => {
            await rainOrEnvelopes(p, 'envelope');
            ui.openFor(WND.envelopeGrab, HBdropMgr.Ins.getTotalHBArr()[0]);
        },
        [WND.envelopeList]: async p => {
            await rainOrEnvelopes(p, 'envelope');
            ui.openFor(WND.envelopeList);
        },
        [WND.envelopeGrabResult]: () => ui.openFor(WND.envelopeGrabResult, { [ITEM.giftMoney]: 120 }, 5),
        [WND.envelopeRainResult]: () => ui.openFor(WND.envelopeRainResult, { [ITEM.giftMoney]: 66 }),
        [WND.envelopeRain]: async p => {
            await rainOrEnvelopes(p, 'rain');
            ui.openFor(WND.envelopeRain);
            await p.wait(2500);
        },
        [WND.guildEnvelopePrompt]: () =>
            ui.openFor(
                WND.guildEnvelopePrompt,
                REInfo.of({ id64RedEnvelope: 1, id64Owner: 900001004, u8SrcType: 3, u8State: 1, u8Level: 1, nEndTime: 4e9 }),
            ),
        [WND.guildEnvelopeSend]: async p => {
            await rainOrEnvelopes(p, 'guildenvelope');
            ui.openFor(WND.guildEnvelopeSend, guildEnvelope());
        },
        [WND.guildEnvelopeDetail]: async p => {
            await rainOrEnvelopes(p, 'guildenvelope');
            ui.openFor(WND.guildEnvelopeDetail, guildEnvelope());
        },
    },
    ways: {
        'falling envelopes are grabbed one by one and all at once, and the rain brings five': async p => {
            await p.pauseFights();
            await p.command('envelope');
            const money = ownAttr(ITEM.giftMoney);
            await p.tap(WND.chatBar, 'bt_hb');
            await p.picture('list');
            await p.tap((await p.row(WND.envelopeList, 'list1')).bth_lq);
            await p.shown(WND.envelopeGrabResult);
            await p.picture('grabbed');
            // On a slow line the next award comes into the open window, and has its own time there.
            await p.wait(3000);
            ui.openFor(WND.envelopeGrabResult, { [ITEM.giftMoney]: 60 }, 5);
            await p.wait(3000);
            await p.close(WND.envelopeGrabResult);
            await p.tap(WND.envelopeList, 'one_key');
            await p.until(() => !HBdropMgr.Ins.getTotalHBArr().length);
            await p.until(() => ownAttr(ITEM.giftMoney) > money);
            await p.shown(WND.drawResult);
            await p.close(WND.drawResult);
            await p.close(WND.envelopeList);
            await p.command('rain');
            await p.tap(WND.chatBar, 'hby');
            // On a slow line the second is tapped before the first has opened.
            await p.whileSlow(async () => {
                await p.tap(WND.envelopeRain, 'btn1');
                await p.wait(400);
                await p.tap(WND.envelopeRain, 'btn2');
            });
            for (let i = 3; i <= 5; i++) {
                await p.shown(WND.envelopeRainResult);
                if (i === 3) await p.picture('rain');
                await p.close(WND.envelopeRainResult);
                await p.wait(400);
                await p.tap(WND.envelopeRain, `btn${i}`);
            }
            await p.shown(WND.envelopeRainResult);
            await p.close(WND.envelopeRainResult);
            await p.gone(WND.envelopeRain);
            await p.gone(WND.chatBar, 'hby');
        },
        'envelopes that were grabbed in a row on a dead line come back, and the next award has its window': async p => {
            await p.pauseFights();
            await p.command('envelope');
            await p.tap(WND.chatBar, 'bt_hb');
            await p.until(() => HBdropMgr.Ins.getTotalHBArr().length === 2);
            await p.silenceServer();
            await p.tap(WND.envelopeList, 'bth_lq');
            await p.dropConnection();
            await p.tap(WND.connectionLost, 'Btn_Yes');
            await p.until(() => HBdropMgr.Ins.getTotalHBArr().length === 2);
            await p.tap((await p.row(WND.envelopeList, 'list1')).bth_lq);
            await p.shown(WND.envelopeGrabResult);
        },
        'a quick finger grabs the free envelopes of the day, and spends no ticket unless it begins anew': {
            commands: [`attr ${ATTR.vipLevel} 0`, `item ${ITEM.serverEnvelopeTicket} 2`],
            async play(p) {
                await p.pauseFights();
                for (let n = 0; n < 3; n++) await p.command('envelope');
                await p.tap(WND.chatBar, 'bt_hb');
                const { bth_lq } = await p.row(WND.envelopeList, 'list1');
                for (let n = 0; n < 5; n++) {
                    await tapOn(p, bth_lq, 1, 450);
                    if (p.isShown(WND.envelopeGrabResult)) await p.close(WND.envelopeGrabResult);
                }
                p.equal([grabsLeft(), held(ITEM.serverEnvelopeTicket)], [0, 2], 'What is left');
                await p.tap(bth_lq);
                await p.shown(WND.envelopeGrabResult);
                await p.close(WND.envelopeGrabResult);
                await p.close(WND.envelopeList);
                await p.command('envelope');
                await p.tap(await p.until(() => [...HBdropMgr.Ins['falling'].values()].find(it => it.y > 100)));
                await p.tap(WND.envelopeGrab, 'btnc');
                await p.shown(WND.envelopeGrabResult);
                p.equal(held(ITEM.serverEnvelopeTicket), 0, 'The tickets');
            },
        },
        'on a slow line no tap spends a ticket while free envelopes are being grabbed': {
            commands: [`attr ${ATTR.vipLevel} 0`, `item ${ITEM.serverEnvelopeTicket} 2`],
            async play(p) {
                await p.pauseFights();
                for (let n = 0; n < 3; n++) await p.command('envelope');
                await p.tap(WND.chatBar, 'bt_hb');
                const { bth_lq } = await p.row(WND.envelopeList, 'list1');
                await p.whileSlow(() => tapOn(p, bth_lq, 5, 1000));
                await p.shown(WND.envelopeGrabResult);
                await p.wait(500);
                p.equal([grabsLeft(), held(ITEM.serverEnvelopeTicket)], [0, 2], 'What is left');
            },
        },
        "a falling envelope is caught beside the hand of the guide and on the guild's map, but not over a window": async p => {
            const falls = async () => {
                await p.command('envelope');
                return p.until(() => [...HBdropMgr.Ins['falling'].values()].find(it => it.y > 100));
            };
            await p.pauseFights();
            WndWeakGuide.Ins.BegGuide(1, 0, 0);
            await p.shown(WND.weakGuide, 'respRt');
            await p.tap(await falls());
            await p.shown(WND.envelopeGrab);
            p.equal(p.canTap(await falls()), false, 'A tap on an envelope over a pop-up');
            await p.close(WND.envelopeGrab);
            await p.tap(WND.bottomBar, 'btRole');
            p.equal(p.canTap(await falls()), false, 'A tap on an envelope over a tab');
            openGuild();
            await p.tap(WND.guild, 'Family_map');
            await p.shown(WND.guildMapPanel, '', 60);
            await p.tap(await falls());
            await p.shown(WND.envelopeGrab);
        },
        'an own envelope is raised, sent to the guild and shared by its members': async p => {
            await p.pauseFights();
            await p.command('guildenvelope');
            await p.until(() => VQGuildMgr.Ins.GetMyGuildId() && guildEnvelope());
            ui.openFor(WND.guildMembers);
            await p.tap(WND.guildMembers, 'rbt3');
            await p.lit(WND.guildMembers, 'redbag');
            await p.command(`item ${ITEM.guildEnvelopeTicket} 1`);
            await p.command(`attr ${ATTR.vipLevel} 3`);
            await p.shown(WND.guildMembers, 'charge_money');
            await p.picture('guild list');
            await p.tap(WND.guildMembers, 'charge_money');
            await p.shown(WND.vipHub);
            await p.close(WND.vipHub);
            await p.tap((await p.row(WND.guildMembers, 'get_redbag')).send);
            await p.tap(WND.guildEnvelopeSend, 'up');
            await p.picture('raise');
            await p.tap(WND.guildEnvelopeSend, 'sj');
            await p.confirm();
            await p.until(() => guildEnvelope()?.u8Level === 1);
            await p.tap(WND.guildEnvelopeSend, 'qx');
            await p.command(`attr ${ATTR.guildEnvelopesGrabbed} 50`);
            await p.tap(WND.guildEnvelopeSend, 'send');
            await p.shown(WND.guildEnvelopeDetail);
            await p.until(() => guildEnvelope()?.bMeGot);
            await p.reads('1/10', WND.guildEnvelopeDetail, 1);
            p.equal(held(ITEM.guildEnvelopeTicket), 1, 'The tickets');
            await p.dark(WND.guildMembers, 'redbag');
            await p.wait(130000, 5000);
            await p.until(() => guildEnvelope()!.u8UserAmountGot > 1);
            // The open window learns who has had a share.
            await p.until(
                () => RedEnvelopeMgr.Ins.getHistory(guildEnvelope()!.id64RedEnvelope).length === guildEnvelope()!.u8UserAmountGot,
            );
            await p.picture('guild envelope');
        },
    },
} satisfies Plays;
