// Packs change names and crests on the page: the player's own, and one that comes with the game.
import { createHash } from 'node:crypto';
import { expect, flow, tap as touch } from './page.mjs';

const tap = (page, name) => touch(page.locator(`[data-name="${name}"]:visible`).last(), { timeout: 10_000 });
const picture = async (page, name) => { if (process.env.PICTURES) await page.waitForTimeout(700).then(() => page.screenshot({ path: `${process.env.PICTURES}/${name}.png` })); };
const status = (page) => page.locator('[data-name="packs-status"]').innerText();

await flow({
  'his own pack comes as a file': async ({ page }) => {
    await tap(page, 'menu-packs');
    await picture(page, 'packs-empty');
    const bring = async (name, text) => {
      const asking = page.waitForEvent('filechooser');
      await tap(page, 'pack-bring');
      await (await asking).setFiles({ name, mimeType: 'application/json', buffer: Buffer.from(text) });
    };
    await bring('names.json', 'Привет');
    await page.waitForSelector('[data-name="packs-status"]');
    const refused = await status(page);
    await bring('<b>my</b>.json', '{"name":"<img src=x onerror=alert(1)>","entries":[{"id":"volgograd1","name":"<b>Волга</b>"}]}');
    await page.waitForSelector('.page--packs [role=switch]');
    expect(await status(page) !== refused, 'the pack was refused');
    expect(!await page.locator('.page--packs img').count(), 'a name is read as markup');
    await picture(page, 'packs-own');
    const coming = page.waitForEvent('download');
    await tap(page, 'pack-template');
    expect((await coming).suggestedFilename() === 'all_names.json', 'another file came');
  },

  'a pack that comes with the game is offered before a career': async ({ page }) => {
    const names = '{"name":"World","entries":[{"id":"volgograd1","name":"Volga"}]}', path = 'namepacks/world.json';
    const sha256 = createHash('sha256').update(names).digest('hex');
    let refuses = true;
    await page.route(`**/packs/${path}`, (route) => (refuses ? route.abort() : route.fulfill({ body: names })));
    await page.evaluate((catalog) => {
      const { FS } = document.getElementById('game').game;
      FS.mkdirTree('content');
      FS.writeFile('content/ShippedPackCatalog.json', catalog);
    }, JSON.stringify({ files: [{ path, sha256 }] }));
    await tap(page, 'menu-new');
    await page.waitForSelector('.page--pack-offer');
    await picture(page, 'pack-offer');
    await tap(page, 'pack-install');
    await page.waitForSelector('.page--pack-offer .notice');
    refuses = false;
    await tap(page, 'pack-install');
    await page.waitForSelector('.page--creation');
    await tap(page, 'creation-back');
    await tap(page, 'menu-packs');
    const told = await page.locator('.page--packs').innerText();
    expect(!/эмблемы выключены/i.test(told), 'it has no crests, and calls them switched off');
  },
});
