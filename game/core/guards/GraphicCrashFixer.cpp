#include "game/core/guards/GraphicCrashFixer.h"

#include "engine/draw/Screen.h"
#include "engine/time/Routine.h"

REGISTER(GraphicCrashFixer);

bool GraphicCrashFixer::NeedsFlush(std::string_view graphicsName) {
  return graphicsName.find("GE8322") != graphicsName.npos || graphicsName.find("GE8320") != graphicsName.npos;
}

void GraphicCrashFixer::OnStart() {
  if (!NeedsFlush(Screen::GraphicsName())) return Remove();
  Run(CallGLFlushAtEndOfFrames());
}

Routine GraphicCrashFixer::CallGLFlushAtEndOfFrames() {
  while (true) {
    co_await EndOfFrame();
    Screen::FlushCommands();
  }
}
