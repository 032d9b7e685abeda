import { chromium } from 'playwright-core';
import { enterName, register, tap, shown } from './steps.ts';
const wide = process.argv[2] === 'wide';
const b = await chromium.launch({ executablePath: '/usr/bin/chromium' });
const c = await b.newContext({ viewport: wide ? { width: 1000, height: 800 } : { width: 375, height: 667 }, hasTouch: !wide });
const p = await c.newPage();
p.setDefaultTimeout(20000);
p.on('pageerror', e => console.log('PAGEERROR', e.message));
p.on('console', m => m.type() === 'error' && console.log('ERR', m.text().slice(0, 300)));
let n = 0;
const shot = async (name: string) => { await p.screenshot({ path: `/tmp/eve/${wide ? 'w' : 'p'}${String(++n).padStart(2, '0')}-${name}.png` }); };
try {
await p.goto('http://localhost:4280');
const who = 'x' + Date.now();
await register(p, `${who}@larderix.example`);
await enterName(p, 'Ida', 'Quince');
await p.getByText('Welcome Ida').waitFor(); await p.waitForTimeout(900); await shot('welcome');
await shown(p, 'Create new household').waitFor(); await p.waitForTimeout(1600); await shot('choice');
await tap(p, 'Create new household'); await p.waitForTimeout(2000); await shot('pantrypath');
await tap(p, 'Select ingredients from a list'); await p.getByRole('checkbox', { name: 'Garlic', exact: true }).click(); await p.waitForTimeout(800); await shot('produce');
await tap(p, 'NEXT'); await p.waitForTimeout(800); await shot('meat');
await tap(p, 'SKIP'); await p.getByRole('checkbox', { name: 'Eggs', exact: true }).click();
await tap(p, 'NEXT'); await tap(p, 'SKIP'); await p.waitForTimeout(500); await shot('common'); await tap(p, 'SKIP');
await shown(p, 'Start Tour').waitFor(); await p.waitForTimeout(1500); await shot('intro');
await tap(p, 'Start Tour');
for (let i = 0; i < 5; i++) { await p.waitForTimeout(3200); await shot('tour' + i); await p.mouse.click(wide ? 500 : 180, 330); }
await p.waitForTimeout(3000); await shot('waste'); await tap(p, 'Skip for now'); await p.waitForTimeout(1800); await shot('great'); await p.waitForTimeout(4000);
await tap(p, 'Continue'); await p.waitForTimeout(1500); await shot('pantry');
await p.getByRole('tab', { name: 'COOK' }).click(); await p.waitForTimeout(2500); await shot('cookintro');
await tap(p, 'Start Tour');
for (let i = 0; i < 10; i++) { await p.waitForTimeout(3200); await shot('cook' + i); await p.mouse.click(wide ? 500 : 180, 330); }
await p.waitForTimeout(1500); await shot('cookdone');
await p.getByRole('tab', { name: 'PROFILE' }).click(); await p.waitForTimeout(1500); await shot('profile');
await tap(p, 'How To Use Larderix'); await p.waitForTimeout(1500); await shot('checklist');
await tap(p, 'Import your recipes'); await p.waitForTimeout(1000); await shot('card');
} catch (e) { console.log(String(e).slice(0, 600)); await shot('FAIL'); }
await b.close();
