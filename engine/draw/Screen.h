#pragma once

#include <string>

#include "engine/files/Picture.h"
#include "engine/math/Transform.h"

class Drawable;

// Draws the frames into a window, into a picture in memory, or not at all, depending on Setup::drawing.
namespace Screen {

// What it cost to draw the last picture.
struct Statistics {
  int drawables = 0;
  int triangles = 0;
  int drawCalls = 0;
  // How many times a pixel was drawn on average.
  float overdraw = 0;
  // The number of atlas pages that had to be decoded for the picture.
  int decodedPages = 0;
  // The size of all textures in graphics memory, after the picture was drawn.
  size_t textureBytes = 0;
};

// Starts the renderer, and opens the window if Setup::drawing asks for one. Without this call, the first picture does
// it. Returns false if it fails. Problem() then returns the reason in one sentence, and the App runs on without
// pictures.
bool Start();
bool IsStarted();
const std::string& Problem();

// Returns a picture of all scenes as they are now, in the size of the device's screen. No game time passes. Also works
// if Setup::drawing is Off. Empty if the renderer can't be started.
Picture Capture();
// Sets the function that Capture calls first. engine/ui passes Layout::Run, because this folder can't include
// engine/ui.
void BeforeCapture(void (*arrange)());
// Returns a picture of a single drawable as it is now, on a transparent background. Empty if the renderer isn't
// running; this function doesn't start it.
Picture PictureOf(Drawable& drawable, const Transform& worldToPixels, int width, int height);
Statistics LastStatistics();

// The name of the graphics chip, as its driver reports it. Empty if the renderer isn't running.
std::string GraphicsName();
// Waits until the graphics chip has finished all drawing.
void FlushCommands();

// Reports to the components what is on the screen (OnSeen), then draws the frame unless Setup::drawing is Off.
void DrawFrame();
// Only draws. Used if the window was uncovered while the game is in the background.
void Redraw();

}  // namespace Screen
