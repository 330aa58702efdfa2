import { grey, ink, type Mark, type Picture, type Text } from './picture'

const disc = (size: number, at: [number, number], colour = '#ffffff', opacity = 1): Mark => ({
  icon: 'ph:circle-fill',
  size: size * 1.23,
  at,
  colour,
  opacity,
})

/** A menu entry: an icon on a rounded pastel tile; the page writes the caption. */
export const tile = (icon: string, ground: string, colour?: string): Picture => ({
  width: 104,
  height: 104,
  radius: 32,
  ground,
  marks: [{ icon, size: 64, colour }],
})

/** An outline icon without a ground. */
export const outline = (icon: string, colour = grey, size = 56): Picture => ({
  width: size,
  height: size,
  marks: [{ icon: `ph:${icon}`, size, colour }],
})

/** A square that may be cut round. */
export const portrait = (icon: string, ground: string, colour?: string): Picture => ({
  width: 160,
  height: 160,
  ground,
  marks: [{ icon, size: 112, colour }],
})

/** The same with a person, who stands on its lower edge. */
export const bust = (icon: string, ground: string): Picture => ({
  width: 160,
  height: 160,
  ground,
  marks: [{ icon, size: 152, at: [80, 94] }],
})

/** One icon in the middle of a soft disc, up to two smaller ones beside it. */
export function scene(
  width: number,
  height: number,
  ground: string | undefined,
  [main, left, right]: string[],
  halo = '#ffffff',
): Picture {
  const [x, y] = [width / 2, height / 2]
  return {
    width,
    height,
    ground,
    marks: [
      disc(height * 0.78, [x, y], halo, 0.7),
      { icon: main, size: height * 0.54, at: [x, y] },
      ...(left ? [{ icon: left, size: height * 0.24, at: [x - height * 0.37, y + height * 0.24] } satisfies Mark] : []),
      ...(right
        ? [{ icon: right, size: height * 0.24, at: [x + height * 0.37, y - height * 0.22] } satisfies Mark]
        : []),
    ],
  }
}

/** Words at the left, a large icon at the right; the last line is the small one. */
export function banner(
  width: number,
  height: number,
  ground: string | string[],
  icon: string,
  lines: string[],
  light = Array.isArray(ground),
): Picture {
  const colour = light ? '#ffffff' : ink
  const small = lines.length - 1
  const top = height / 2 - small * 31 + 18
  return {
    width,
    height,
    ground,
    marks: [
      disc(height * 1.1, [width - height * 0.5, height * 0.62], '#ffffff', light ? 0.1 : 0.6),
      { icon, size: height * 0.66, at: [width - height * 0.5, height * 0.54] },
    ],
    texts: lines.map((text, row): Text =>
      row < small
        ? { text, size: 42, at: [40, top + row * 62], colour, bold: true }
        : { text, size: 26, at: [40, top + row * 62 - 8], colour: light ? colour : grey },
    ),
  }
}
