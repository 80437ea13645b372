#include "engine/draw/gpu/Uploads.h"

#include "engine/draw/gpu/Gl.h"

namespace {

// Backdrops are never drawn that small, and their copies would take the most memory.
constexpr int kWidestWithSmallerCopy = 2048;
constexpr size_t kRowsAtOnce = 64;

uint8_t Times(unsigned channel, unsigned alpha) { return uint8_t((channel * alpha + 127) / 255); }

void Premultiply(Picture& picture) {
  Pixel* const end = picture.Pixels().data() + picture.Pixels().size();
  for (Pixel* p = picture.Pixels().data(); p < end; ++p) {
    if (p->a != 255) *p = {Times(p->r, p->a), Times(p->g, p->a), Times(p->b, p->a), p->a};
  }
}

// The first of the two pixels that make one of the half; of an odd number the middle one is left out.
int FirstOfPair(int index, int whole) { return 2 * index + (whole % 2 == 1 && 4 * index >= whole ? 1 : 0); }

// Leaves the half-size picture at the start of the same pixels.
void HalveInPlace(Picture& picture) {
  const int width = picture.Width();
  const int height = picture.Height();
  Pixel* out = picture.Pixels().data();
  for (int y = 0; y < height / 2; ++y) {
    const Pixel* const row = &picture.At(0, FirstOfPair(y, height));
    for (int x = 0; x < width / 2; ++x) {
      const Pixel* const upper = row + FirstOfPair(x, width);
      const Pixel* const lower = upper + width;
      const auto mean = [&](uint8_t Pixel::* c) {
        return uint8_t((upper[0].*c + upper[1].*c + lower[0].*c + lower[1].*c + 2) / 4);
      };
      *out++ = {mean(&Pixel::r), mean(&Pixel::g), mean(&Pixel::b), mean(&Pixel::a)};
    }
  }
}

void SendLevel(int level, int width, int height, const Pixel* pixels) {
  gl.TexImage2D(GL_TEXTURE_2D, level, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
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

void Uploads::SendPicture(Picture picture) {
  const int width = picture.Width();
  const int height = picture.Height();
  const bool withCopy = gl.hasSmallerCopies && width <= kWidestWithSmallerCopy && std::min(width, height) > 1;
  if (withCopy) {
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 1);
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  }
  Premultiply(picture);
  SendLevel(0, width, height, picture.Pixels().data());
  if (!withCopy) return;
  HalveInPlace(picture);
  SendLevel(1, width / 2, height / 2, picture.Pixels().data());
}

void Uploads::Allocate(int width, int height) { SendLevel(0, width, height, nullptr); }

void Uploads::SendCoverage(std::span<const uint8_t> rows, int width, int first) {
  std::vector<uint32_t> pixels;
  for (size_t done = 0; done < rows.size(); done += pixels.size()) {
    pixels.resize(std::min(rows.size() - done, kRowsAtOnce * width));
    std::transform(rows.data() + done, rows.data() + done + pixels.size(), pixels.data(),
                   [](uint8_t opacity) { return opacity * 0x01010101u; });
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, 0, first + int(done / width), width, int(pixels.size() / width), GL_RGBA,
                     GL_UNSIGNED_BYTE, pixels.data());
  }
}
