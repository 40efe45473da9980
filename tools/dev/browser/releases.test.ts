/*
 * Publishes an old and a next release, each with its own script line, skin title, picture and map
 * name, and follows one browser page through them. The page stays at the sign-in while the second
 * release comes out and must still play the old one; then it starts afresh on the next release,
 * and once more after the old one is published again. After each restart the files fetched over
 * the line are held against those it already had.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { WND } from '#game';
import stages from '../../../resource/tables/world/stages.rows';
import { MADE } from '../../build/deliver';
import { start } from '../../standin/server';
import { GamePage } from '../gamePage';
import { Releases } from '../Releases';
import { browserTest } from './browserTest';

const SKIN = 'zuk_skins/BagSkin.skml',
    PICTURE = 'art/icons/diamond_blue.webp';
/** What every start asks for, whatever is in the cache. */
const ALWAYS = /^$|^vqvc\.res\.js/;

browserTest(
    'an open page plays on through a release, and whoever comes back gets only what is new to him, also after a step back',
    async ({ browser }) => {
        const releases = await Releases.begin(),
            map = stages.s_map[0] as { id: number; ownName: string },
            errors: string[] = [];
        // Sets all four marks each time, so publishing `old` again undoes what `next` changed.
        const release = (code: string, title: string, picture: string, name: string) => {
            releases.change(SKIN, readFileSync(`${MADE}/${SKIN}`, 'utf8').replace('背包', title));
            releases.change(PICTURE, readFileSync(`${MADE}/art/icons/${picture}.webp`));
            map.ownName = name;
            return releases.publish(code);
        };
        // Must be read before the first release, since release() overwrites map.ownName.
        const old = ['', '背包', 'diamond_blue', map.ownName] as const,
            next = ['\nglobalThis.isNext = true;', '行囊', 'diamond_pink', '新地'] as const;

        const first = await release(...old),
            standIn = await start({ port: 0, dist: releases.dist }),
            url = `http://127.0.0.1:${standIn.port}/`;
        const open = () =>
            GamePage.open(
                browser,
                { url, width: 405, height: 720, onError: text => errors.push(text) },
                async page => void (await page.addInitScript('performance.setResourceTimingBufferSize(9999)')),
            );
        const enter = async (game: GamePage, account: string, isNew: boolean) => {
            await game.signIn(account, 'secret1', isNew);
            await game.enter();
            await game.inGame();
        };
        const plays = async (game: GamePage, [code, title, , name]: typeof old | typeof next) => {
            await game.run(`core.UIMgr.Ins.OpenWindow(${WND.bag})`);
            await game.shown(WND.bag);
            const told = await game.run(`[!!globalThis.isNext, game.s_map.Ins.Query(${map.id}).ownName]`);
            assert.deepEqual([...(told as unknown[]), await game.shows(title)], [!!code, name, true]);
        };
        /** The files of the last start: those that came over the line, and all. */
        const files = async (game: GamePage) => {
            const all = await game.run<[string, number][]>(
                `[...performance.getEntriesByType('resource')].map(e => [e.name.slice(${url.length}).replace(/[?].*/, ''), e.transferSize])`,
            );
            // A transferSize of 0 means the cache answered, so `asked` leaves those files out; a
            // revalidated copy still counts, as its answer has a size.
            return { asked: all.filter(([, bytes]) => bytes).map(([name]) => name), all: all.map(([name]) => name) };
        };
        try {
            const game = await open();
            await game.signInShown();

            const second = await release(...next),
                isNew = (file: string) => !first.includes(file);
            // One changed skin and one changed picture make exactly two new names; an unchanged
            // file keeps the name it had.
            assert.deepEqual(second.filter(isNew).filter(file => /\.(skml|webp)$/.test(file)).length, 2);
            await enter(game, 'alice', true);
            await plays(game, old);
            const had = new Set((await files(game)).all);

            for (const version of [next, old]) {
                if (version === old) await release(...old);
                await game.page.goto('about:blank');
                await game.page.goto(url);
                await enter(game, 'alice', false);
                await plays(game, version);
                const { asked, all } = await files(game);
                // Only release files count here: asking again for one that an earlier start loaded
                // is the failure. Answers outside both releases, and those ALWAYS matches, may
                // come anew.
                assert.deepEqual(
                    asked.filter(file => had.has(file) && first.concat(second).includes(file) && !ALWAYS.test(file)),
                    [],
                );
                // Guards against an empty pass: the picture's new file, still called diamond_blue
                // though it holds the pink one, must really have come over the line.
                if (version === next) assert.ok(asked.some(file => isNew(file) && file.includes('diamond_blue')));
                // Cached files are added too, so the step back is measured against both earlier
                // starts.
                for (const file of all) had.add(file);
            }
            assert.deepEqual(errors, []);
            await game.close();
        } finally {
            await standIn.close();
            releases.remove();
        }
    },
);
