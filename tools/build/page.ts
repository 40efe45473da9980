import { readFileSync, rmSync } from 'node:fs';
import { build } from 'rolldown';
import { DIGEST } from '../../resource/js/index/digest';
import { FOR_BROWSERS } from './bundle';
import { digestOf, readData, writeIfChanged } from './files';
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
    /** Comes after the page's own scripts. */
    closing?: string;
}

/** What only the page's own copy of the file names holds. */
export interface PageFiles {
    /** Addresses of all that the start screen waits for, in the portrait layout and in the wide one. */
    first_files: [string[], string[]];
}

/** A script, and the digest without which it doesn't run. */
interface PageScript {
    url: string;
    digest: string;
}

/** Where a start page finds what it reads first, by the plain addresses. */
export interface PageNames {
    /** The page's own script, without the publisher's logger and with it. */
    script: PageScript;
    logging: PageScript;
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

/** What older browsers are told, for which the other scripts aren't written. */
const OLDEST_BROWSER = `
function vqNeedNewerBrowser() {
  document.body.innerHTML = '<p id="vqNote">這個瀏覽器無法顯示遊戲，<br>請更新瀏覽器或手機系統後再試</p>';
  if (window.stop) stop();
}`;

/**
 * The one way to ask for a script by an element: until it has come whole, and past the copies that caches have kept. The start waits for
 * those with a `take`, which runs after them and may refuse them by an exception; meanwhile the player is told what he waits for.
 */
const GET_SCRIPT = `
function vqShowStep(isRetry) {
  Object(document.getElementById('vqTag')).textContent = isRetry ? '網路不穩，正在重新取得遊戲程式…' : '資源部署ING(3/3)';
}
function vqScriptTag(url, digest) {
  var tag = document.createElement('script');
  tag.src = url;
  if (digest) {
    tag.integrity = digest;
    tag.crossOrigin = 'anonymous';
  }
  return tag;
}
function vqGetScript(url, digest, take) {
  var tags = [], timer;
  function next(ms) {
    clearTimeout(timer);
    timer = setTimeout(ask, ms);
  }
  function fail() { next(1000 * Math.min(tags.length, 7)); }
  function ask() {
    var tag = vqScriptTag(url + (tags.length ? '?vqst=' + Date.now() : ''), digest);
    if (tags.push(tag) > 1 && take) vqShowStep(true);
    tag.onerror = fail;
    tag.onload = function () {
      try {
        if (take) take();
      } catch (e) {
        return fail();
      }
      clearTimeout(timer);
      if (take) vqShowStep();
      // What has yet to come doesn't run in another document.
      tags.forEach(function (it) {
        it.onload = it.onerror = null;
        document.implementation.createHTMLDocument('').adoptNode(it);
      });
    };
    document.head.appendChild(tag);
    next(20000);
  }
  // Browsers pass over any other text, and run the script unchecked.
  if (${DIGEST}.test(digest)) ask();
}
function onHtmLoaded() {}`;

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
    const script = async (name: string): Promise<PageScript> => {
        const text = `${copies}\n${withPictures(await pageScript(name, `resource/js/${name}.ts`), pictures)}`;
        return { url: publish(name, text), digest: digestOf(text) };
    };
    const names: PageNames = {
        script: await script('page'),
        logging: await script('loggingPage'),
        pictures,
        ahead: [...(files.vq_js_cfg ?? []), { url: `${files.vq_ver_cfg}?tmp=1` }].flatMap(script => script.url ?? []),
    };
    for (const page of startPages()) {
        if (lacksScript(page)) rmSync(`${dist}/${page.file}`, { force: true });
        else writeIfChanged(`${dist}/${page.file}`, pageHtml(page, names));
    }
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

const startPages = () => readData<PageSettings[]>('page/pages.json');

/** The page would wait for its platform for ever. */
const lacksScript = ({ remoteIndex, allSdk }: PageSettings): boolean =>
    remoteIndex?.url === '' || (!!allSdk && !allSdk.host && !allSdk.digest);

/** The start pages that aren't published. */
export const pagesLeftOut = (): string[] =>
    startPages()
        .filter(lacksScript)
        .map(page => page.file);

/** A script of another host runs only when it is the one that was meant. */
function checkDigest(file: string, address: string, digest: string): string {
    if (DIGEST.test(digest)) return JSON.stringify(digest);
    throw new Error(`${file}: the digest of ${address} is "${digest}". It must be "sha256-" and the script's SHA-256 in base64.`);
}

/** A start page, of the last build unless other names are given. */
export function pageHtml(page: PageSettings, names = lastRelease().page): string {
    const { app, channel, switches = {}, logger, isDebug, closing = '' } = page,
        { url, digest } = logger ? names.logging : names.script,
        own = `vqGetScript('${url}', '${digest}', function () {});`,
        ahead = `vqFetchAhead(['vqvc.res.js?vqst=' + Math.floor(Date.now() / 10000)].concat(${JSON.stringify(names.ahead)}));`;
    const values: Record<string, string> = {
        css: readFileSync('page/page.css', 'utf8').trim(),
        panel: readFileSync('page/panel.html', 'utf8').trim(),
        launch: `var VQAPPID = ${app}, VQSDKP = ${channel}, hv = ${VERSION}, vqSwitches = ${JSON.stringify(switches)};${FETCH_AHEAD}${OLDEST_BROWSER}${GET_SCRIPT}

// What the game asks for came with iOS 15.4 and Chrome 93.
if (Object.hasOwn) {
  ${isDebug ? 'var DEBUG = true;' : ahead}
  ${own}
  ${platformScripts(page)}
} else vqNeedNewerBrowser();`,
        closing,
    };
    const html = readFileSync('page/template.html', 'utf8').replace(/\{\{(\w+)\}\}/g, (_, key: string) => values[key]);
    return withPictures(html, names.pictures);
}

/** Asks for the scripts of the page's platform. Without any it is ready. */
function platformScripts({ file, app, remoteIndex, allSdk }: PageSettings): string {
    const lines: string[] = [];
    if (remoteIndex) {
        const { url, digest } = remoteIndex,
            address = /^\/\w/.test(url) ? url : `//${url.replace(/^(https?:)?\/\//, '')}`;
        // Where there is no common script, the start waits until this one says that the platform is ready.
        lines.push(
            `vqGetScript(${JSON.stringify(address)} + '?r=' + Math.floor(Date.now() / 10000), ${checkDigest(file, url, digest)}${allSdk ? '' : `, ${EXPECT_PLATFORM}`});`,
        );
    }
    if (allSdk) {
        const address = `${allSdk.host && `//${allSdk.host}`}/vqallsdk/product/vq_allsdk_${app}.js`;
        lines.push(
            `var IsNewAllSDK = true, vqallurl1 = ${JSON.stringify(address)}, vqalldigest = ${checkDigest(file, address, allSdk.digest)};`,
        );
    }
    return lines.join('\n  ') || 'var vqAllSDKState = true;';
}

/** The channel's script has come, and may still wait for something of its own. */
const EXPECT_PLATFORM = `function () {
    setTimeout(function () {
      if (!window.vqAllSDKState) document.getElementById('vqTag').innerHTML = '平台還沒有回應 <a href="">重新載入</a>';
    }, 20000);
  }`;
