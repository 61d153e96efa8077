// The modules compute and save on a phone as they do here, and a game that falls says so.
import { expect, flow, open } from './page.mjs';

const falls = (button, ...names) => async ({ page, errors }) => {
  const said = [];
  page.on('console', (message) => { if (message.type() === 'error') said.push(message.text()); });
  await page.evaluate(async () => {
    const { game } = document.getElementById('game');
    game.FS.writeFile('/data/career', 'safe');
    while (game.stateOf('/data/career')) await new Promise(requestAnimationFrame);
  });
  await page.getByRole('button', { name: button, exact: true }).click();
  await page.getByText('Всё, что было сохранено, цело').waitFor();
  for (const name of names) expect(said.join('\n').includes(name), `the log does not name "${name}":\n${said.join('\n').slice(0, 3000)}`);
  await page.getByRole('button', { name: 'Открыть снова' }).click();
  await page.getByRole('button', { name: button, exact: true }).waitFor();
  const kept = await page.evaluate(() => document.getElementById('game').game.FS.readFile('/data/career', { encoding: 'utf8' }));
  expect(kept === 'safe', 'what was saved is gone');
  errors.length = 0;  // they were wanted
};

await flow({
  'an exception is told with its words and its place': falls('throw', 'the ball is flat', 'Fall'),
  'a wild pointer is told with its place': falls('point', 'Start'),
  'a recursion without an end is told': falls('recurse', 'Endless'),
  'a game that gives up is told': falls('abort', 'abort'),
  'an exception that nobody may throw is told once': falls('unsaid', 'terminate'),

  'the back gesture is a key': async ({ page }) => {
    await page.getByRole('button', { name: 'pack', exact: true }).click();  // browsers skip a page that was never touched
    for (let pressed = 1; pressed <= 3; ++pressed) {
      await page.evaluate(() => history.back());
      await page.waitForFunction((count) => [...document.querySelectorAll('.root > *')].filter((one) => one.textContent === 'back was pressed').length === count, pressed);
    }
  },

  'a large save is packed beside the game': async ({ page }) => {
    await page.getByRole('button', { name: 'pack', exact: true }).click();
    await page.getByText('packing').waitFor();
    await page.getByText('packed', { exact: true }).waitFor();
  },

  'the modules pass their own tests': async ({ page, address }) => {
    const said = [];
    const ended = new Promise((resolve) => page.on('console', (message) => {
      const text = message.text();
      said.push(text);
      if (text.startsWith('[  PASSED  ]') || text.startsWith('[Brisola]')) resolve();  // ended or fallen
    }));
    await page.goto(`${address}/?tests`);
    await Promise.race([ended, page.waitForTimeout(300_000)]);
    const results = said.map((text) => /^\[( {7}OK |  FAILED  )\] (\S+) \(/.exec(text)).filter(Boolean);
    for (const [, how, name] of results) if (how.trim() === 'OK') console.log(`ok ${name}`);
    const failed = results.filter(([, how]) => how.trim() !== 'OK').map(([, , name]) => name);
    expect(!failed.length && results.length, `${failed.join(' ')}\n${said.filter((text) => !text.startsWith('[')).join('\n')}`);
  },
}, 'build/modules-site');
