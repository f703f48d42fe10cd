import type { ChatAttachment } from '../../src/rules/records/chats.ts';
import { type Call, createFamily, type Fields, fieldsOf, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { page } from '../paging.ts';
import { permissionError, requireCaller } from '../permissions.ts';
import { sendPush } from '../push.ts';
import { Refusal, requireFound } from '../refusals.ts';
import { sendFrame } from '../sockets.ts';
import { announceUpload, uploadedUrl } from '../storage.ts';
import type { StoredMessage } from '../world/chats.ts';
import type { Person } from '../world/people.ts';
import type { World } from '../world/world.ts';
import { findAnybody, findUser, fullName, showUser } from './users.ts';

const ATTACHMENT_SIZE = 25 * 1024 * 1024;

export const chats = createFamily();

chats.get('/v1.0', (c) => {
  const person = requireCaller(c);
  const all = partnersOf(c.env.world, person.user.id).map((id) => showChat(c.env.world, person, id));
  return c.json(
    page(c, 'chats', all, { by: (chat) => chat.lastMessage!.createDate, newestFirst: true, size: 10 }),
  );
});

chats.post('/v1.0/attachments/upload_url', async (c) => {
  requireCaller(c);
  const { type } = await readBody(c, 'attachment');
  return c.json({ attachment: announceUpload(c.env.network, 'chats', { type, maxSize: ATTACHMENT_SIZE }) });
});

chats.post('/v1.0/messages', async (c) => {
  const sender = requireCaller(c);
  const sent = await readBody(c, 'message');
  const receiver = findUser(c.env.world, textOf(sent, 'userRefReceiver'));
  const { tempId } = sent;
  const message = writeMessage(c.env.network, sender, receiver, {
    ...readContent(c, sent),
    ...(typeof tempId === 'string' ? { tempId } : {}),
  });
  return c.json({ chat: showChat(c.env.world, sender, receiver.user.id), message });
});

chats.delete('/v1.0/messages/:id', (c) => {
  const { chats: stored } = c.env.world;
  const message = requireFound(
    stored.messages.find(({ id }) => id === c.req.param('id')),
    'The message',
  );
  if (message.userRefSender !== requireCaller(c).user.id) throw permissionError();
  stored.messages = stored.messages.filter((other) => other !== message);
  tellBoth(c.env.network, message, (chat) => ({ type: 'messageDeleted', chat, messageId: message.id }));
  return c.body(null, 204);
});

chats.get('/v1.0/:id', (c) => {
  const person = requireCaller(c);
  const { id } = findUser(c.env.world, c.req.param('id')).user;
  requireFound(messagesBetween(c.env.world, person.user.id, id)[0], 'The chat');
  return c.json({ chat: showChat(c.env.world, person, id) });
});

chats.get('/v1.0/:id/messages', (c) => {
  const { id } = findUser(c.env.world, c.req.param('id')).user;
  const messages = messagesBetween(c.env.world, requireCaller(c).user.id, id);
  return c.json(
    page(c, 'messages', messages, { by: ({ createDate }) => createDate, newestFirst: true, size: 30 }),
  );
});

chats.put('/v1.0/:id/messages/read', (c) => {
  const person = requireCaller(c);
  const other = findUser(c.env.world, c.req.param('id'));
  readChat(c.env.network, person, other);
  return c.json({ chat: showChat(c.env.world, person, other.user.id) });
});

export function createChatControls(network: DemoNetwork) {
  return {
    writeMessage({ from, to, text }: { from: string; to: string; text: string }): StoredMessage {
      return writeMessage(network, findAnybody(network.world, from), findAnybody(network.world, to), {
        text,
      });
    },
    readChat({ reader, writer }: { reader: string; writer: string }): void {
      readChat(network, findAnybody(network.world, reader), findAnybody(network.world, writer));
    },
  };
}

type Content = Pick<StoredMessage, 'text' | 'attachment' | 'tempId'>;

function readContent(c: Call, sent: Fields): Content {
  if (sent.attachment === undefined) {
    const text = textOf(sent, 'text');
    if (text.trim() === '') throw new Refusal(400, undefined, 'The message is empty.');
    return { text };
  }
  const attachment = fieldsOf(sent.attachment, 'attachment');
  const key = textOf(attachment, 'key');
  const { size, width, height } = attachment as Partial<ChatAttachment>;
  return {
    attachment: {
      key,
      mime: textOf(attachment, 'mime'),
      name: textOf(attachment, 'name'),
      size: Number(size),
      ...(typeof width === 'number' && typeof height === 'number' ? { width, height } : {}),
      url: uploadedUrl(c.env.network, key),
    },
  };
}

function writeMessage(
  network: DemoNetwork,
  sender: Person,
  receiver: Person,
  content: Content,
): StoredMessage {
  const { world } = network;
  if (sender === receiver) throw new Refusal(400, undefined, 'Nobody can write to themselves.');
  if (receiver.user.deleteDate != null || receiver.blocks.includes(sender.user.id)) throw permissionError();
  const message = {
    id: network.createId('message'),
    createDate: nextDate(world.chats.messages.at(-1)?.createDate),
    ...content,
    userRefSender: sender.user.id,
    userRefReceiver: receiver.user.id,
  };
  world.chats.messages.push(message);
  tellBoth(network, message, (chat) => ({ type: 'message', chat, message }));
  sendPush(network, receiver.user.id, {
    title: fullName(sender),
    body: content.text ?? content.attachment?.name ?? undefined,
    action: { type: 'CHAT_MESSAGE_PUSH', userId: sender.user.id },
  });
  return message;
}

function readChat(network: DemoNetwork, reader: Person, writer: Person): void {
  const { world } = network;
  const last = messagesBetween(world, reader.user.id, writer.user.id).at(-1);
  if (last === undefined) throw new Refusal(404, undefined, 'The chat was not found.');
  world.chats.seen[`${reader.user.id}>${writer.user.id}`] = nextDate(last.createDate);
  tellBoth(network, last, (chat) => ({ type: 'chatSeen', chat }));
}

function tellBoth(
  network: DemoNetwork,
  { userRefSender, userRefReceiver }: StoredMessage,
  frameFor: (chat: ReturnType<typeof showChat>) => Record<string, unknown>,
): void {
  const sides = [
    [userRefSender, userRefReceiver],
    [userRefReceiver, userRefSender],
  ] as const;
  for (const [owner, other] of sides) {
    sendFrame(network, owner, frameFor(showChat(network.world, findUser(network.world, owner), other)));
  }
}

function showChat(world: World, owner: Person, otherId: string) {
  const lastMessage = messagesBetween(world, owner.user.id, otherId).at(-1);
  return {
    userRefInterlocutor: otherId,
    userInterlocutor: showUser(world, owner, otherId),
    ...(lastMessage === undefined ? {} : { lastMessage }),
    seenDateOwner: world.chats.seen[`${owner.user.id}>${otherId}`] ?? null,
    seenDateInterlocutor: world.chats.seen[`${otherId}>${owner.user.id}`] ?? null,
  };
}

function messagesBetween(world: World, one: string, other: string): StoredMessage[] {
  return world.chats.messages
    .filter(
      ({ userRefSender, userRefReceiver }) =>
        (userRefSender === one && userRefReceiver === other) ||
        (userRefSender === other && userRefReceiver === one),
    )
    .sort((first, second) => (first.createDate < second.createDate ? -1 : 1));
}

function partnersOf(world: World, id: string): string[] {
  const partners = world.chats.messages
    .filter(({ userRefSender, userRefReceiver }) => userRefSender === id || userRefReceiver === id)
    .map(({ userRefSender, userRefReceiver }) => (userRefSender === id ? userRefReceiver : userRefSender));
  return [...new Set(partners)];
}

/** Never equal to `previous`: the app sorts messages by date, and compares the dates with read marks. */
function nextDate(previous = ''): string {
  const now = new Date().toISOString();
  return now > previous ? now : new Date(Date.parse(previous) + 1).toISOString();
}
