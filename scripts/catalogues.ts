// Checks the catalogues in src/catalogues against the texts at their call sites.
//
//   npm run messages                               checks everything
//   npm run messages -- --add                      gives new messages their identifiers, then checks
//   npm run messages -- --import LANGUAGE FILE     imports texts from a translator's JSON file,
//                                                  { "identifier": "Text with {arguments} in braces" }
//
// For a new message, write `{ id: '', defaultMessage: 'Text' }` and run `--add`. Until a language has a
// translation, the app shows the English text and the check reports it; import identical texts, too.
//
// The first two commands also take files or folders, and then leave out all others: `--add src/booking`.

import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import ts from 'typescript';

import { splitMessage, type MessageCatalogue } from '../src/rules/intl.ts';

/** Texts of one language by identifier, arguments in braces. */
export type Texts = Record<string, string>;

/** `start` and `end` enclose the identifier's literal with its quotes. */
type CallSite = { file: string; line: number; id: string; text: string; start: number; end: number };

const root = join(import.meta.dirname, '..');
const catalogueFolder = join(root, 'src/catalogues');

// Their English texts were rewritten, but all catalogues keep the old identifiers.
const identifiersOfEarlierTexts = ['4brwj5', 'YeCn/X'];

function messageIdentifier(text: string): string {
  return createHash('sha512').update(text).digest('base64').slice(0, 6);
}

/** Returns several if the same English text has different translations. */
export function findIdentifiers(text: string, english: Texts): string[] {
  const known = Object.keys(english).filter((id) => english[id] === text);
  return known.length > 0 ? known : [messageIdentifier(text)];
}

export function findCallSites(file: string, source: string): { callSites: CallSite[]; faults: string[] } {
  const callSites: CallSite[] = [];
  const faults: string[] = [];
  const tree = ts.createSourceFile(file, source, ts.ScriptTarget.Latest, true);

  const visit = (node: ts.Node): void => {
    if (ts.isObjectLiteralExpression(node) || ts.isJsxAttributes(node)) {
      const id = literalOf(node, 'id');
      const text = literalOf(node, 'defaultMessage');
      const line = tree.getLineAndCharacterOfPosition(node.getStart()).line + 1;
      if (id && text) {
        callSites.push({ file, line, id: id.text, text: text.text, start: id.getStart(), end: id.end });
      } else if (text || (id && nameIn(node, 'defaultMessage'))) {
        faults.push(`${file}:${line}: write both id and defaultMessage as plain literals`);
      }
    }
    ts.forEachChild(node, visit);
  };
  visit(tree);
  return { callSites, faults };
}

export function findFaults(callSites: CallSite[], catalogues: Record<string, Texts>): string[] {
  const { en: english = {}, ...translations } = catalogues;
  const faults: string[] = [];

  for (const { file, line, id, text } of callSites) {
    const expected = Object.hasOwn(english, id) ? english[id] : undefined;
    if (id === '') {
      const identifiers = findIdentifiers(text, english);
      const remedy = identifiers.length > 1 ? `write what fits: ${identifiers.join(', ')}` : 'run --add';
      faults.push(`${file}:${line}: "${text}" has no identifier; ${remedy}`);
    } else if (expected === undefined) {
      const remedy = contradictsText(id, text) ? `its text gives ${messageIdentifier(text)}` : 'run --add';
      faults.push(`${file}:${line}: "${id}" is in no catalogue; ${remedy}`);
    } else if (expected !== text) {
      faults.push(`${file}:${line}: "${id}" reads "${text}" here and "${expected}" in the English catalogue`);
    }
  }

  const places = new Map(callSites.toReversed().map(({ file, line, id }) => [id, `${file}:${line}`]));
  for (const [id, text] of Object.entries(english)) {
    const languages = Object.keys(translations).filter(
      (language) => !Object.hasOwn(translations[language]!, id),
    );
    if (languages.length > 0) {
      faults.push(
        `${places.get(id) ?? 'en'}: "${id}" ("${text}") is not translated into ${languages.join(', ')}`,
      );
    }
    if (contradictsText(id, text) && !identifiersOfEarlierTexts.includes(id)) {
      faults.push(`en: "${id}" should be ${messageIdentifier(text)} by its text "${text}"`);
    }
  }

  for (const [language, texts] of Object.entries(translations)) {
    faults.push(...findTextFaults(language, texts, english));
  }
  return faults;
}

function findTextFaults(language: string, texts: Texts, english: Texts): string[] {
  return Object.entries(texts).flatMap(([id, text]) => {
    if (!Object.hasOwn(english, id)) return [`${language}: "${id}" is not in the English catalogue`];
    const faults = [];
    const [expected, found] = [argumentsOf(english[id]!), argumentsOf(text)];
    if (expected !== found) faults.push(`has the arguments [${found}] instead of [${expected}]`);
    if (text.trim() !== text || text === '') faults.push('is empty or has spaces around it');
    if (text.includes('}{')) faults.push('has two arguments with nothing between them');
    if (text.includes('…')) faults.push('has an ellipsis character instead of three full stops');
    if (/\p{C}/u.test(text)) faults.push('has invisible characters');
    return faults.map((fault) => `${language}: "${id}" ${fault}`);
  });
}

export function printCatalogue(texts: Texts): string {
  const lines = Object.keys(texts)
    .sort()
    .map((id) => `${JSON.stringify(id)}: ${JSON.stringify(splitMessage(texts[id]!))}`);
  return `{\n${lines.join(',\n')}\n}\n`;
}

function check(paths: string[]): void {
  const { callSites, faults } = readCallSites();
  const catalogues = readCatalogues();
  faults.push(...findFaults(callSites, catalogues));
  for (const [language, texts] of Object.entries(catalogues)) {
    if (readFileSync(catalogueFile(language), 'utf8') !== printCatalogue(texts)) {
      faults.push(`${language}: the file is not sorted and split as it should be; --add writes it anew`);
    }
  }
  report(
    faults.filter((fault) => isWithin(fault, paths)),
    `${callSites.length} call sites agree with ${Object.keys(catalogues).length} catalogues.`,
  );
}

function add(paths: string[]): void {
  const { en: english = {}, ...translations } = readCatalogues();
  const added: Texts = {};
  for (const file of findSources().filter((source) => isWithin(source, paths))) {
    for (const { id, text } of writeIdentifiers(file, english)) {
      if (id && !Object.hasOwn(english, id) && !contradictsText(id, text)) added[id] = text;
    }
  }
  addTexts('en', added);
  // Sorts files that were merged by hand.
  for (const language of Object.keys(translations)) addTexts(language, {});
  check(paths);
}

function importTexts(language: string, file: string): void {
  const texts = JSON.parse(readFileSync(file, 'utf8')) as Texts;
  const faults = findTextFaults(language, texts, language === 'en' ? texts : readTexts('en'));
  if (faults.length === 0) addTexts(language, texts);
  report(faults, `${Object.keys(texts).length} texts taken over into ${language}.`);
}

function addTexts(language: string, texts: Texts): void {
  writeFileSync(catalogueFile(language), printCatalogue({ ...readTexts(language), ...texts }));
}

function report(faults: string[], success: string): void {
  console.log(faults.length === 0 ? success : faults.join('\n'));
  if (faults.length > 0) process.exitCode = 1;
}

function readCallSites(): { callSites: CallSite[]; faults: string[] } {
  const found = findSources().map((file) => findCallSites(file, readFileSync(join(root, file), 'utf8')));
  return {
    callSites: found.flatMap(({ callSites }) => callSites),
    faults: found.flatMap(({ faults }) => faults),
  };
}

/** From the end of the file, so that positions stay valid. */
function writeIdentifiers(file: string, english: Texts): CallSite[] {
  const path = join(root, file);
  let source = readFileSync(path, 'utf8');
  const { callSites } = findCallSites(file, source);
  for (const callSite of callSites.toReversed()) {
    if (callSite.id !== '') continue;
    const [id = '', ...others] = findIdentifiers(callSite.text, english);
    if (others.length > 0) continue;
    callSite.id = id;
    source = `${source.slice(0, callSite.start)}'${id}'${source.slice(callSite.end)}`;
    writeFileSync(path, source);
  }
  return callSites;
}

function findSources(): string[] {
  return readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
    .sort()
    .map((file) => join('src', file));
}

/** `place` is a file, or a fault that begins with its path. */
function isWithin(place: string, paths: string[]): boolean {
  return paths.length === 0 || paths.some((path) => place.startsWith(path));
}

function readCatalogues(): Record<string, Texts> {
  const languages = readdirSync(catalogueFolder)
    .filter((file) => file.endsWith('.json'))
    .map((file) => file.slice(0, -'.json'.length));
  return Object.fromEntries(languages.map((language) => [language, readTexts(language)]));
}

function readTexts(language: string): Texts {
  const catalogue = JSON.parse(readFileSync(catalogueFile(language), 'utf8')) as MessageCatalogue;
  return Object.fromEntries(
    Object.entries(catalogue).map(([id, parts]) => [
      id,
      parts.map(({ type, value }) => (type === 1 ? `{${value}}` : value)).join(''),
    ]),
  );
}

function catalogueFile(language: string): string {
  return join(catalogueFolder, `${language}.json`);
}

/** Only six-character identifiers follow from their texts; the others are words joined by hyphens. */
function contradictsText(id: string, text: string): boolean {
  return /^[A-Za-z0-9+/]{6}$/.test(id) && id !== messageIdentifier(text);
}

function argumentsOf(text: string): string {
  const names = splitMessage(text).filter((part) => part.type === 1);
  return [...new Set(names.map((part) => part.value))].sort().join(', ');
}

function literalOf(
  node: ts.ObjectLiteralExpression | ts.JsxAttributes,
  name: string,
): ts.StringLiteralLike | undefined {
  const property = nameIn(node, name);
  if (!property || !(ts.isPropertyAssignment(property) || ts.isJsxAttribute(property))) return undefined;
  const value = property.initializer;
  return value && ts.isStringLiteralLike(value) ? value : undefined;
}

function nameIn(node: ts.ObjectLiteralExpression | ts.JsxAttributes, name: string): ts.Node | undefined {
  return node.properties.find((property) => property.name?.getText() === name);
}

if (import.meta.main) {
  const [option, ...values] = process.argv.slice(2);
  const [language, file] = values;
  if (option === '--add') add(values);
  else if (option === '--import' && language && file && existsSync(file)) importTexts(language, file);
  else if (!option?.startsWith('--')) check(process.argv.slice(2));
  else report(['Usage: npm run messages [-- [--add] [PATH...] | --import LANGUAGE FILE]'], '');
}
