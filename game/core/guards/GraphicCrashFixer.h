#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// Two graphics chips crash unless their commands are flushed after every frame. On any other it removes itself.
class GraphicCrashFixer final : public Component {
 public:
  static bool NeedsFlush(std::string_view graphicsName);

  void OnStart() override;

 private:
  Routine CallGLFlushAtEndOfFrames();
};
