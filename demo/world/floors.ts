import type { Floor, FloorPlanNode } from '../../src/rules/records/resources.ts';
import type { StoredResource } from './resources.ts';

type StoredFloor = Floor & { organizationRef: string };

function makeFloor(fields: Partial<StoredFloor> = {}): StoredFloor {
  return {
    id: 'floor-new',
    organizationRef: 'london',
    title: 'Attic',
    plan: { tagName: 'svg', properties: { width: WIDTH, height: HEIGHT }, children: [] },
    ...fields,
  };
}

export function createFloors(resources: StoredResource[]): StoredFloor[] {
  return Object.entries(FLOORS).map(([id, title]) =>
    makeFloor({ id, title, plan: drawPlan(resources.filter(({ floorRef }) => floorRef === id)) }),
  );
}

const FLOORS = {
  'floor-canal': 'Canal level',
  'floor-first': 'First floor',
  'floor-second': 'Second floor',
};

const WIDTH = 1280;
const HEIGHT = 860;
const WALL = 40;
const DEPTH = 170;

function drawPlan(resources: StoredResource[]): FloorPlanNode {
  const ofType = (...types: string[]) => resources.filter(({ type }) => types.includes(type));
  const rooms = ofType('room');
  const half = Math.ceil(rooms.length / 2);
  const bottom = HEIGHT - WALL - DEPTH;
  return {
    tagName: 'svg',
    properties: { width: WIDTH, height: HEIGHT },
    children: [
      rectangle(WALL, WALL, WIDTH - 2 * WALL, HEIGHT - 2 * WALL, { fill: 'background', stroke: 'wall' }),
      {
        tagName: 'path',
        properties: { d: `M0 ${HEIGHT - 12}H${WIDTH}`, stroke: '#4ECDE6', strokeWidth: 16 },
      },
      group(drawRow(rooms.slice(0, half), WALL, WALL + DEPTH)),
      group(drawRow(rooms.slice(half), bottom, bottom)),
      group(
        ofType('office').flatMap((office, index) =>
          drawOffice(office, index === 0 ? WALL : WIDTH - WALL - 150),
        ),
      ),
      group(drawDesks(ofType('hotDesk', 'dedicatedDesk'))),
    ],
  };
}

function drawRow(rooms: StoredResource[], y: number, doorY: number): FloorPlanNode[] {
  const width = (WIDTH - 2 * WALL) / rooms.length;
  return rooms.flatMap((room, index) => {
    const x = WALL + index * width;
    return [
      shape(room, rectangle(x, y, width, DEPTH)),
      rectangle(x + width / 2 - 16, doorY - 3, 32, 6, { fill: 'door' }),
    ];
  });
}

function drawOffice(office: StoredResource, x: number): FloorPlanNode[] {
  return [shape(office, rectangle(x, 260, 150, HEIGHT - 520))];
}

function drawDesks(desks: StoredResource[]): FloorPlanNode[] {
  let column = 0;
  return desks.map((desk) => {
    const width = desk.capacity > 1 ? 2 : 1;
    const [row, place] = [Math.floor(column / 10), column % 10];
    column += width;
    return shape(desk, rectangle(240 + place * 80, 280 + row * 110, width * 80 - 24, 56, { rx: 6 }));
  });
}

function shape({ id }: StoredResource, drawn: FloorPlanNode): FloorPlanNode {
  return { ...drawn, type: 'resource', id };
}

function group(children: FloorPlanNode[]): FloorPlanNode {
  return { tagName: 'g', properties: { strokeWidth: 3 }, children };
}

function rectangle(
  x: number,
  y: number,
  width: number,
  height: number,
  more: FloorPlanNode['properties'] = {},
): FloorPlanNode {
  return { tagName: 'rect', properties: { x, y, width, height, fill: 'object', stroke: 'wall', ...more } };
}
