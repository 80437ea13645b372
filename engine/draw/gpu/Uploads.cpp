#include "engine/draw/gpu/Uploads.h"

#include "engine/draw/gpu/Gl.h"

namespace {

// Textures that are wider than this get no copy of half the size. They hold backdrops, which are never drawn that
// small, and their copies would take the most memory.
constexpr int kWidestWithSmallerCopy = 2048;
// Pixels are uploaded in strips of this many rows. Otherwise a large picture would be in memory twice.
constexpr int kRowsAtOnce = 32;

uint8_t Times(unsigned channel, unsigned alpha) { return uint8_t((channel * alpha + 127) / 255); }

void Premultiply(std::span<Pixel> pixels) {
  for (Pixel *p = pixels.data(), *const end = p + pixels.size(); p < end; ++p) {
    if (p->a == 255) continue;
    *p = p->a == 0 ? Pixel() : Pixel{Times(p->r, p->a), Times(p->g, p->a), Times(p->b, p->a), p->a};
  }
}

// Each pixel of the half-size copy is made from two pixels on each axis. Returns the first of the two. If `whole` is
// odd, one pixel near the middle is left out.
int FirstOfPair(int index, int whole) { return 2 * index + (whole % 2 == 1 && 4 * index >= whole ? 1 : 0); }

// Makes one row of the half-size copy from two rows of the picture. `out` may be the same memory as `rows`, or lie
// before it.
void Halve(const Pixel* rows, int width, Pixel* out) {
  for (int x = 0; x < width / 2; ++x) {
    const Pixel* const upper = rows + FirstOfPair(x, width);
    const Pixel* const lower = upper + width;
    const auto mean = [&](uint8_t Pixel::* c) {
      return uint8_t((upper[0].*c + upper[1].*c + lower[0].*c + lower[1].*c + 2) / 4);
    };
    out[x] = {mean(&Pixel::r), mean(&Pixel::g), mean(&Pixel::b), mean(&Pixel::a)};
  }
}

bool HasSmallerCopy(int width, int height) {
  return gl.hasSmallerCopies && width <= kWidestWithSmallerCopy && std::min(width, height) > 1;
}

void AllocateLevel(int level, int width, int height) {
  gl.TexImage2D(GL_TEXTURE_2D, level, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
}

void SendRows(int level, int width, int first, int count, const void* pixels) {
  gl.TexSubImage2D(GL_TEXTURE_2D, level, 0, first, width, count, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

}  // namespace

unsigned Uploads::NewTexture() {
  GLuint name = 0;
  gl.GenTextures(1, &name);
  gl.BindTexture(GL_TEXTURE_2D, name);
  gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  return name;
}

void Uploads::SendPicture(int width, int height, const Texture::Rows& read) {
  const bool withCopy = HasSmallerCopy(width, height);
  if (withCopy) {
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 1);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  }
  Allocate(width, height);
  if (withCopy) AllocateLevel(1, width / 2, height / 2);

  std::vector<Pixel> strip;
  for (int top = 0, firstPair = 0; top < height; firstPair += kRowsAtOnce / 2) {
    const int endPair = std::min(firstPair + kRowsAtOnce / 2, height / 2);
    const int bottom = endPair == height / 2 ? height : FirstOfPair(endPair, height);
    strip.resize(size_t(bottom - top) * width);
    read(strip);
    Premultiply(strip);
    SendRows(0, width, top, bottom - top, strip.data());
    if (withCopy) {
      for (int pair = firstPair; pair < endPair; ++pair) {
        Halve(&strip[size_t(FirstOfPair(pair, height) - top) * width], width,
              &strip[size_t(pair - firstPair) * (width / 2)]);
      }
      SendRows(1, width / 2, firstPair, endPair - firstPair, strip.data());
    }
    top = bottom;
  }
}

size_t Uploads::BytesOf(int width, int height, bool isPicture) {
  const size_t copy = isPicture && HasSmallerCopy(width, height) ? size_t(width / 2) * (height / 2) : 0;
  return (size_t(width) * height + copy) * sizeof(Pixel);
}

void Uploads::Allocate(int width, int height) { AllocateLevel(0, width, height); }

void Uploads::SendCoverage(std::span<const uint8_t> rows, int width, int first) {
  std::vector<uint32_t> pixels;
  for (size_t done = 0; done < rows.size(); done += pixels.size()) {
    pixels.resize(std::min(rows.size() - done, size_t(kRowsAtOnce) * width));
    std::transform(rows.data() + done, rows.data() + done + pixels.size(), pixels.data(),
                   [](uint8_t opacity) { return opacity * 0x01010101u; });
    SendRows(0, width, first + int(done / width), int(pixels.size() / width), pixels.data());
  }
}
