import { chromium } from 'playwright-core';
import { enterName, register, tap, shown } from './steps.ts';
const b = await chromium.launch({ executablePath: '/usr/bin/chromium' });
const p = await (await b.newContext({ viewport: { width: 375, height: 667 }, hasTouch: true })).newPage();
p.setDefaultTimeout(20000);
await p.goto('http://localhost:4280');
await register(p, `y${Date.now()}@larderix.example`);
await enterName(p, 'Ida', 'Quince');
await tap(p, 'Create new household'); 
console.log(await p.evaluate(() => document.getAnimations().map(a => [(a as any).animationName, a.playState, JSON.stringify((a.effect as any).getKeyframes()).slice(0, 300)])));
await tap(p, 'Select ingredients from a list'); await p.getByRole('checkbox', { name: 'Garlic', exact: true }).click();
await tap(p, 'NEXT'); for (let i = 0; i < 4; i++) { await p.waitForTimeout(400); await tap(p, 'SKIP'); }
await tap(p, 'Start Tour');
for (let i = 0; i < 5; i++) { await p.waitForTimeout(3200); await p.mouse.click(180, 330); }
await tap(p, 'Skip for now'); await shown(p, 'Great Work!').waitFor(); await p.waitForTimeout(500);
console.log(await p.evaluate(() => { const a = document.getAnimations(); return [a.length, a.slice(-3).map(a => [(a as any).animationName, a.playState, a.currentTime, JSON.stringify((a.effect as any).getKeyframes()).slice(0, 600)])]; }));
console.log(await p.evaluate(() => { const e = [...document.querySelectorAll('[aria-hidden=true] > div')].filter(e => (e as HTMLElement).offsetWidth === 7).slice(0,1); return e.map(e => [e.className, (e as HTMLElement).style.cssText, getComputedStyle(e).animation]); }));
await b.close();
