import { AchieveMgr, ActiveSysMgr, DAILY_CATEGORY, DAILY_GOAL, ITEM, LIVENESS, s_achieve, ui, WND, type s_achieve_item } from '#game';
import { held, type Plays } from '#play';

const premium = () => held(ITEM.premiumMoney);
const points = (type: number = LIVENESS.daily) => ActiveSysMgr.Ins.GetEquip(type)?.activeValue ?? 0;
const missed = () =>
    s_achieve.Ins.GetActiveBackArr(LIVENESS.daily).reduce(
        (sum, [id, type]) => sum + s_achieve.Ins.GetAchActiveExp(id, LIVENESS.daily) * AchieveMgr.Ins.GetBackTime(type),
        0,
    );

export default {
    samples: {
        [WND.liveness]: () => ui.openFor(WND.liveness, LIVENESS.guild),
    },
    ways: {
        'missed tasks are retrieved singly and all at once, and their points arrive': async p => {
            await p.pauseFights();
            await p.tap(WND.chatBar, 'bt_richang');
            await p.tap(WND.dailyActivity, 'track.preview');
            await p.reads('7級', WND.livenessGifts);
            await p.close(WND.livenessGifts);
            const [money, before] = [premium(), points()];
            await p.tap(WND.dailyActivity, 'track.get_back');
            await p.tap((await p.row(WND.livenessRetrieval, 'list')).get_back);
            await p.confirm();
            await p.reads('已找回20點日常活躍');
            await p.confirm();
            await p.tap(WND.livenessRetrieval, 'get_back');
            await p.confirm();
            await p.reads('已找回60點日常活躍');
            await p.confirm();
            await p.gone(WND.livenessRetrieval);
            p.equal([money - premium(), points() - before, AchieveMgr.Ins.GetTotalVal(DAILY_GOAL.points)], [800, 80, 0]);
            await p.tap(WND.dailyActivity, 'track.get_back');
            await p.reads('沒有可領取的獎勵');
        },
        'a yes after midnight retrieves only what it named': async p => {
            await p.pauseFights();
            await p.tap(WND.chatBar, 'bt_richang');
            await p.tap(WND.dailyActivity, 'track.get_back');
            await p.tap(WND.livenessRetrieval, 'get_back');
            await p.reads('花費800元寶');
            const money = premium();
            await p.command(`achieve ${DAILY_GOAL.wins} 15`, `achieve ${DAILY_GOAL.onlineMinutes} 0`, 'day');
            await p.until(() => missed() !== 80);
            await p.confirm();
            const price = 10 * missed();
            await p.reads(`花費${price}元寶`);
            p.equal(premium(), money, 'The money after the first yes');
            // The player reads the new price: a hasty yes doesn't pay more than the first question named.
            await p.wait(1000);
            await p.confirm();
            await p.until(() => premium() === money - price);
        },
        'a finished task leads to its claim': async p => {
            ui.openFor(WND.liveness, LIVENESS.daily);
            const isDue = (goal: s_achieve_item) => goal.TypeID === DAILY_CATEGORY.growth && goal.CanGet();
            await p.tap((await p.row(WND.liveness, 'task_list', row => isDue(s_achieve.Ins.CacheNew(row)!))).state2);
            await p.row(WND.dailyActivity, 'list', isDue);
            await p.picture('claim');
        },
        'the steps of a task of the second track pay at once, up to its goal': async p => {
            await p.pauseFights();
            await p.tap(WND.chatBar, 'bt_richang');
            await p.tap(WND.dailyActivity, 'god_liveness');
            await p.command(`achieve ${DAILY_GOAL.materialCopies} 5`);
            await p.reads('30/100', WND.liveness);
            const own = p.part(WND.liveness, 'track.ename').text;
            await p.tap(WND.liveness, 'track.next');
            await p.command(`achieve ${DAILY_GOAL.wins} 1`);
            await p.wait(500);
            p.equal(p.part(WND.liveness, 'track.ename').text === own, false, 'A look that turns back by itself');
            await p.picture('next look');
            await p.tap(WND.liveness, 'track.lev_up');
            await p.reads('經驗不足');
            await p.tap(WND.liveness, 'all_test');
            await p.wait(400);
            await p.picture('unfolded');
            p.equal(points(LIVENESS.god), 30);
        },
    },
} satisfies Plays;
