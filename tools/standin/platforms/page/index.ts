// The script of the pages `on-<kind>.html`: a pretended platform, with only what the game calls.
import { agentSdk, allSdk } from './allSdk';
import { calls } from './core';
import { installMiniGame } from './miniGame';
import { app, quickGame, shell } from './native';

const page = globalThis as Record<string, any>;
const kind = /on-(\w+)/.exec(location.pathname)![1];

page.standInPlatform = { calls };
page.vq_allsdk = allSdk;
if (kind === 'wx' || kind === 'qq') installMiniGame(kind);
else if (kind === 'agent') page.velquor_sdk = agentSdk();
else if (kind === 'uc') page.uc = quickGame();
else if (kind === 'shell') page.VQNativeShell = shell();
else if (kind === 'app') page.VQNativeShell = app();
page.vqAllSDKState = true;

// The logger's messages are noted among the calls.
const logger = page.ToraviDcLogger;
if (logger) {
    const send = logger.getRequest.bind(logger);
    logger.getRequest = (url: string) => {
        calls.push(['jspush', JSON.parse(new URL(url).searchParams.get('data')!)[0]]);
        send(url);
    };
}
