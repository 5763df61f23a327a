"""Draws the mud on pets in several stages, from a few splashes to a coat that is almost covered. Run: python3 dirt.py"""
import math, os, random, struct, zlib

SIZE, FOLDER = 256, os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../src/Pets/Kinds/Dirt")
MUD, DRY = (150, 128, 104), (188, 168, 142)             # darkens every color of coat


def splashes(count, rng):
    """Creates blots with a wavy rim and some drops around them. They wrap around at the edges, so that the texture tiles."""
    for _ in range(count):
        x, y, r, waves, turn = rng.random(), rng.random(), rng.uniform(.03, .075), rng.randint(4, 7), rng.random() * 7
        yield x, y, r, waves, turn
        for _ in range(rng.randint(1, 3)):
            a, d = rng.random() * 7, r * rng.uniform(1.4, 2.1)
            yield x + math.cos(a) * d, y + math.sin(a) * d, r * rng.uniform(.15, .35), 3, 0


def paint(blots):
    pixels = [[0., 0.] for _ in range(SIZE * SIZE)]          # coverage, and how dry it is
    for x, y, r, waves, turn in blots:
        reach = int(r * 1.3 * SIZE) + 2
        for dy in range(-reach, reach + 1):
            for dx in range(-reach, reach + 1):
                d, a = math.hypot(dx, dy) / SIZE, math.atan2(dy, dx)
                rim = r * (1 + .16 * math.sin(waves * a + turn))
                cover = min(max((rim - d) * SIZE / 2 + .5, 0), 1)
                p = pixels[(int(y * SIZE) + dy) % SIZE * SIZE + (int(x * SIZE) + dx) % SIZE]
                p[0], p[1] = max(p[0], cover), max(p[1], min(max((rim * .62 - d) * SIZE / 3 + .5, 0), 1) * cover)
    return pixels


def save(name, pixels):
    rows = bytearray()
    for y in range(SIZE):
        rows.append(0)
        for cover, dry in pixels[y * SIZE:(y + 1) * SIZE]:
            rows += bytes(int(m + (d - m) * dry) for m, d in zip(MUD, DRY)) + bytes([int(cover * 235)])
    def part(kind, data): return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    with open(os.path.join(FOLDER, name), "wb") as f:
        f.write(b"\x89PNG\r\n\x1a\n" + part(b"IHDR", struct.pack(">IIBBBBB", SIZE, SIZE, 8, 6, 0, 0, 0)) + part(b"IDAT", zlib.compress(bytes(rows), 9)) + part(b"IEND", b""))


rng, blots = random.Random(5), []
for layer, count in enumerate((14, 16, 24, 40), 1):
    blots += splashes(count, rng)                            # earlier splashes stay in all later stages
    save(f"PetDirtTex0{layer}.png", paint(blots))
