import { BattleMgr, FORM_TYPE, GMPkFormationMgr, ui, WND } from '#game';
import { EXPEDITION_STEP, VQExpeditionMgr } from '#late';
import type { Plays } from '#play';

const run = () => VQExpeditionMgr.Ins;

export default {
    samples: {
        [WND.expedition]: () => ui.openFor(WND.expedition),
        [WND.expeditionSquad]: async p => {
            ui.openFor(WND.expedition);
            await p.wait(200);
            ui.openFor(WND.expeditionSquad, EXPEDITION_STEP.squad);
        },
        [WND.expeditionBuffTip]: () => ui.openFor(WND.expeditionBuffTip, 2241001),
    },
    ways: {
        'a squad is picked, placed and given a buff; its wounds stay, and the fights go on by themselves': async p => {
            await p.pauseFights();
            await p.tap(WND.bottomBar, 'btCity');
            await p.tap(WND.mainCity, 'yz_bt');
            await p.until(() => run().CheckStatus() === EXPEDITION_STEP.squad);
            await p.picture('expedition');
            await p.tap(WND.expedition, 'fight');
            await p.tap(WND.expeditionSquad, 'one_key');
            await p.picture('squad');
            await p.tap(WND.expeditionSquad, 'bt_btl');
            await p.until(() => run().CheckStatus() === EXPEDITION_STEP.formation);
            await p.wait(500);
            for (let i = 0; i < 5; i++)
                await p.tap(
                    (await p.row(WND.expeditionSquad, 'gm_component.list1', row => row.cardInfo === run().getListData(2)[i])) as never,
                );
            await p.picture('places');
            // The position buffs count before the team is saved.
            await p.tap(WND.expeditionSquad, 'gm_component.bt_pos_skill');
            await p.reads('已生效', WND.positionBuffs);
            await p.close(WND.positionBuffs);
            await p.tap(WND.expeditionSquad, 'bt_btl');
            await p.wait(500);
            if (p.isShown(WND.confirm)) await p.tap(WND.confirm, 'Btn_Yes');
            await p.shown(WND.expeditionSquad, 'buff_choose_g');
            await p.picture('buffs');
            await p.tap(WND.expeditionSquad, 'bt_btl1');
            const first = run().CurActMapId;
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
            await p.wait(1500);
            await p.picture('battle');
            BattleMgr.Ins.SkipBattle();
            // The veteran has taken this floor's award before.
            await p.reads('這場勝利沒有獎勵', WND.battleResult, 20);
            await p.picture('result');
            await p.gone(WND.battleResult, '', 20);
            await p.shown(WND.expedition);
            await p.until(() => run().CurActMapId === first + 1, 20, 'the next floor');
            p.equal(
                [...run().GetECInfoDic().values()].some(it => it.curHP < it.maxHP),
                true,
                'Wounds',
            );
            await p.picture('next floor');
            await p.tap(WND.expedition, 'auto_time');
            await p.tap(WND.expedition, 'bz');
            await p.wait(4000);
            p.equal(p.isShown(WND.expeditionSquad), true, 'The team that is being changed');
            await p.close(WND.expeditionSquad);
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the next battle');
            // What is opened during the fight stays open.
            await p.tap(WND.bottomBar, 'btRole');
            BattleMgr.Ins.SkipBattle();
            await p.wait(15000);
            await p.tap(WND.role, 'close');
            await p.shown(WND.expedition);
            // The player may also look at the expedition meanwhile.
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the third battle');
            const third = run().CurActMapId;
            await p.visit('yz_bt');
            BattleMgr.Ins.SkipBattle();
            await p.until(() => run().CurActMapId === third + 1, 20, 'the floor after it');
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the fourth battle');
        },
        'who picks his squad again before the first pick is answered keeps the pets of the first': async p => {
            const pets = () => GMPkFormationMgr.Ins.getGloryData(FORM_TYPE.expedition)?.getAllPets().filter(Boolean),
                pick = async (row: number) => {
                    await p.tap(WND.expedition, 'fight');
                    await p.tap(WND.expeditionSquad, 'one_key');
                    await p.tap(WND.expeditionSquad, 'bth_cw');
                    const pet = await p.row(WND.expeditionSquad, 'pet_component.list1', row);
                    await p.tap(pet);
                    await p.tap(WND.expeditionSquad, 'bt_btl');
                    return pet.data.cardInfo.ID;
                };
            let first = 0;
            await p.pauseFights();
            ui.openFor(WND.expedition);
            await p.until(() => run().CheckStatus() === EXPEDITION_STEP.squad);
            await p.wait(500);
            await p.whileSlow(async () => {
                first = await pick(0);
                await p.tap(WND.expeditionSquad, 'close');
                await pick(1);
            });
            await p.until(() => run().CheckStatus() === EXPEDITION_STEP.formation);
            await p.wait(500);
            p.equal(pets(), [first]);
        },
        'a god who has fallen leaves his place to another': async p => {
            await p.pauseFights();
            ui.openFor(WND.expedition);
            await p.until(() => run().CheckStatus() === EXPEDITION_STEP.squad);
            await p.tap(WND.expedition, 'fight');
            await p.tap(WND.expeditionSquad, 'one_key');
            await p.tap(WND.expeditionSquad, 'bt_btl');
            const place = async () => {
                await p.until(() => run().CheckStatus() === EXPEDITION_STEP.formation);
                await p.wait(500);
                const god = run().AliveGMArr.at(-1);
                await p.tap((await p.row(WND.expeditionSquad, 'gm_component.list1', row => row.cardInfo === god)) as never);
                await p.picture('place');
                await p.tap(WND.expeditionSquad, 'bt_btl');
                await p.confirm();
            };
            await place();
            await p.tap(WND.expeditionSquad, 'bt_btl1');
            while (run().CheckStatus() !== EXPEDITION_STEP.formation) {
                await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
                await p.wait(1500);
                BattleMgr.Ins.SkipBattle();
                await p.shown(WND.battleResult, '', 20);
                await p.close(WND.battleResult);
                await p.shown(WND.expedition);
                await p.wait(500);
                if (run().CheckStatus() === EXPEDITION_STEP.fight) await p.tap(WND.expedition, 'fight');
            }
            await p.picture('fallen');
            // As if the player had fallen, too.
            run().MyExpeditionInfo!.curHP = 0;
            await p.tap(WND.expedition, 'fight');
            await p.shown(WND.expeditionSquad);
            p.equal(p.isShown(WND.expeditionSquad, 'gm_component.heroModel'), false, 'Whether the player is shown');
            await place();
            await p.until(() => BattleMgr.Ins.CheckInUnNorBattle(), 20, 'the battle');
        },
    },
} satisfies Plays;
