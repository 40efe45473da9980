import { gLoaderCfg } from '#core';

export interface DeviceInfo {
    deviceBrand: string;
    deviceModel: string;
    deviceScreen: string;
}

/** Words in a model's name that tell its maker; the first match counts. */
const BRANDS: [brand: string, ...tokens: string[]][] = [
    ['微软', 'MICROSOFT'],
    ['华为', 'HUAWEI'],
    ['诺基亚', 'NOKIA', 'LUMIA'],
    ['小米', 'MI'],
    ['苹果', 'IPHONE', 'IPAD'],
    ['三星', 'SM', 'SAMSUNG', 'GT'],
    ['摩托罗拉', 'MOT'],
    ['CECT', 'CECT'],
    ['COMPAL', 'COMPAL'],
    ['LG', 'LG'],
    ['TCL', 'TCL'],
    ['阿尔卡特', 'ALCATEL'],
    ['爱立信', 'ERICSSON'],
    ['波导', 'BIRD'],
    ['大显', 'DAXIAN'],
    ['迪比特', 'DBTEL'],
    ['东信', 'EASTCOM'],
    ['多彩', 'PANTECH'],
    ['多普达', 'DOPOD'],
    ['飞利浦', 'PHILIPS'],
    ['海尔', 'HAIER'],
    ['康佳', 'KONKA'],
    ['科健', 'KEJIAN'],
    ['联想', 'LENOVO'],
    ['明基', 'BENQ'],
    ['谷歌', 'PIXEL', 'NEXUS'],
    ['努比亚', 'NX', 'PKQ'],
    ['黑莓', 'BB', 'PLAYBOOK'],
    ['亚马逊', 'KF'],
    ['Reliance Jio', 'LYF'],
];

/** Pieces of a user agent that name no model. */
const NO_MODEL = [
    'ANDROID',
    'LINUX',
    'TRIDENT',
    'IEMOBILE',
    'ARM',
    'COMPATIBLE',
    'MSIE',
    'TOUCH',
    'WINDOWS PHONE',
    'MICROSOFT',
    'MEEGO',
    'EN-US',
];

/** What the device report says: maker, model and screen, as far as they can be found out. */
export function getDeviceInfo(userAgent = globalThis.navigator?.userAgent ?? ''): DeviceInfo {
    const info: DeviceInfo = { deviceBrand: '', deviceModel: '', deviceScreen: '' };
    try {
        const host = gLoaderCfg.isminigame ? gLoaderCfg.hostInfo?.() : null;
        if (host) return { deviceBrand: host.brand, deviceModel: host.model, deviceScreen: `${host.screenWidth}*${host.screenHeight}` };
        const device = / \((.*?)\) /.exec(userAgent)?.[1] ?? '';
        console.log(device);
        const upper = device.toUpperCase();
        info.deviceModel = device.includes('like Mac OS X') ? device.split(';')[0] : longestModel(device);
        info.deviceBrand = BRANDS.find(([, ...tokens]) => tokens.some(t => upper.includes(t)))?.[0] ?? '';
        info.deviceScreen = `${document.body.clientWidth}*${document.body.clientHeight}`;
    } catch {
        // What was found so far is the answer.
    }
    return info;
}

function longestModel(device: string): string {
    let model = '';
    for (const piece of device.split(';').map(p => p.trim())) {
        if (piece.length > model.length && !NO_MODEL.some(word => piece.toUpperCase().includes(word))) model = piece;
    }
    return model.split('Build/')[0].trim();
}
