import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';

type Counts = { passed: number; failed: number; retried?: string[] };
type Step = {
  name: string;
  command: string;
  env?: Record<string, string>;
  /** Reads how many tests the step ran; without it the step itself counts as one. */
  count?: () => Counts;
};

const RESULTS = 'test-results';
const expo = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };

const unitTests = (zone: string): Step => {
  const file = `${RESULTS}/unit-${zone.replace('/', '-')}.json`;
  return {
    name: `unit tests (${zone})`,
    command: `vitest run --pool=threads --reporter=default --reporter=json --outputFile=${file}`,
    env: { TZ: zone },
    count: () => {
      const { numPassedTests, numFailedTests } = readJson<{ numPassedTests: number; numFailedTests: number }>(
        file,
      );
      return { passed: numPassedTests, failed: numFailedTests };
    },
  };
};

const quick: Step[] = [
  { name: 'types', command: 'tsc --noEmit --incremental --tsBuildInfoFile .cache/types.tsbuildinfo' },
  { name: 'format', command: 'oxfmt --check' },
  { name: 'lint', command: 'oxlint' },
  { name: 'messages', command: 'node scripts/catalogues.ts' },
  unitTests('Europe/Berlin'),
];

// Date rules must not depend on the machine's time zone.
const otherZones = ['America/New_York', 'Asia/Tokyo'].map((zone) => ({
  ...unitTests(zone),
  command: `${unitTests(zone).command} src/rules`,
}));

const exportWeb = 'expo export --platform web --output-dir';

const builds: Step[] = [
  {
    // Not in parallel: the second build reuses nearly all of the bundler's cache.
    name: 'browser builds',
    command: `${exportWeb} dist/app && APP_ENTRY=gallery/entry ${exportWeb} dist/gallery`,
    env: expo,
  },
  {
    name: 'Android bundle on a simulated phone',
    command:
      'expo export --platform android --no-bytecode --no-minify --output-dir dist/phone && ' +
      // Everything is open at this time.
      'node scripts/at.mjs 2027-01-12T09:30Z node scripts/check-phone.ts',
    env: expo,
  },
  {
    name: 'Android project',
    command: 'expo prebuild --platform android --no-install --clean && node scripts/check-android.ts',
    env: expo,
  },
];

const journeys: Step = {
  name: 'journeys',
  // Traces would double the time, so only retries of failed journeys record one.
  command: 'playwright test --trace on-first-retry',
  env: { CI: '1' },
  count: () => {
    const { stats, suites } = readJson<{
      stats: { expected: number; flaky: number; unexpected: number };
      suites: Suite[];
    }>(`${RESULTS}/journeys.json`);
    const retried = suites.flatMap(findRetried);
    return { passed: stats.expected + stats.flaky, failed: stats.unexpected, retried };
  },
};

type Suite = {
  specs: { file: string; line: number; title: string; tests: { status: string }[] }[];
  suites?: Suite[];
};

function findRetried({ specs, suites = [] }: Suite): string[] {
  const retried = specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky'));
  return [
    ...retried.map(({ file, line, title }) => `${file}:${line} ${title}`),
    ...suites.flatMap(findRetried),
  ];
}

rmSync(RESULTS, { recursive: true, force: true });
mkdirSync(RESULTS, { recursive: true });

const rounds = process.argv.includes('--quick') ? [quick] : [[...quick, ...otherZones], builds, [journeys]];
const total = { passed: 0, failed: 0, retried: [] as string[] };
for (const round of rounds) {
  for (const { passed, failed, retried = [] } of await Promise.all(round.map(run))) {
    total.passed += passed;
    total.failed += failed;
    total.retried.push(...retried);
  }
}
if (total.retried.length > 0) console.log(`\nPassed only at the second try:\n${total.retried.join('\n')}`);
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed > 0 ? 1 : 0);

async function run({ name, command, env, count }: Step): Promise<Counts> {
  const start = performance.now();
  const { code, output } = await execute(command, env);
  const seconds = ((performance.now() - start) / 1000).toFixed(1);
  console.log(`${code === 0 ? 'ok    ' : 'FAILED'} ${name} (${seconds} s)`);
  if (code !== 0) console.log(output);
  const counts = countTests(count) ?? { passed: 0, failed: 0 };
  if (code === 0) return count ? counts : { passed: 1, failed: 0 };
  return { ...counts, failed: Math.max(counts.failed, 1) };
}

function execute(
  command: string,
  env: Record<string, string> = {},
): Promise<{ code: number; output: string }> {
  return new Promise((resolve) => {
    const child = spawn(command, {
      shell: true,
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    child.stdout.on('data', (data) => (output += data));
    child.stderr.on('data', (data) => (output += data));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

// A step that crashed before its first test has no counts.
function countTests(count: Step['count']): Counts | undefined {
  try {
    return count?.();
  } catch {
    return undefined;
  }
}

function readJson<Content>(file: string): Content {
  return JSON.parse(readFileSync(file, 'utf8')) as Content;
}
