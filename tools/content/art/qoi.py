"""Writes and reads pages of atlases in the format QOI. The game decodes it several times as fast as PNG."""
import struct

import numpy

DIFF, LUMA, RUN, RGB, RGBA = 0x40, 0x80, 0xC0, 0xFE, 0xFF
LONGEST_RUN = 62
END = bytes(7) + b"\1"


def encode(picture):
    """Encodes an array of height x width x 4 bytes. It doesn't use the format's table of recent colours, because that
    would have to go through the picture pixel by pixel in Python."""
    pixels = picture.reshape(-1, 4)
    before = numpy.concatenate([numpy.array([[0, 0, 0, 255]], numpy.uint8), pixels[:-1]])
    # The bytes wrap around, as the format demands.
    red, green, blue, alpha = (pixels - before).T.copy()
    repeats = (red | green | blue | alpha) == 0

    codes = numpy.empty((len(pixels), 5), numpy.uint8)
    codes[:, 0], codes[:, 1:] = numpy.where(alpha == 0, RGB, RGBA), pixels
    lengths = numpy.where(alpha == 0, 4, 5).astype(numpy.uint8)

    near = (alpha == 0) & (green + 32 < 64) & (red - green + 8 < 16) & (blue - green + 8 < 16)
    codes[near, 0] = (LUMA | green + 32)[near]
    codes[near, 1] = (red - green + 8 << 4 | blue - green + 8)[near]
    lengths[near] = 2

    nearest = (alpha == 0) & (red + 2 < 4) & (green + 2 < 4) & (blue + 2 < 4)
    codes[nearest, 0] = (DIFF | red + 2 << 4 | green + 2 << 2 | blue + 2)[nearest]
    lengths[nearest] = 1

    numbers = numpy.arange(len(pixels), dtype=numpy.int32)
    run_so_far = (numbers - numpy.maximum.accumulate(numpy.where(repeats, -1, numbers)) - 1) % LONGEST_RUN
    run_ends = repeats & ((run_so_far == LONGEST_RUN - 1) | ~numpy.append(repeats[1:], False))
    codes[run_ends, 0] = RUN | run_so_far[run_ends]
    lengths[repeats & ~run_ends] = 0

    head = b"qoif" + struct.pack(">IIBB", picture.shape[1], picture.shape[0], 4, 0)
    return head + codes[numpy.arange(5, dtype=numpy.uint8) < lengths[:, None]].tobytes() + END


def decode(data):
    """Decodes what `encode` has written. This is slow, and only for previews and tests."""
    width, height = struct.unpack_from(">II", data, 4)
    out, at, (red, green, blue, alpha) = bytearray(), 14, (0, 0, 0, 255)
    while at < len(data) - len(END):
        code, count, at = data[at], 1, at + 1
        if code == RGBA:
            (red, green, blue, alpha), at = data[at:at + 4], at + 4
        elif code == RGB:
            (red, green, blue), at = data[at:at + 3], at + 3
        elif code >= RUN:
            count = code - RUN + 1
        elif code >= LUMA:
            step, more, at = code - LUMA - 32, data[at], at + 1
            red, green, blue = red + step + (more >> 4) - 8, green + step, blue + step + (more & 15) - 8
        else:
            red, green, blue = red + (code >> 4 & 3) - 2, green + (code >> 2 & 3) - 2, blue + (code & 3) - 2
        out += bytes((red & 255, green & 255, blue & 255, alpha)) * count
    return numpy.frombuffer(out, numpy.uint8).reshape(height, width, 4)
