#include "game/core/guards/GraphicCrashFixer.h"

#include "engine/draw/Screen.h"
#include "engine/time/Routine.h"

REGISTER(GraphicCrashFixer);

bool GraphicCrashFixer::NeedsFlush(std::string_view graphicsName) {
  return graphicsName.find("GE8322") != graphicsName.npos || graphicsName.find("GE8320") != graphicsName.npos;
}

void GraphicCrashFixer::OnStart() { Run(CallGLFlushAtEndOfFrames()); }

Routine GraphicCrashFixer::CallGLFlushAtEndOfFrames() {
  // The name of the graphics chip is known only after a frame has been drawn.
  co_await EndOfFrame();
  if (!NeedsFlush(Screen::GraphicsName())) co_return Remove();
  while (true) {
    Screen::FlushCommands();
    co_await EndOfFrame();
  }
}
