#pragma once

#include <string>

#include "engine/files/Picture.h"
#include "engine/math/Transform.h"

class Drawable;

// Where the frames go: a window, a picture in memory, or nowhere, as Setup::drawing says.
namespace Screen {

// What the last picture cost.
struct Statistics {
  int drawables = 0;
  int triangles = 0;
  int drawCalls = 0;
  // The pixels that were shaded, over those of the picture.
  float overdraw = 0;
  // Atlas pages that had to be decoded for it.
  int decodedPages = 0;
  // Of all textures that stand on the card after it.
  size_t textureBytes = 0;
};

// Starts the renderer, and opens the window if there is to be one; the first picture does it otherwise. False when
// that cannot be done: Problem() then says why in one sentence, and the App runs on without pictures.
bool Start();
bool IsStarted();
const std::string& Problem();

// The scenes as they stand now, in the size of the device's screen, also while drawing is off. No time passes.
// Empty when there is no renderer.
Picture Capture();
// What Capture calls first: the layout, which stands above this folder, names itself here.
void BeforeCapture(void (*arrange)());
// One thing alone on a clear ground, as it stands now. Empty in a run that has drawn nothing yet: it starts no
// renderer.
Picture PictureOf(Drawable& drawable, const Transform& worldToPixels, int width, int height);
Statistics LastStatistics();

// The graphics chip as its driver names it; empty while the renderer has not started.
std::string GraphicsName();
// Returns when the chip has taken all that was drawn.
void FlushCommands();

// The drawing pass of a frame: OnSeen, then the picture unless drawing is off.
void DrawFrame();
// The picture alone, for a window that was uncovered while the game rests.
void Redraw();

}  // namespace Screen
