#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"

// Draws what one camera sees into the renderer's present picture.
class CameraPass {
 public:
  // `screen`: where the device's screen lies in that picture.
  CameraPass(Renderer& renderer, const Camera& camera, const Box& screen);

  void Draw(const DrawList& list);

 private:
  using Items = std::span<const DrawList::Item>;
  // The shapes of a Cutout erase, or else gather in a layer that says what is kept.
  enum class Pick { Pictures, ErasingShapes, KeptShapes };

  void DrawItems(Items items, Pick pick);
  void DrawOne(const DrawList::Item& item);
  void DrawCutout(const Cutout& cutout, Items inside);
  void DrawShownShapes(Items inside);
  std::optional<Box> BoxAround(Items items, bool shapes) const;

  Renderer& renderer;
  const Camera& camera;
  Painter painter;
  Transform toPixels;
  Box viewport;
};
