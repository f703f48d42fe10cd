import { startDemo } from './server.ts';
import { MAIN_MEMBER_EMAIL } from './world/people.ts';

const port = Number(process.env.PORT ?? 4000);
const metro = process.env.METRO_URL;
const { url } = await startDemo({
  port,
  seed: process.env.SEED,
  app: metro === undefined ? undefined : { metro },
  log: (line) => console.log(line),
});
console.log(`${url}\n  Sign in as ${MAIN_MEMBER_EMAIL}; the code is in the mail: ${url}/mail`);
