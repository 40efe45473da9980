import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { Button, frameLoop, Label, player, resources, setClock, Sound, TouchEvent } from '#engine';
import { Observer, RhythmMgr } from '#core';
import { DynFlag, EVT_RELOGIN, EVT_SOUND_SWITCHES, onUIBasePartAdded, SOUND_KIND, SoundMgr, VQTimerMgr } from '#game';

let now = 1;
setClock(() => now);
const frame = (ms = 33) => {
    now += ms;
    frameLoop.step();
};
const run = (ms: number) => {
    for (; ms > 0; ms -= 50) frame(50);
};

const store: Record<string, string> = {};
const storage = {
    getItem: (k: string) => store[k] ?? null,
    setItem: (k: string, v: string) => {
        store[k] = v;
    },
};
Object.defineProperty(globalThis, 'localStorage', { value: storage, configurable: true });

/** Plays under way, by key. */
const playing = new Map<any, string>();
class TestSound extends Sound {
    constructor(
        private key: string,
        seconds: number,
    ) {
        super(null, seconds);
    }
    override play(from = 0) {
        const channel = super.play(from);
        playing.set(channel, this.key);
        return channel;
    }
}
resources.setProcessor('sound', {
    onLoadStart: async (_host, item) => new TestSound(item.name, item.name.startsWith('music') ? 60 : 1),
    onRemoveStart: () => {},
});
const keys = ['music_mp3', 'music2_mp3', 'boss_mp3', 'hit_mp3', 'speech_mp3', 'button_mp3', 'close_mp3', 'button_baoguo_mp3'];
resources.addConfig({ resources: keys.map(name => ({ name, type: 'sound', url: name })) });
await Promise.all(keys.map(k => resources.load(k)));
RhythmMgr.Ins.Init(player.stage);
void VQTimerMgr.Ins;

const sound = SoundMgr.Ins;
/** What is heard: keys with their volumes. */
const heard = () =>
    [...playing]
        .filter(([c]) => c.stoppedAt < 0)
        .map(([c, key]) => `${key.replace('_mp3', '')} ${Math.round(c.volume * 10) / 10}`)
        .sort()
        .join(', ');

beforeEach(() => {
    for (const key in store) delete store[key];
    sound.stopSound(false);
    sound.resumeSound();
    run(2000);
    playing.clear();
});

test('the last music started is heard; the one before comes back where it stopped', () => {
    sound.playBGSound('music_mp3', 0);
    run(2000);
    assert.equal(heard(), 'music 1');
    const [first] = playing.keys();
    sound.playBGSound('music_mp3', 0);
    sound.playBGSound('music2_mp3', 3);
    run(350);
    assert.match(heard(), /^music2 0\.\d$/);
    run(1000);
    assert.equal(heard(), 'music2 1');
    sound.stopBGSound(3);
    run(2000);
    assert.equal(heard(), 'music 1');
    const again = [...playing.keys()].at(-1);
    // The fade of 300 ms is heard twice.
    assert.ok(again !== first && Math.abs(again.position - 1.7 - first.position) < 0.1);
});

test('music that ends while it fades out stays silent', () => {
    sound.playBGSound('music2_mp3', 0);
    run(2000);
    const [channel] = playing.keys();
    frame((59.8 - channel.position) * 1000);
    sound.stopSound(true);
    run(1000);
    assert.equal(heard(), '');
    sound.resumeSound();
    run(1000);
    sound.stopSound(true);
    sound.pauseSound();
    assert.equal(heard(), '', 'A fade stands still while the page is hidden');
});

test('music without end begins anew; it is lower while somebody speaks, whatever music comes or goes', () => {
    sound.playBGSound('boss_mp3', 2);
    run(1500);
    assert.equal(heard(), 'boss 1');
    sound.playBGSound('music_mp3', 0);
    run(1500);
    sound.playSpeakEffect('speech_mp3');
    run(500);
    assert.equal(heard(), 'music 0.3, speech 1');
    sound.playBGSound('music2_mp3', 3);
    run(1600);
    sound.stopBGSound(3);
    run(2000);
    assert.equal(heard(), 'music 1');
    sound.stopBGSound(0);
    sound.stopBGSound(2);
});

test('at the login nothing is heard, though a battle ends with the game and the page wakes up', () => {
    sound.playBGSound('music_mp3', 0);
    sound.playBGSound('music2_mp3', 3);
    run(1500);
    Observer.dispatchEvent(EVT_RELOGIN, true);
    sound.stopBGSound(3);
    sound.pauseSound();
    sound.resumeSound();
    run(1500);
    assert.equal(heard(), '');
    sound.playBGSound('music_mp3', 0);
    run(1500);
    assert.equal(heard(), 'music 1');
});

test('effects keep their gap and their delay', () => {
    sound.playEffectLimited('hit_mp3');
    now += 500;
    sound.playEffectLimited('hit_mp3');
    assert.equal(heard(), 'hit 1');
    now += 1;
    sound.playEffectLimited('hit_mp3');
    assert.equal(heard(), 'hit 1, hit 1');
    run(1500);
    sound.playEffect('hit_mp3', 0.5, 2, 300);
    assert.equal(heard(), '');
    run(400);
    assert.equal(heard(), 'hit 0.5');
    run(1500);
    assert.equal(heard(), 'hit 0.5', 'the second time');
    run(1500);
    assert.equal(heard(), '');
});

test('the switches are kept, and silence what they say', t => {
    let told = 0;
    t.mock.method(Observer, 'dispatchEvent', (id: number) => {
        if (id === EVT_SOUND_SWITCHES) told++;
    });
    sound.playBGSound('boss_mp3', 0);
    sound.handleSoundSwitch(SOUND_KIND.music, false);
    assert.deepEqual([heard(), store.is_stop_sound], ['', '1'], 'also before the first tap lets the page play');
    DynFlag.CanPlaySound = true;
    sound.playBGSound('music2_mp3', 0);
    sound.playEffect('hit_mp3');
    assert.equal(heard(), 'hit 1', 'effects have a switch of their own');
    sound.handleSoundSwitch(SOUND_KIND.music, true);
    run(1200);
    assert.deepEqual([heard(), store.is_stop_sound, told], ['music2 1', '0', 2]);
    store.is_stop_sound = '2';
    sound.resumeSound();
    sound.playEffect('hit_mp3');
    assert.deepEqual([heard(), sound.chkPauseFlag(SOUND_KIND.music), sound.chkPauseFlag(SOUND_KIND.effects)], ['music2 1', false, true]);
    const refuse = () => {
            throw new Error('closed');
        },
        blocked = t.mock.method(localStorage, 'getItem', refuse);
    sound.resumeSound();
    assert.deepEqual([sound.chkPauseFlag(SOUND_KIND.music), sound.chkPauseFlag(SOUND_KIND.effects)], [true, false]);
    t.mock.method(localStorage, 'setItem', refuse);
    for (const isFull of [false, true]) {
        if (isFull) blocked.mock.restore();
        sound.handleSoundSwitch(SOUND_KIND.effects, isFull);
        sound.handleSoundSwitch(SOUND_KIND.music, true);
        assert.deepEqual([sound.chkPauseFlag(SOUND_KIND.music), sound.chkPauseFlag(SOUND_KIND.effects)], [false, !isFull], 'this visit');
    }
    Object.defineProperty(globalThis, 'localStorage', { get: refuse, configurable: true });
    sound.resumeSound();
    assert.equal(sound.chkPauseFlag(SOUND_KIND.music), false, 'A blocked storage throws as soon as it is named');
    Object.defineProperty(globalThis, 'localStorage', { value: storage, configurable: true });
    told = 0;
    sound.pauseSound();
    sound.resumeSound();
    assert.equal(told, 1, 'what was drawn during the silence is drawn anew');
});

test('taps on parts make their sound', () => {
    const tap = (name: string, part: Button | Label, own = '') => {
        part.name = own;
        onUIBasePartAdded(name, part);
        onUIBasePartAdded(name, part);
        playing.clear();
        part.dispatchEvent(new TouchEvent(TouchEvent.TAP));
        return heard();
    };
    const heardOf = [
        tap('btn_get', new Button()),
        tap('title', new Label()),
        tap('close', new Label()),
        tap('back2', new Button()),
        tap('x', new Label(), 'SE(button_baoguo_mp3)'),
    ];
    assert.deepEqual(heardOf, ['button 1', '', 'close 1', 'close 1', 'button_baoguo 1']);
});
