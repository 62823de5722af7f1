#!/usr/bin/env python3
"""Draws the library's background tiles and mouse cursors into resources/. Run it after a change here;
the build uses the files."""
import math
import random
import struct
from pathlib import Path

RESOURCES = Path(__file__).resolve().parent.parent / "resources"
SIZE = 96


def noise(seed, cells):
    """Smooth noise that joins up with itself at the edges."""
    rng = random.Random(seed)
    grid = [[rng.random() for _ in range(cells)] for _ in range(cells)]

    def at(x, y):
        fx, fy = x * cells / SIZE, y * cells / SIZE
        ix, iy = int(fx), int(fy)
        sx, sy = (f * f * (3 - 2 * f) for f in (fx - ix, fy - iy))
        a, b = (grid[(iy + j) % cells] for j in (0, 1))
        top = a[ix % cells] * (1 - sx) + a[(ix + 1) % cells] * sx
        low = b[ix % cells] * (1 - sx) + b[(ix + 1) % cells] * sx
        return top * (1 - sy) + low * sy - 0.5

    return at


def clouds(seed):
    layers = [(noise(seed + n, 3 * 2**n), 0.5**n) for n in range(4)]
    return lambda x, y: sum(f(x, y) * weight for f, weight in layers)


def paper(seed):
    soft, fine = noise(seed, 6), noise(seed + 1, SIZE)
    return lambda x, y: 0.5 * soft(x, y) + 0.8 * fine(x, y)


def linen(seed):
    fine = noise(seed, SIZE)
    return lambda x, y: 0.35 * (math.sin(math.tau * x / 4) + math.sin(math.tau * y / 4)) + 0.6 * fine(x, y)


def brushed(seed):
    rng = random.Random(seed)
    rows = [rng.random() - 0.5 for _ in range(SIZE)]
    fine = noise(seed, 24)
    return lambda x, y: 0.9 * rows[y] + 0.5 * fine(x, y)


def twill(seed):
    fine = noise(seed, SIZE)
    return lambda x, y: 0.5 * math.sin(math.tau * (x + y) / 6) + 0.5 * fine(x, y)


# number: texture, colour, strength
TILES = {
    1700: (paper(1), (232, 229, 216), 12),
    1701: (linen(2), (214, 230, 230), 9),
    1702: (clouds(3), (222, 222, 240), 13),
    1703: (paper(4), (238, 226, 200), 16),
    1704: (clouds(5), (22, 78, 86), 14),
    1705: (twill(6), (34, 74, 44), 12),
    1706: (brushed(7), (212, 214, 218), 16),
    1707: (linen(8), (236, 224, 206), 10),
    1708: (twill(9), (208, 220, 236), 8),
    1709: (clouds(10), (244, 244, 252), 12),
    1710: (paper(11), (246, 246, 240), 8),
}


def write_tile(number, texture, colour, strength):
    rows = bytearray()
    for y in reversed(range(SIZE)):
        for x in range(SIZE):
            shade = texture(x, y) * strength
            rows += bytes(max(0, min(255, round(c + shade))) for c in reversed(colour))
    header = struct.pack("<2sIHHI", b"BM", 54 + len(rows), 0, 0, 54)
    info = struct.pack("<IiiHHIIiiII", 40, SIZE, SIZE, 1, 24, 0, len(rows), 0, 0, 0, 0)
    (RESOURCES / "tiles" / f"{number}.bmp").write_bytes(header + info + rows)


# "#" black, "." white, blank transparent
HAND = """
      ##
     #..#
     #..#
     #..#
     #..#
     #..###
     #..#..###
     #..#..#..##
     #..#..#..#.#
 ##  #..#..#..#..#
#..# #...........#
#...##...........#
 #...#...........#
  #..............#
  #..............#
   #.............#
    #............#
    #...........#
     #..........#
     #..........#
      #........#
      #........#
      ##########
"""
MAGNIFIER = """
      #######
    ##.......##
   #..#####...##
  #..#     #...#
 #..#       #..##
 #.#         #..#
#..#         #..#
#..#    #    #..#
#..#   ###   #..#
#..#    #    #..#
#..#         #..#
 #.#         #.##
 #..#       #..#
  #..#     #..##
   #..#####..###.#
    ##......#####.#
      #######..####.#
             ## ####.#
                 ####.#
                  ####.#
                   ####.#
                    ####.#
                     ####
                      ##
"""
OPEN_HAND = """
          ##
       ###..###
      #..#..#..#
      #..#..#..#
      #..#..#..###
      #..#..#..#..#
      #..#..#..#..#
  ##  #..#..#..#..#
 #..# #..#..#..#..#
 #...##...........#
  #...#...........#
   #..............#
   #..............#
    #.............#
     #...........#
     #...........#
      #..........#
       #........#
       #........#
       ##########
"""
CLOSED_HAND = """
      ### ## ##
     #..##..#..##
     #..........#.#
   ###............#
  #..#............#
  #...............#
  #...............#
   #..............#
    #............#
     #...........#
     #..........#
      #.........#
      #.........#
      ###########
"""


def crossed_circle():
    rows = []
    for y in range(31):
        row = ""
        for x in range(31):
            r = math.hypot(x - 15, y - 15)
            bar = abs(x - y) / math.sqrt(2)
            ring = abs(r - 11.5)
            row += "#" if ring < 2 or (r < 11.5 and bar < 1.8) else "." if ring < 3.2 or (r < 11.5 and bar < 2.9) else " "
        rows.append(row)
    return "\n".join(rows)


# number: picture, where it stands, hot spot
CURSORS = {
    1580: (HAND, (0, 0), (6, 0)),
    1581: (MAGNIFIER, (1, 0), (9, 8)),
    1582: (crossed_circle(), (0, 0), (15, 15)),
    1583: (OPEN_HAND, (6, 4), (16, 14)),
    1584: (CLOSED_HAND, (6, 7), (16, 14)),
}


def write_cursor(number, picture, offset, hot):
    colour, mask = [0] * 32, [0xFFFFFFFF] * 32
    for y, row in enumerate(picture.strip("\n").split("\n"), offset[1]):
        for x, dot in enumerate(row, offset[0]):
            if dot == " ":
                continue
            mask[y] &= ~(1 << (31 - x))
            if dot == ".":
                colour[y] |= 1 << (31 - x)
    info = struct.pack("<IiiHHIIiiII", 40, 32, 64, 1, 1, 0, 256, 0, 0, 0, 0) + bytes([0, 0, 0, 0, 255, 255, 255, 0])
    bits = b"".join(struct.pack(">I", row) for plane in (colour, mask) for row in reversed(plane))
    entry = struct.pack("<HHH", 0, 2, 1) + struct.pack("<BBBBHHII", 32, 32, 2, 0, *hot, len(info) + len(bits), 22)
    (RESOURCES / "cursors" / f"{number}.cur").write_bytes(entry + info + bits)


for number, (texture, colour, strength) in TILES.items():
    write_tile(number, texture, colour, strength)
for number, (picture, offset, hot) in CURSORS.items():
    write_cursor(number, picture, offset, hot)
