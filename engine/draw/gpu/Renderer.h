#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/draw/gpu/Batches.h"
#include "engine/draw/gpu/Shader.h"
#include "engine/draw/gpu/UploadedTextures.h"

// Draws triangles, in as few draw calls as their order allows. All positions are in pixels from the lower left. The
// Surface must live longer than the renderer. Drawables don't use this class, but the Painter.
class Renderer {
 public:
  // How triangles are mixed with what was drawn before.
  // Over: they cover it, as far as they are opaque.
  // Multiply: the colours are multiplied.
  // Erase: they make it transparent where they are opaque.
  // Keep: they make it transparent everywhere else.
  enum class Mix { Over, Multiply, Erase, Keep };

  // Returns the running renderer, or null.
  static Renderer* Current();
  static void Release(const Texture& texture);

  Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;
  ~Renderer();

  bool IsGood() const { return plain.IsGood() && withLooks.IsGood(); }

  // Between these two calls, a picture is drawn, in the window or in memory. It is black at first. A picture in memory
  // is complete when End returns.
  void Begin(Vec2 size, bool inWindow);
  void End();
  // Returns the last picture that was drawn in memory.
  Picture Read() const;
  Screen::Statistics& Counts() { return counts; }

  const Box& Clip() const { return clip; }
  void SetClip(const Box& box);
  // Fills the clip with this colour. What was there is gone.
  void Clear(Color color);

  // Uploads the texture to the graphics card, unless it is there already. Counts as using it, so it isn't removed for a
  // while. You can also call this between two pictures.
  void EnsureUploaded(const Texture& texture);
  // Tells the renderer that the next triangles all lie in `box`. If that is apart from the last such box, the two get
  // separate runs, and each can join an earlier draw call. Example: the emblems of two buttons that have a label
  // between them.
  void SetNextArea(const Box& box);
  // Sets the texture and the mix for the next triangles. A null texture is plain white. `looks` says whether their
  // vertices use grey or flash.
  void Use(const Texture* texture, Mix mix, bool looks);
  // These two return memory for new vertices. Fill it before you call anything else here.
  GpuVertex* AddTriangles(size_t vertexCount, std::span<const uint16_t> corners);
  GpuVertex* AddQuad();

  // Between these two calls, triangles go to a layer: a transparent texture that covers `box`. EndLayer then mixes it
  // with what was drawn before. Layers can be nested. After each of the two calls, the clip is the box.
  void BeginLayer(const Box& box);
  void EndLayer(Mix mix);

 private:
  // The window, the picture in memory, or a layer. `area` is the part of the picture that it covers, in pixels.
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
  UploadedTextures uploadedTextures;
  // When the picture was begun, as Clock::SinceStart.
  double now = 0;
  TexturePtr white;

  Target window;
  Target memory;
  std::vector<Target> layers;
  size_t layersInUse = 0;
  bool inWindow = false;
  Box clip;

  // `vertices` are those of all waiting batches, `indices` only those of the run that is being collected. Both lists
  // never shrink, so most frames need no new memory.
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
