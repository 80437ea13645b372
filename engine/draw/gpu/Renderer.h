#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/draw/gpu/Batches.h"
#include "engine/draw/gpu/Residents.h"
#include "engine/draw/gpu/Shader.h"

// Gathers triangles into as few draw calls as their order allows. Everything is in pixels from the lower left.
// It needs a Surface for as long as it lives. Drawables use the Painter instead.
class Renderer {
 public:
  // Erase takes the source's alpha away from the target; Keep takes away all but that.
  enum class Mix { Over, Multiply, Erase, Keep };

  // The one that runs, or none.
  static Renderer* Current();
  static void Release(const Texture& texture);

  Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;
  ~Renderer();

  bool IsGood() const { return plain.IsGood() && withLooks.IsGood(); }

  // A picture begins black, in the window or in memory. One in memory is whole when End returns.
  void Begin(Vec2 size, bool inWindow);
  void End();
  // The last picture that was drawn in memory.
  Picture Read() const;
  Screen::Statistics& Counts() { return counts; }

  const Box& Clip() const { return clip; }
  void SetClip(const Box& box);
  // Replaces all inside the clip.
  void Clear(Color color);

  // Brings it to the card and counts as a drawing of it; also between pictures.
  void EnsureUploaded(const Texture& texture);
  // What follows lies in the box. If that is apart from what came last, each may join an earlier draw call by itself,
  // as the emblems of two buttons do between which there is a label.
  void SetNextArea(const Box& box);
  // For the triangles that follow. No texture is white; `looks`: their vertices have grey or flash.
  void Use(const Texture* texture, Mix mix, bool looks);
  // Room for the vertices, which the caller fills before any other call.
  GpuVertex* AddTriangles(size_t vertexCount, std::span<const uint16_t> corners);
  GpuVertex* AddQuad();

  // Between the two, triangles go to a clear texture that stands for `box`, which is then laid on what was there.
  // Layers nest. The clip is the box after both calls.
  void BeginLayer(const Box& box);
  void EndLayer(Mix mix);

 private:
  // Something to draw into, and the pixels that it stands for at present.
  struct Target {
    unsigned frame = 0;
    unsigned texture = 0;
    Vec2 capacity;
    Box area;
  };

  static void Reserve(Target& target, Vec2 capacity);
  const Target& Top() const { return layersInUse > 0 ? layers[layersInUse - 1] : inWindow ? window : memory; }
  void Enter();
  void Upload(const Texture& texture);
  void Switch(unsigned texture, Mix mix);
  void ApplyClip() const;
  void EndRun();
  float ShadedPixels(const Box& runBounds) const;
  void Flush();

  int id;
  Shader plain{Shader::Plain};
  Shader withLooks{Shader::WithLooks};
  Residents residents;
  // When the picture began, on Clock::SinceStart.
  double now = 0;
  TexturePtr white;

  Target window;
  Target memory;
  std::vector<Target> layers;
  size_t layersInUse = 0;
  bool inWindow = false;
  Box clip;

  // The vertices of all waiting batches, and the indices of the run that is being gathered. The two lists only grow,
  // so a frame like the last one allocates nothing.
  std::vector<GpuVertex> vertices;
  std::vector<uint16_t> indices;
  size_t usedVertices = 0;
  size_t usedIndices = 0;
  size_t firstOfRun = 0;
  Box nextArea;
  Batches batches;
  unsigned runTexture = 0;
  Mix runMix = Mix::Over;
  bool runHasLooks = false;
  bool usesLooks = false;
  Screen::Statistics counts;
  double shadedPixels = 0;
};
