import type { Context } from 'hono';
import { streamSSE } from 'hono/streaming';

import type { DemoNetwork, PushMessage } from './network.ts';

export type Push = {
  /** Without a title, the phone shows nothing: only the app gets the message. */
  title?: string;
  body?: string;
  /** What happened, and what a tap opens: a type such as "CHAT_MESSAGE_PUSH" with the ids it needs. */
  action: Record<string, unknown> & { type: string };
};

export function sendPush(network: DemoNetwork, userId: string, { title, body = '', action }: Push): number {
  const devices = [...network.devices].filter(([, device]) => device.userId === userId);
  for (const [deviceToken, device] of devices) {
    const message: PushMessage = {
      messageId: network.createId('push'),
      ...(title === undefined ? {} : { notification: { title, body } }),
      data: { action: JSON.stringify(action) },
    };
    const channels = [...network.pushChannels].filter((channel) => channel.deviceToken === deviceToken);
    for (const channel of channels) channel.send(message);
    if (channels.length === 0) device.waiting.push(message);
  }
  return devices.length;
}

/** The messaging service of the app's browser build. */
export function openPushChannel(c: Context, network: DemoNetwork): Response {
  const deviceToken = c.req.query('deviceToken') ?? '';
  return streamSSE(c, async (stream) => {
    const channel = {
      deviceToken,
      send: (message: PushMessage) => void stream.writeSSE({ data: JSON.stringify(message) }),
    };
    network.pushChannels.add(channel);
    const device = network.devices.get(deviceToken);
    for (const message of device?.waiting.splice(0) ?? []) channel.send(message);
    await new Promise<void>((resolve) => stream.onAbort(resolve));
    network.pushChannels.delete(channel);
  });
}
