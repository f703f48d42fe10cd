import { describe, expect, test } from 'vitest';

import { findCallSites, findFaults, findIdentifiers, printCatalogue } from './catalogues.ts';

describe('messages are read from the source', () => {
  test.each([
    [`intl.formatMessage({ id: 'a-b', defaultMessage: 'Couldn\\'t "load" \\u2022' })`, `Couldn't "load" •`],
    [`intl.formatMessage({ id: 'a-b', defaultMessage: "Couldn't load" }, { name })`, `Couldn't load`],
    [`const text = { title: 1, id: 'a-b',\n  defaultMessage:\n    'Hello {name}' };`, 'Hello {name}'],
    [`<Message id="a-b" defaultMessage="Hello" />`, 'Hello'],
  ])('%s', (source, text) => {
    expect(findCallSites('a.tsx', source)).toMatchObject({ callSites: [{ id: 'a-b', text }], faults: [] });
  });

  test.each(['`Hello ${name}`', "'Hello ' + name", 'text'])('a text written as %s is a fault', (text) => {
    const { callSites, faults } = findCallSites('a.tsx', `\nf({ id: 'a-b', defaultMessage: ${text} })`);
    expect(callSites).toEqual([]);
    expect(faults).toEqual([expect.stringMatching(/^a\.tsx:2: /)]);
  });

  test('comments and forwarded messages are no call sites', () => {
    const source = `
      // { id: 'a-b', defaultMessage: 'Hello' }
      f({ id, defaultMessage });
      f({ id: other.id, defaultMessage: other.text });`;
    expect(findCallSites('a.tsx', source)).toEqual({ callSites: [], faults: [] });
  });
});

describe('call sites and catalogues are compared', () => {
  const english = { '62nsdy': 'Retry', 'visit-code': 'Use {code}, {name}' };
  const german = { '62nsdy': 'Erneut versuchen', 'visit-code': '{name}: {code} verwenden' };
  const callSite = { file: 'a.tsx', line: 1, id: '62nsdy', text: 'Retry', start: 0, end: 0 };

  test('without a fault', () => {
    expect(findFaults([callSite], { en: english, de: german })).toEqual([]);
  });

  test.each([
    ['another text at the call site', { text: 'Try again' }, {}, {}, 'reads "Try again" here and "Retry"'],
    ['an identifier of another text', { id: 'AAAAAA' }, {}, {}, 'its text gives 62nsdy'],
    ['a message that no catalogue has', { id: 'new-one' }, {}, {}, 'run --add'],
    ['a changed English text', { text: 'Again' }, { '62nsdy': 'Again' }, {}, 'en: "62nsdy" should be'],
    ['an identifier left open', { id: '' }, {}, {}, '"Retry" has no identifier; run --add'],
    ['a choice left open', { id: '' }, { again: 'Retry' }, { again: 'Nochmals' }, 'fits: 62nsdy, again'],
    [
      'a missing translation',
      {},
      { 'new-one': 'New' },
      {},
      'en: "new-one" ("New") is not translated into de',
    ],
    ['a translation of nothing', {}, {}, { 'old-one': 'Alt' }, 'de: "old-one" is not in the English'],
    ['a renamed argument', {}, {}, { 'visit-code': '{Name}: {code}' }, '[Name, code] instead of'],
    ['a lost argument', {}, {}, { 'visit-code': '{name}: Code' }, '[name] instead of'],
    ['a space at the end', {}, {}, { '62nsdy': 'Erneut ' }, 'spaces around it'],
    ['a direction mark', {}, {}, { '62nsdy': 'Er\u200Fneut' }, 'invisible characters'],
  ])('%s', (_, callSiteChange, englishChange, germanChange, fault) => {
    const faults = findFaults([{ ...callSite, ...callSiteChange }], {
      en: { ...english, ...englishChange },
      de: { ...german, ...germanChange },
    });
    expect(faults).toEqual([expect.stringContaining(fault)]);
  });
});

test('a new message takes the identifier of an equal text, else its own', () => {
  const english = { 'retry-action': 'Retry', AAAAAA: 'Other' };
  expect(findIdentifiers('Retry', english)).toEqual(['retry-action']);
  expect(findIdentifiers('Retry', {})).toEqual(['62nsdy']);
});

test('a catalogue file is sorted by code units, with one message a line', () => {
  const sorted = ['+AAAAA', '/AAAAA', 'AAAAAA', 'aaaaaa', 'seat-one', 'seats-few'];
  const text = printCatalogue(Object.fromEntries(sorted.toReversed().map((id) => [id, '{n} of {m}'])));
  const ids = text
    .split('\n')
    .slice(1, -2)
    .map((line) => line.split('"')[1]);
  expect(ids).toEqual(sorted);
  expect(JSON.parse(text).aaaaaa).toEqual([
    { type: 1, value: 'n' },
    { type: 0, value: ' of ' },
    { type: 1, value: 'm' },
  ]);
});
