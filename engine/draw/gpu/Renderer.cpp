/*
 * Collects triangles into runs that share a texture and a mix, and draws them later in batches.
 * Use and SetNextArea decide where a run ends, AddTriangles fills the shared lists, EndRun hands
 * the run to the batches, and Flush draws them all. A batch knows neither its clip nor its target,
 * so Flush must come before either changes. Layers form a stack of targets: BeginLayer sends the
 * next triangles to a texture, and EndLayer draws that texture as a quad on the target below.
 */
#include "engine/draw/gpu/Renderer.h"

#include "engine/draw/ConvexPolygon.h"
#include "engine/draw/gpu/Gl.h"
#include "engine/draw/gpu/Uploads.h"
#include "engine/time/Clock.h"

namespace {

// Indices have 16 bits, so they reach no vertex beyond number 65535.
constexpr size_t kMaxVertices = 1 << 16;
constexpr uint16_t kQuadCorners[] = {0, 1, 2, 0, 2, 3};
// In pixels. The sides of a layer's texture are multiples of this. Otherwise a layer whose box is animated would need a
// new texture in every frame.
constexpr float kLayerStep = 128;

// The arguments of glBlendFuncSeparate. Colours are premultiplied, so Over adds the source as it
// is: 0.25 with an alpha of 0.5 over white gives 0.25 + 0.5 * 1 = 0.75.
struct Factors {
  GLenum source;
  GLenum target;
  GLenum sourceAlpha;
  GLenum targetAlpha;
};

// One entry for each value of Renderer::Mix.
constexpr Factors kFactors[] = {
    {GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA},
    {GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE},
    {GL_ZERO, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA},
    {GL_ZERO, GL_SRC_ALPHA, GL_ZERO, GL_SRC_ALPHA},
};

Renderer* current = nullptr;
// Tells the uploads of this renderer from those of an earlier one, whose texture names mean
// nothing here.
int lastId = 0;

// Rounds up to full steps, but to one at least: 300 becomes 384, and 0 becomes 128.
float InSteps(float length) { return std::max(1.0f, std::ceil(length / kLayerStep)) * kLayerStep; }

}  // namespace

Renderer* Renderer::Current() { return current; }

void Renderer::Release(const Texture& texture) {
  if (current && texture.upload.renderer == current->id) current->uploadedTextures.Remove(texture);
}

Renderer::Renderer() : id(++lastId), white(Texture::Of(Picture(1, 1, Color::White()))) {
  current = this;
  gl.Enable(GL_BLEND);
  gl.Enable(GL_SCISSOR_TEST);
  gl.Disable(GL_DITHER);
  // No more shaders will be compiled, and the compiler may hold some megabytes.
  gl.ReleaseShaderCompiler();
}

Renderer::~Renderer() { current = nullptr; }

void Renderer::Begin(Vec2 size, bool toWindow) {
  inWindow = toWindow;
  if (!inWindow) Reserve(memory, size);
  (inWindow ? window : memory).area = {{}, size};
  layersInUse = 0;
  counts = {};
  shadedPixels = 0;
  now = Clock::SinceStart();
  Enter();
  Clear(Color::Black());
}

void Renderer::End() {
  Flush();
  if (!inWindow) gl.Finish();
  uploadedTextures.Tidy(now);
  // The average number of times that a pixel was drawn: triangles of 20000 pixels in a picture of
  // 100 x 100 give 2.
  counts.overdraw = float(shadedPixels / std::max(1.0f, Top().area.Width() * Top().area.Height()));
  counts.textureBytes = uploadedTextures.Bytes();
  for (const Target& layer : layers) counts.textureBytes += size_t(layer.capacity.x * layer.capacity.y) * sizeof(Pixel);
}

Picture Renderer::Read() const {
  Picture picture(int(memory.area.Width()), int(memory.area.Height()));
  gl.BindFramebuffer(GL_FRAMEBUFFER, memory.frame);
  gl.ReadPixels(0, 0, picture.Width(), picture.Height(), GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
  // OpenGL returns the lowest row first, so the rows are swapped from both ends. With an odd
  // height, the middle row stays.
  for (int upper = 0, lower = picture.Height() - 1; upper < lower; ++upper, --lower) {
    std::swap_ranges(&picture.At(0, upper), &picture.At(0, upper) + picture.Width(), &picture.At(0, lower));
  }
  return picture;
}

void Renderer::SetClip(const Box& box) {
  if (box == clip) return;
  // The waiting triangles still belong to the old clip, which Flush reads.
  Flush();
  clip = box;
}

void Renderer::Clear(Color color) {
  Flush();
  ApplyClip();
  gl.ClearColor(color.r, color.g, color.b, color.a);
  gl.Clear(GL_COLOR_BUFFER_BIT);
}

void Renderer::EnsureUploaded(const Texture& texture) {
  if (texture.upload.renderer != id || texture.upload.IsStale()) Upload(texture);
  // This may run between two pictures, when `now` is still the start of the last one, so it asks
  // the clock.
  texture.upload.lastUse = Clock::SinceStart();
}

void Renderer::Use(const Texture* texture, Mix mix, bool looks) {
  const Texture& chosen = texture ? *texture : *white;
  if (chosen.upload.renderer != id || chosen.upload.IsStale()) Upload(chosen);
  // Tidy gets the same `now`, so a texture of this picture has been idle for 0 seconds and stays.
  chosen.upload.lastUse = now;
  Switch(chosen.upload.name, mix);
  usesLooks = looks;
}

void Renderer::SetNextArea(const Box& box) {
  if (usedIndices > 0 && !box.Overlaps(nextArea)) EndRun();
  nextArea = box;
}

GpuVertex* Renderer::AddTriangles(size_t vertexCount, std::span<const uint16_t> corners) {
  if (usedVertices + vertexCount > kMaxVertices) Flush();
  if (usedVertices + vertexCount > vertices.size()) vertices.resize(2 * (usedVertices + vertexCount));
  if (usedIndices + corners.size() > indices.size()) indices.resize(2 * (usedIndices + corners.size()));
  uint16_t* index = indices.data() + usedIndices;
  // The corners count from the first new vertex. If 8 vertices are in use, a quad gets 8, 9, 10,
  // 8, 10, 11.
  for (const uint16_t corner : corners) *index++ = uint16_t(usedVertices + corner);
  usedIndices += corners.size();
  runHasLooks |= usesLooks;
  return vertices.data() + std::exchange(usedVertices, usedVertices + vertexCount);
}

GpuVertex* Renderer::AddQuad() { return AddTriangles(4, kQuadCorners); }

void Renderer::BeginLayer(const Box& box) {
  Flush();
  // Rounded outwards to whole pixels, so that the layer's pixels lie exactly on those below: 10.4
  // to 20.2 becomes 10 to 21.
  const Box area{{std::floor(box.min.x), std::floor(box.min.y)}, {std::ceil(box.max.x), std::ceil(box.max.y)}};
  if (layersInUse == layers.size()) layers.emplace_back();
  Target& layer = layers[layersInUse++];
  Reserve(layer,
          {std::max(layer.capacity.x, InSteps(area.Width())), std::max(layer.capacity.y, InSteps(area.Height()))});
  layer.area = area;
  Enter();
  Clear(Color::Clear());
}

void Renderer::EndLayer(Mix mix) {
  Flush();
  const Target& layer = layers[--layersInUse];
  Enter();
  // Needs no further Flush, as nothing is waiting. The quad below does wait, but the next
  // BeginLayer flushes it before it reuses the texture.
  clip = layer.area;
  Switch(layer.texture, mix);
  usesLooks = false;
  // The texture is usually larger than the box. A box 300 pixels wide in a texture of 384 ends at
  // 0.78125.
  const Vec2 used(clip.Width() / layer.capacity.x, clip.Height() / layer.capacity.y);
  GpuVertex* vertex = AddQuad();
  for (const Vec2 corner : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
    *vertex++ = {clip.min + corner * clip.Size(), corner * used, Pixel::Of(Color::White())};
  }
}

// Gives the target a new texture if its size differs, and the old content is lost. Leaves the
// target's frame bound, so Enter must follow.
void Renderer::Reserve(Target& target, Vec2 capacity) {
  if (target.capacity == capacity) return;
  if (target.frame == 0) gl.GenFramebuffers(1, &target.frame);
  gl.DeleteTextures(1, &target.texture);
  target.texture = Uploads::NewTexture();
  target.capacity = capacity;
  Uploads::Allocate(int(capacity.x), int(capacity.y));
  gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
  gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target.texture, 0);
}

void Renderer::Enter() {
  const Target& target = Top();
  gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
  // Uses the area, not the capacity, so the picture fills the lower left corner of the texture,
  // where EndLayer reads it.
  gl.Viewport(0, 0, int(target.area.Width()), int(target.area.Height()));
  clip = target.area;
}

void Renderer::Upload(const Texture& texture) {
  Texture::Upload& upload = texture.upload;
  const bool isNew = upload.renderer != id;
  if (isNew) {
    // All rows start as stale, so a new coverage texture is sent as a whole.
    upload = {Uploads::NewTexture(), id, 0, texture.height};
    uploadedTextures.Add(texture, Uploads::BytesOf(texture.width, texture.height, texture.coverage.empty()));
  } else {
    // The texture is about to change, so first draw the triangles that need its old pixels. A coverage texture needs no
    // Flush: while a picture is drawn, it only gets new glyphs in unused places.
    if (texture.coverage.empty()) Flush();
    // Must come after Flush, which binds the textures of its batches.
    gl.BindTexture(GL_TEXTURE_2D, upload.name);
  }

  if (texture.coverage.empty()) {
    counts.decodedPages += texture.source ? 1 : 0;
    Uploads::SendPicture(texture.width, texture.height,
                         texture.source ? texture.source() : Texture::RowsOf(texture.picture));
  } else {
    if (isNew) Uploads::Allocate(texture.width, texture.height);
    const size_t width = texture.width;
    // With a width of 512 and stale rows 10 to 14, the end excluded, this keeps the bytes from
    // 5120 to 7168.
    const auto rows = std::span(texture.coverage).first(upload.endStale * width).subspan(upload.firstStale * width);
    Uploads::SendCoverage(rows, texture.width, upload.firstStale);
  }
  upload.firstStale = upload.endStale = 0;
}

void Renderer::Switch(unsigned texture, Mix mix) {
  if (texture == runTexture && mix == runMix) return;
  // Comes first because EndRun files the old run under `runTexture` and `runMix`.
  EndRun();
  runTexture = texture;
  runMix = mix;
}

void Renderer::ApplyClip() const {
  const Box& area = Top().area;
  const Box shown = clip.CutTo(area);
  // The scissor counts from the target's corner. Both edges are rounded, not the width, so that
  // clips side by side leave no gap. In an area that starts at 10, a clip from 20.4 to 30.6 gets
  // the edges 10 and 21.
  const auto pixel = [&](Vec2 point, int axis) { return GLint(std::lround(point[axis] - area.min[axis])); };
  if (shown.IsEmpty()) return gl.Scissor(0, 0, 0, 0);
  const GLint left = pixel(shown.min, 0);
  const GLint bottom = pixel(shown.min, 1);
  gl.Scissor(left, bottom, pixel(shown.max, 0) - left, pixel(shown.max, 1) - bottom);
}

void Renderer::EndRun() {
  if (usedIndices > 0) {
    Box bounds{vertices[firstOfRun].position, vertices[firstOfRun].position};
    for (size_t i = firstOfRun; i < usedVertices; ++i) bounds = bounds.Including(vertices[i].position);
    batches.Add({runTexture, int(runMix), runHasLooks}, {indices.data(), usedIndices}, bounds);
    shadedPixels += ShadedPixels(bounds);
  }
  // The vertices stay in their list until Flush, since the batches draw from it. Only the indices
  // start again at 0.
  firstOfRun = usedVertices;
  usedIndices = 0;
  runHasLooks = false;
}

// Adds up the areas of the run's triangles inside the clip, and counts overlaps again each time.
// Only a triangle that sticks out is cut, which costs more, and if the whole run lies inside, no
// corner is tested.
float Renderer::ShadedPixels(const Box& runBounds) const {
  const Box shown = clip.CutTo(Top().area);
  const bool isCut = runBounds.CutTo(shown) != runBounds;
  float sum = 0;
  ConvexPolygon<float> triangle{.count = 3};
  for (size_t first = 0; first < usedIndices; first += 3) {
    bool sticksOut = false;
    for (size_t i = 0; i < 3; ++i) {
      triangle.corners[i].place = vertices[indices[first + i]].position;
      sticksOut |= isCut && !shown.Contains(triangle.corners[i].place);
    }
    sum += sticksOut ? triangle.CutTo(shown).Area() : triangle.Area();
  }
  return sum;
}

void Renderer::Flush() {
  EndRun();
  // One scissor serves all batches, because a new clip or target flushes first.
  if (!batches.All().empty()) ApplyClip();
  for (const Batches::Batch& batch : batches.All()) {
    const Factors& factors = kFactors[batch.kind.mix];
    gl.BlendFuncSeparate(factors.source, factors.target, factors.sourceAlpha, factors.targetAlpha);
    gl.BindTexture(GL_TEXTURE_2D, batch.kind.texture);
    (batch.kind.hasLooks ? withLooks : plain)
        .Draw(Top().area, vertices.data(), batch.indices.data(), int(batch.indices.size()));
    counts.triangles += int(batch.indices.size() / 3);
    ++counts.drawCalls;
  }
  batches.Clear();
  usedVertices = firstOfRun = 0;
}
