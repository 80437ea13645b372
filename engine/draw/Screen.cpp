/*
 * Keeps a surface and a renderer for each App, created on first need, and draws all cameras with
 * them. A frame goes through the cameras twice: first they record what covers what, then they
 * draw. Redraw chooses between window and memory by the drawing mode, while Capture always draws
 * in memory. A failed start leaves its reason in `problem`, which also prevents another attempt.
 */
#include "engine/draw/Screen.h"

#include "engine/draw/Camera.h"
#include "engine/draw/CameraPass.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Occlusion.h"
#include "engine/draw/gpu/Gl.h"
#include "engine/draw/gpu/Renderer.h"
#include "engine/draw/gpu/Surface.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"

namespace {

struct State {
  std::unique_ptr<Surface> surface;
  std::unique_ptr<Renderer> renderer;
  std::string problem;
  DrawList list;
  Occlusion occlusion;
  std::vector<CameraPass> passes;
};

PerApp<State> state;
// Starts as an empty function, so Capture can call it without a check. Unlike `state`, it is
// shared by all Apps.
constinit void (*arrangeFirst)() = [] {};

Setup::Drawing Mode() { return App::Current() ? App::Current()->GetSetup().drawing : Setup::Drawing::Off; }

// Looks at the problem before starting, so only the call in which the start fails writes a
// warning, not every frame after it.
bool StartOrWarn() {
  const bool warned = !state->problem.empty();
  if (!Screen::Start() && !warned) Log::Warning(state->problem);
  return Screen::IsStarted();
}

void Draw(Vec2 size, const Box& screen, bool inWindow) {
  Renderer& renderer = *state->renderer;
  state->list.FillWithDrawables();
  state->occlusion.Begin(size);
  state->passes.clear();
  uint32_t depth = 1;
  for (const Camera* const camera : Camera::All()) {
    state->passes.emplace_back(renderer, state->occlusion, *camera, screen, depth);
    // Gives each camera a depth range of its own. With 10 items in the list, the cameras begin at
    // 1, 12 and 23.
    depth += 1 + uint32_t(state->list.Items().size());
  }
  // All cameras must finish covering before the first one draws, because they share one Occlusion.
  for (CameraPass& pass : state->passes) pass.Cover(state->list);
  state->occlusion.EndCovering();
  renderer.Begin(size, inWindow);
  for (CameraPass& pass : state->passes) pass.Draw(state->list);
  renderer.End();
}

// Divides the colour by its alpha, rounding to the nearest number: a channel of 64 at alpha 128
// becomes 128. The limit of 255 catches channels greater than their alpha, and a pixel with alpha
// 0 returns early because it can't be divided.
Pixel WithoutPremultiplying(Pixel pixel) {
  if (pixel.a == 0) return {};
  const auto whole = [&](uint8_t channel) { return uint8_t(std::min(255, (channel * 255 + pixel.a / 2) / pixel.a)); };
  return {whole(pixel.r), whole(pixel.g), whole(pixel.b), pixel.a};
}

void DrawInMemory() {
  const Vec2 size(float(Device::Current().width), float(Device::Current().height));
  Draw(size, {{}, size}, false);
}

}  // namespace

bool Screen::Start() {
  if (IsStarted() || !state->problem.empty()) return IsStarted();
  // Any mode but Window opens a surface without a window, even Off, because Capture needs one
  // there too.
  state->surface = Surface::Open(Mode() == Setup::Drawing::Window, state->problem);
  if (!state->surface) return false;
  state->renderer = std::make_unique<Renderer>();
  if (state->renderer->IsGood()) return true;
  // The renderer goes before the surface it was created on. Without a renderer, IsStarted stays
  // false.
  state->renderer.reset();
  state->surface.reset();
  state->problem = "The graphics driver refuses the game's drawing programs.";
  return false;
}

bool Screen::IsStarted() { return state->renderer != nullptr; }

const std::string& Screen::Problem() { return state->problem; }

Picture Screen::Capture() {
  if (!StartOrWarn()) return {};
  arrangeFirst();
  DrawInMemory();
  return state->renderer->Read();
}

void Screen::BeforeCapture(void (*arrange)()) { arrangeFirst = arrange; }

Picture Screen::PictureOf(Drawable& drawable, const Transform& worldToPixels, int width, int height) {
  if (!IsStarted()) return {};
  const Vec2 size{float(width), float(height)};
  Renderer& renderer = *state->renderer;
  state->occlusion.Begin(size);
  // Ends the covering at once without any covers, so nothing from the scenes can hide the
  // drawable.
  state->occlusion.EndCovering();
  renderer.Begin(size, false);
  renderer.Clear(Color::Clear());
  Painter painter(renderer, state->occlusion);
  painter.SetView(worldToPixels);
  painter.Begin(drawable, 1);
  painter.SetTask(Painter::Task::Draw, 1, {{}, size});
  drawable.Draw(painter);
  renderer.End();
  Picture picture = renderer.Read();
  for (Pixel& pixel : picture.Pixels()) pixel = WithoutPremultiplying(pixel);
  return picture;
}

Screen::Statistics Screen::LastStatistics() { return IsStarted() ? state->renderer->Counts() : Statistics(); }

std::string Screen::GraphicsName() {
  const GLubyte* const name = IsStarted() ? gl.GetString(GL_RENDERER) : nullptr;
  return name ? reinterpret_cast<const char*>(name) : "";
}

void Screen::FlushCommands() {
  if (IsStarted()) gl.Finish();
}

void Screen::DrawFrame() {
  // Comes before the checks in Redraw, so components also get their reports when nothing is drawn.
  Lifecycle::ReportSight(DrawOrder::IsSeen);
  Redraw();
}

void Screen::Redraw() {
  if (Mode() == Setup::Drawing::Off || !StartOrWarn()) return;
  if (Mode() == Setup::Drawing::Offscreen) return DrawInMemory();
  Surface& surface = *state->surface;
  Draw(surface.PixelSize(), surface.ScreenBox(), true);
  surface.Present();
}
