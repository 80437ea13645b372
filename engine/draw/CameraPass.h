#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"

// Draws what one camera sees into the picture that the renderer is making.
class CameraPass {
 public:
  // `screen` is the place of the device's screen in that picture. For the occlusion, the camera's background has the
  // depth `firstDepth`, the first item of the list the next higher one, and so on.
  CameraPass(Renderer& renderer, Occlusion& occlusion, const Camera& camera, const Box& screen, uint32_t firstDepth);

  // Tells the occlusion which items are opaque. Call this for all cameras before the first one draws.
  void Cover(const DrawList& list);
  void Draw(const DrawList& list);

 private:
  using Items = std::span<const DrawList::Item>;
  // Which items DrawItems draws:
  //
  //   Pictures         everything except the shapes of a Cutout
  //   ErasingShapes    the shapes of a Cutout, which erase what was drawn before
  //   KeptShapes       the shapes of an inverse Cutout, drawn into a layer of their own; only what they cover is kept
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
  // The depth of the current item for the occlusion. Everything inside a Cutout has the Cutout's depth.
  uint32_t depth = 0;
  Painter painter;
  Transform toPixels;
  Box viewport;
};
