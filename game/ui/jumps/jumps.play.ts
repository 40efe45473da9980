import type { Plays } from '#play';
import { AchieveMgr, ACT_TYPE, BattleMgr, CfgOpFunc, DxtMgr, JUMP, openGuild, RING_GOAL, ui, WND } from '#game';

const mapType = () => BattleMgr.Ins.GetCurMapData()?.activity_type;

export default {
    ways: {
        'a jump closes what would hide its place, and results that lead back to another one': async p => {
            await p.pauseFights();
            const ways = [
                [WND.godRelic, JUMP.worldMap],
                [WND.bag, JUMP.petHub],
                [WND.trialResult, JUMP.bag],
            ] as const;
            for (const [from, jump] of ways) {
                ui.openFor(from);
                await p.shown(from);
                const place = CfgOpFunc(jump);
                await p.gone(from);
                await p.shown(place);
                await p.close(place);
            }
        },
        "the evening's climb is entered from the city, whose windows close": {
            commands: ['day 10', 'time 2101'],
            async play(p) {
                await p.visit('act');
                const climb = await p.row(WND.timedActivityHub, 'list', it => it.buttons[0].wnd === WND.climbingBar);
                await p.reads('至21:15結束', WND.timedActivityHub);
                await p.picture('hub');
                await p.tap(climb.bt1);
                await p.until(() => DxtMgr.Ins.curmapId, 30);
                await p.gone(WND.timedActivityHub);
                await p.gone(WND.mainCity);
                await p.picture('floor');
            },
        },
        "from the guild's land a daily fight leads back to the stage, and the ring task to a boss that counts": {
            async play(p) {
                await p.command('day');
                openGuild();
                await p.tap(WND.guild, 'Family_map');
                await p.until(() => mapType() === ACT_TYPE.guildMap, 60);
                await p.tap(WND.chatBar, 'bt_richang');
                await p.tap((await p.row(WND.dailyActivity, 'list', task => task.GoId === JUMP.stageBoss)).join);
                await p.shown(WND.stageBoss, '', 60);
                p.equal(mapType(), ACT_TYPE.stage, 'The map');
                await p.close(WND.stageBoss);
                await p.tap(WND.chatBar, 'bt_richang');
                await p.tap(WND.dailyActivity, 'rbt20');
                await p.tap(WND.dailyActivity, 'receive');
                await p.tap(WND.experienceBoss, 'fight');
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 30, 'the battle');
                BattleMgr.Ins.SkipBattle();
                await p.until(() => AchieveMgr.Ins.GetTotalVal(RING_GOAL.monsters) === 1, 30);
            },
        },
    },
} satisfies Plays;
