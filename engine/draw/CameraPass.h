#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"

// Draws what one camera sees into the renderer's present picture.
class CameraPass {
 public:
  // `screen`: where the device's screen lies in that picture. Its background and its items take the depths from
  // `firstDepth` on.
  CameraPass(Renderer& renderer, Occlusion& occlusion, const Camera& camera, const Box& screen, uint32_t firstDepth);

  // Tells the occlusion what is opaque; all cameras do so before the first one draws.
  void Cover(const DrawList& list);
  void Draw(const DrawList& list);

 private:
  using Items = std::span<const DrawList::Item>;
  // The shapes of a Cutout erase, or else gather in a layer that says what is kept.
  enum class Pick { Pictures, ErasingShapes, KeptShapes };

  void DrawItems(Items items, Pick pick);
  void DrawOne(const DrawList::Item& item);
  void CoverWith(const DrawList::Item& item);
  void DrawCutout(const Cutout& cutout, Items inside);
  void DrawShownShapes(Items inside);
  std::optional<Box> BoxAround(Items items, bool shapes) const;

  Renderer& renderer;
  Occlusion& occlusion;
  const Camera& camera;
  uint32_t firstDepth;
  // Of the item at hand; all that is inside a Cutout has the same.
  uint32_t depth = 0;
  Painter painter;
  Transform toPixels;
  Box viewport;
};
