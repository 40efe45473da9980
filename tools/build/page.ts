import { readFileSync, rmSync } from 'node:fs';
import { build } from 'rolldown';
import { DIGEST } from '../../resource/js/index/digest';
import { FOR_BROWSERS } from './bundle';
import { readData, writeIfChanged } from './files';
import { lastRelease } from './release';

/** Number of the build. Each release raises it. */
export const VERSION = 1011;

export interface PageSettings {
    file: string;
    app: number;
    channel: number;
    /** The channel's own script; it runs only when its content matches the digest. */
    remoteIndex?: { url: string; digest: string };
    /** Service of the platforms' common script; without a host the page's own. */
    allSdk?: { host: string; digest: string };
    /** Loads the publisher's logger. */
    logger?: boolean;
    switches?: PageSwitches;
    /** The development mode: each script has an element of its own. */
    isDebug?: boolean;
    /** Stands behind the page's own scripts. */
    closing?: string;
}

/** What only the page's own copy of the file names has. */
export interface PageFiles {
    /** Addresses of all that the start screen waits for, in the portrait layout and in the wide one. */
    first_files: [string[], string[]];
}

/** Where a start page finds what it reads first, by the plain addresses. */
export interface PageNames {
    base: string;
    index: string;
    logger: string;
    pictures: Record<string, string>;
    /** What it asks for ahead of its load queue. */
    ahead: string[];
}

/** One of the page's own scripts, bundled. */
export async function pageScript(name: string, input: string): Promise<string> {
    const { output } = await build({
        input,
        ...FOR_BROWSERS,
        write: false,
        logLevel: 'warn',
        output: { format: 'iife', name: `vqPage_${name}`, minify: true, codeSplitting: false },
    });
    return output[0].code;
}

/** Asks for files before the code that needs them is there. They are checked and run only by that. */
const FETCH_AHEAD = `
function vqFetchAhead(files, priority) {
  files.forEach(function (file) {
    document.head.appendChild(Object.assign(document.createElement('link'), { rel: 'preload', as: 'fetch', crossOrigin: 'anonymous', fetchPriority: priority || 'auto', href: file }));
  });
}`;

/** Older browsers can't even read the scripts that follow, so this one is written for all: what it asks for came with iOS 15.4 and Chrome 93. */
const OLDEST_BROWSER = `
function vqNeedNewerBrowser() {
  document.body.innerHTML = '<p id="vqNote">這個瀏覽器無法顯示遊戲，<br>請更新瀏覽器或手機系統後再試</p>';
  if (window.stop) stop();
}
if (!Object.hasOwn) vqNeedNewerBrowser();`;

/**
 * The page's own scripts ask for all others. Each is one call of `vqOwnScript`, so that it runs only when it has come whole, and after
 * the one before it. What is missing at the end of the page is asked for until it comes, past the copies that caches have kept.
 */
const OWN_SCRIPTS = `
function vqOwnScript(place, run) {
  vqOwn[place].run = run;
  while (vqOwn.next < vqOwn.length && vqOwn[vqOwn.next].run) vqOwn[vqOwn.next++].run();
}
function vqAskForOwn(tries) {
  var missing = vqOwn.filter(function (own) { return !own.run; });
  if (!missing.length) return;
  document.getElementById('vqTag').textContent = '網路不穩，正在重新取得遊戲程式…';
  missing.forEach(function (own) {
    // The first answer takes the place of the browser's copy, the others pass by those of all caches between.
    fetch(own.url + (tries ? '?vqst=' + Date.now() : ''), { cache: 'reload' })
      .then(function (answer) { return answer.ok ? answer.text() : ''; })
      .then(function (text) { if (!own.run) (0, eval)(text); })
      .catch(function () {});
  });
  setTimeout(vqAskForOwn, 3000 * Math.min(tries + 1, 7), tries + 1);
}
function onHtmLoaded() {}`;
const ownScript = (place: number, text: string) => `vqOwnScript(${place}, function () {\n${text}\n});`;

const fetchScripts = (scripts: string[]) =>
    `vqFetchAhead(['vqvc.res.js?vqst=' + Math.floor(Date.now() / 10000)].concat(${JSON.stringify(scripts)}));`;

/** With the published addresses of the loading panel's pictures, those of the last build unless others are given. */
export const withPictures = (text: string, pictures = lastRelease().page.pictures) =>
    text.replace(/resource\/loading\/res\/\w+\.\w+/g, picture => pictures[picture] ?? picture);

/**
 * Writes the start pages with their scripts; the page carries its own copy of the build's file names.
 * @param publish puts a script where caches keep it; returns its address
 */
export async function buildPages(
    dist: string,
    files: BuildFiles & PageFiles,
    pictures: Record<string, string>,
    publish: (name: string, text: string) => string,
): Promise<PageNames> {
    const faults = hostFaults();
    if (faults.length) throw new Error(faults.join('\n'));
    const copies = Object.entries(files)
        .map(([key, value]) => `window.loc_${key} = ${JSON.stringify(value)};`)
        .join('\n');
    const script = async (name: string, input: string) => withPictures(await pageScript(name, input), pictures);
    const names: PageNames = {
        base: publish('base', ownScript(0, await script('base', 'resource/js/base.ts'))),
        index: publish('index', ownScript(1, `${copies}\n${await script('index', 'resource/js/index/index.ts')}`)),
        logger: publish('logger', await script('logger', 'resource/js/logger/index.ts')),
        pictures,
        ahead: [...(files.vq_js_cfg ?? []), { url: `${files.vq_ver_cfg}?tmp=1` }].flatMap(script => script.url ?? []),
    };
    const pages = JSON.parse(readFileSync('page/pages.json', 'utf8')) as PageSettings[];
    for (const page of pages) {
        if (lacksScript(page)) rmSync(`${dist}/${page.file}`, { force: true });
        else writeIfChanged(`${dist}/${page.file}`, pageHtml(page, names));
    }
    const left = pages.filter(lacksScript).map(page => page.file);
    if (left.length) console.log(`Left out: ${left.join(', ')}. page/pages.json gives no address for a script of their platform.`);
    return names;
}

/** A host with a scheme or a path builds well, but nobody could sign in. */
export const hostFaults = (settings = readData<Record<string, unknown>>('resource/settings.json')): string[] =>
    Object.entries(settings)
        .filter(([name, host]) => /Host/.test(name) && /[/\s]/.test(String(host)))
        .map(
            ([name, host]) =>
                `resource/settings.json: ${name} is "${host}". Write the host alone: game.example.com or game.example.com:8443`,
        );

/** The page would wait for its platform for ever. */
const lacksScript = ({ remoteIndex, allSdk }: PageSettings): boolean =>
    remoteIndex?.url === '' || (!!allSdk && !allSdk.host && !allSdk.digest);

/** A script of another host runs only when it is the one that was meant. */
function checkDigest(file: string, address: string, digest: string): string {
    if (DIGEST.test(digest)) return JSON.stringify(digest);
    throw new Error(`${file}: the digest of ${address} is "${digest}". It must be "sha256-" and the script's SHA-256 in base64.`);
}

/** A start page, of the last build unless other names are given. */
export function pageHtml(page: PageSettings, names = lastRelease().page): string {
    const values: Record<string, string> = {
        css: withPictures(readFileSync('page/page.css', 'utf8').trim(), names.pictures),
        panel: readFileSync('page/panel.html', 'utf8').trim(),
        launch: `var VQAPPID = ${page.app}, VQSDKP = ${page.channel}, hv = ${VERSION}, vqSwitches = ${JSON.stringify(page.switches ?? {})};${FETCH_AHEAD}${OWN_SCRIPTS}
var vqOwn = [{ url: '${names.base}' }, { url: '${names.index}' }];
vqOwn.next = 0;
${page.isDebug ? 'var DEBUG = true;' : fetchScripts(names.ahead)}${remoteScript(page)}`,
        oldest: OLDEST_BROWSER,
        base: names.base,
        logger: page.logger ? `<script src="${names.logger}"></script>` : '',
        index: names.index,
        closing: (page.closing ?? '') + allSdkScripts(page),
    };
    return readFileSync('page/template.html', 'utf8').replace(/\{\{(\w+)\}\}/g, (_, key: string) => values[key]);
}

function remoteScript({ file, remoteIndex }: PageSettings): string {
    if (!remoteIndex?.url) return '';
    const address = JSON.stringify(`//${remoteIndex.url.replace(/^(https?:)?\/\//, '')}`);
    return `
(function ask() {
  var s = document.createElement('script');
  s.onerror = function () { setTimeout(ask, 3000); };
  s.src = (location.protocol || 'https:') + ${address} + '?r=' + Math.floor(Date.now() / 10000);
  s.integrity = ${checkDigest(file, remoteIndex.url, remoteIndex.digest)};
  if (!${DIGEST}.test(s.integrity)) return;
  s.crossOrigin = 'anonymous';
  document.head.appendChild(s);
})();`;
}

/** Four scripts, because each of the first two may write one between itself and the next. */
function allSdkScripts({ file, allSdk, app }: PageSettings): string {
    if (!allSdk) return '';
    const host = allSdk.host ? JSON.stringify(allSdk.host) : 'location.host',
        path = `/vqallsdk/product/vq_allsdk_${app}.js`;
    const set = `var vqallurl1 = (location.protocol || 'https:') + '//' + ${host} + '${path}', vqallurl2 = vqallurl1, vqalldigest = ${checkDigest(file, allSdk.host + path, allSdk.digest)};`;
    const steps = [1, 2, 3].map(step => `if (window.vqAllSdkStep) vqAllSdkStep(${step});`);
    return [set, ...steps].map(code => `<script>${code}</script>`).join('\n');
}
