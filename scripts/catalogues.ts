// The message catalogues in src/catalogues, held against the texts at their call sites.
//
//   node scripts/catalogues.ts                          checks everything
//   node scripts/catalogues.ts --add                    adds the messages that catalogues lack
//   node scripts/catalogues.ts --import LANGUAGE FILE   takes over texts from a translator's JSON file,
//                                                       { "identifier": "Text with {arguments} in braces" }
//
// For a new message write `{ id: '', defaultMessage: 'Text' }` and run `--add`: it fills in the identifier.

import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import ts from 'typescript';

import { splitMessage, type MessageCatalogue } from '../src/rules/intl.ts';

/** Texts of one language by identifier, arguments in braces. */
export type Texts = Record<string, string>;

/** A message as the source has it. `start` and `end` enclose the identifier's literal, quotes included. */
export type CallSite = { file: string; line: number; id: string; text: string; start: number; end: number };

const sourceFolder = join(import.meta.dirname, '../src');
const catalogueFolder = join(sourceFolder, 'catalogues');

// Their texts were written anew under the identifiers that every catalogue already had.
const identifiersOfEarlierTexts = ['4brwj5', 'YeCn/X'];

/** The identifier that follows from an English text. */
export function messageIdentifier(text: string): string {
  return createHash('sha512').update(text).digest('base64').slice(0, 6);
}

/** The messages of a source file, and those that can't be read because a part of them is computed. */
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

/** What is wrong with the call sites and catalogues, one line for each fault. */
export function findFaults(callSites: CallSite[], catalogues: Record<string, Texts>): string[] {
  const { en: english = {}, ...translations } = catalogues;
  const faults: string[] = [];

  for (const { file, line, id, text } of callSites) {
    const expected = Object.hasOwn(english, id) ? english[id] : undefined;
    if (expected === undefined) {
      const remedy = contradictsText(id, text) ? `its text gives ${messageIdentifier(text)}` : 'run --add';
      faults.push(`${file}:${line}: "${id}" is in no catalogue; ${remedy}`);
    } else if (expected !== text) {
      faults.push(`${file}:${line}: "${id}" reads "${text}" here and "${expected}" in the English catalogue`);
    }
  }

  for (const [id, text] of Object.entries(english)) {
    if (contradictsText(id, text) && !identifiersOfEarlierTexts.includes(id)) {
      faults.push(`en: "${id}" should be ${messageIdentifier(text)} by its text "${text}"`);
    }
  }

  for (const [language, texts] of Object.entries(translations)) {
    for (const id of Object.keys(english)) {
      if (!Object.hasOwn(texts, id)) faults.push(`${language}: "${id}" is missing`);
    }
    faults.push(...findTextFaults(language, texts, english));
  }
  return faults;
}

/** What is wrong with single texts of a translation. */
export function findTextFaults(language: string, texts: Texts, english: Texts): string[] {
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

/** A catalogue file: identifiers in the order of their code units, one a line. */
export function printCatalogue(texts: Texts): string {
  const lines = Object.keys(texts)
    .sort()
    .map((id) => `${JSON.stringify(id)}: ${JSON.stringify(splitMessage(texts[id]!))}`);
  return `{\n${lines.join(',\n')}\n}\n`;
}

function check(): void {
  const { callSites, faults } = readCallSites();
  const catalogues = readCatalogues();
  faults.push(...findFaults(callSites, catalogues));
  for (const [language, texts] of Object.entries(catalogues)) {
    if (readFileSync(catalogueFile(language), 'utf8') !== printCatalogue(texts)) {
      faults.push(`${language}: the file is not sorted and split as it should be; --add writes it anew`);
    }
  }
  report(faults, `${callSites.length} call sites agree with ${Object.keys(catalogues).length} catalogues.`);
}

function add(): void {
  const { callSites } = readCallSites();
  writeIdentifiers(callSites.filter(({ id }) => id === ''));

  const catalogues = readCatalogues();
  const added: Texts = {};
  for (const callSite of callSites) {
    const id = callSite.id || messageIdentifier(callSite.text);
    const isKnown = Object.hasOwn(catalogues.en ?? {}, id);
    if (!isKnown && !contradictsText(id, callSite.text)) added[id] = callSite.text;
  }
  for (const [language, texts] of Object.entries(catalogues)) {
    writeFileSync(catalogueFile(language), printCatalogue({ ...added, ...texts }));
  }

  if (Object.keys(added).length > 0) {
    const languages = Object.keys(catalogues).filter((language) => language !== 'en');
    console.log(`To be translated into ${languages.join(', ')}, then taken over with --import:`);
    console.log(JSON.stringify(added, null, 2));
  }
  check();
}

function importTexts(language: string, file: string): void {
  const texts = JSON.parse(readFileSync(file, 'utf8')) as Texts;
  const catalogues = readCatalogues();
  const faults = findTextFaults(language, texts, language === 'en' ? texts : (catalogues.en ?? {}));
  if (faults.length === 0) {
    writeFileSync(catalogueFile(language), printCatalogue({ ...catalogues[language], ...texts }));
  }
  report(faults, `${Object.keys(texts).length} texts taken over into ${language}.`);
}

function report(faults: string[], success: string): void {
  console.log(faults.length === 0 ? success : faults.join('\n'));
  if (faults.length > 0) process.exitCode = 1;
}

function readCallSites(): { callSites: CallSite[]; faults: string[] } {
  const found = readdirSync(sourceFolder, { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
    .sort()
    .map((file) => ({ file: join('src', file), source: readFileSync(join(sourceFolder, file), 'utf8') }))
    .filter(({ source }) => source.includes('defaultMessage'))
    .map(({ file, source }) => findCallSites(file, source));
  return {
    callSites: found.flatMap(({ callSites }) => callSites),
    faults: found.flatMap(({ faults }) => faults),
  };
}

/** Fills in the identifiers that were left empty, from the end of each file so that positions stay true. */
function writeIdentifiers(callSites: CallSite[]): void {
  for (const { file, text, start, end } of callSites.toReversed()) {
    const path = join(sourceFolder, '..', file);
    const source = readFileSync(path, 'utf8');
    writeFileSync(path, `${source.slice(0, start)}'${messageIdentifier(text)}'${source.slice(end)}`);
  }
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
  const [option, language, file] = process.argv.slice(2);
  if (option === undefined) check();
  else if (option === '--add') add();
  else if (option === '--import' && language && file && existsSync(file)) importTexts(language, file);
  else report(['Usage: node scripts/catalogues.ts [--add | --import LANGUAGE FILE]'], '');
}
