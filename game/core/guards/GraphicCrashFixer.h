#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// Flushes the graphics commands after every frame, because two graphics chips crash otherwise. On any other chip, this
// component removes itself.
class GraphicCrashFixer final : public Component {
 public:
  static bool NeedsFlush(std::string_view graphicsName);

  void OnStart() override;

 private:
  Routine CallGLFlushAtEndOfFrames();
};
