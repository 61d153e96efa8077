// A career that has been lived for years, open on its hub.
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { open, tap } from '../tests/browser/page.mjs';

// Its files, as `late_save` writes them.
export function lateCareer(season) {
  const folder = mkdtempSync(join(tmpdir(), 'late-'));
  execFileSync('build/fast/late_save', [folder, season]);
  const files = readdirSync(folder).map((name) => [name, readFileSync(join(folder, name), 'utf8')]);
  rmSync(folder, { recursive: true });
  return files;
}

const keep = async (saved) => {
  const { FS, stateOf } = document.getElementById('game').game;
  for (const [name, text] of saved) FS.writeFile(`/data/${name}`, text);
  while (saved.some(([name]) => stateOf(`/data/${name}`))) await new Promise((done) => setTimeout(done, 50));
};

// The page shows the menu.
export async function openCareer(page, files) {
  await page.evaluate(keep, files);
  await open(page);
  await tap(page.locator('[data-name="menu-continue"]'));
  await tap(page.locator('.entry__track'));
  await page.waitForSelector('[data-name="play"]');
  await rest(page, 1500);
}

// Until what is filled in advance is there. A page that is new to him explains itself: that is read.
export async function rest(page, milliseconds = 700) {
  await page.waitForTimeout(milliseconds);
  const read = page.locator('[data-name="help-ok"]');
  if (!await read.count()) return;
  await tap(read);
  await page.waitForTimeout(400);
}

// Opens the main pages, so that none of them explains itself later.
export async function lookAround(page) {
  for (const name of ['profile', 'training', 'club', 'life', 'match']) {
    await tap(page.locator(`[data-name="nav-${name}"]`));
    await tap(page.locator('[data-name="help-ok"]'), { timeout: 2500 }).catch(() => {});  // read before
    await page.waitForTimeout(400);
  }
}
