/*
 * Keeps the outermost canvas placed, turned and scaled so that its Rect covers what its camera
 * shows. Enabled canvases are listed in a state held per app, and FollowAll walks this list. The
 * setters, creation and enabling call Follow directly. Follow takes the camera from GetCamera and
 * the scale from PixelsPerUnit. A nested canvas skips this step, because Of returns the outermost
 * one.
 */
#include "engine/ui/Canvas.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Units.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Device.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"

REGISTER(Canvas);

namespace {

// Larger than the depth of every camera of the game, so that the spare camera draws last.
constexpr float kSpareDepth = 1000;

struct State {
  std::vector<Ref<Canvas>> running;
  Ref<Camera> spare;
};

PerApp<State> state;

void MakeSpareCamera() {
  GameObject& object = GameObject::Create("CanvasCamera");
  object.KeepAcrossScenes();
  state->spare = &object.Add<Camera>();
  state->spare->SetChannels(0);
  state->spare->SetDepth(kSpareDepth);
}

}  // namespace

void Canvas::Describe(Description<Canvas>& type) {
  type.Field("camera", &Canvas::camera).Field("match", &Canvas::match).Field("reference", &Canvas::reference);
}

Canvas* Canvas::Of(const GameObject& object) {
  if (!object.IsAlive()) return nullptr;
  Canvas* outermost = nullptr;
  for (const GameObject* above = &object; above; above = above->Parent()) {
    // The walk goes on after a hit, so a canvas higher up replaces one found further down.
    if (Canvas* const canvas = above->Get<Canvas>()) outermost = canvas;
  }
  return outermost;
}

Camera* Canvas::CameraOf(const GameObject& object) {
  if (const Canvas* const canvas = Of(object)) return canvas->GetCamera();
  Camera* last = nullptr;
  for (Camera* const camera : Camera::All()) {
    // If several cameras have the channel, the last one in the list wins.
    if (camera->HasChannel(object.Channel())) last = camera;
  }
  return last;
}

Camera* Canvas::GetCamera() const {
  if (camera && camera->IsRunning()) return camera;
  Camera* const main = Camera::Main();
  // The spare is null until Follow has made it, so this can return null. ScreenSize then uses the
  // size of the device.
  return main ? main : state->spare.Get();
}

void Canvas::SetCamera(Camera* value) {
  camera = value;
  Follow();
}

void Canvas::SetMatch(Match value) {
  match = value;
  Follow();
}

void Canvas::SetReference(Vec2 size) {
  reference = size;
  Follow();
}

Vec2 Canvas::Size() const { return ScreenSize() / PixelsPerUnit(); }

// On a screen of 2400 x 1080 pixels with the default reference, byWidth is 1.25 and byHeight is 1.
// Both takes 1, so Size() is 2400 x 1080 units. Width takes 1.25, which gives 1920 x 864.
float Canvas::PixelsPerUnit() const {
  const Vec2 screen = ScreenSize();
  const float byWidth = screen.x / reference.x;
  const float byHeight = screen.y / reference.y;
  return match == Match::Width ? byWidth : match == Match::Height ? byHeight : std::min(byWidth, byHeight);
}

Vec2 Canvas::ScreenSize() const {
  const Camera* const view = GetCamera();
  const Vec2 size = view ? view->ScreenBox().Size() : Vec2(Device::Current().width, Device::Current().height);
  // At least one pixel per axis, so that an empty view doesn't make the scale 0, by which Size()
  // divides.
  return {std::max(size.x, 1.0f), std::max(size.y, 1.0f)};
}

Rect& Canvas::GetRect() const { return Object().GetOrAdd<Rect>(); }

GameObject& Canvas::WorldRoot() {
  if (!worldRoot) worldRoot = &GameObject::Create(kWorldRootName, &Object());
  Follow();
  return *worldRoot;
}

void Canvas::Follow() {
  GameObject& object = Object();
  if (Of(object) == this) {
    if (!GetCamera()) MakeSpareCamera();
    const Camera& view = *GetCamera();
    // If a canvas unit covers 1 pixel and a world unit 100, the scale is 0.01.
    const Vec3 scale = Vec3::All(PixelsPerUnit() / view.PixelsPerUnit());
    const Vec3 position(view.Object().Position().XY(), object.Position().z);
    if (object.Scale() != scale) object.SetScale(scale);
    if (object.Angle() != view.Object().Angle()) object.SetAngle(view.Object().Angle());
    if (object.Position() != position) object.SetPosition(position);
    GetRect().SetSize(Size());
  }
  if (worldRoot && worldRoot->Scale() != Vec3::All(1)) worldRoot->SetScale(Vec3::All(1));
}

void Canvas::FollowAll() {
  // An index stays valid if the list grows during the loop, which an iterator would not.
  for (size_t i = 0; i < state->running.size(); ++i) {
    if (Canvas* const canvas = state->running[i]) canvas->Follow();
  }
}

void Canvas::Affect(Inherited& inherited) const {
  if (Of(Object()) == this) inherited.camera = GetCamera();
}

void Canvas::OnCreated() {
  Rect& rect = GetRect();
  // This must be worked out before the anchors are changed below, because it depends on them.
  const bool hasOwnSize = rect.GetAnchors().Stretches(0) || !Layout::FollowsContent(rect, 0);
  if (Of(Object()) == this) {
    rect.SetAnchors({});
  } else if (!hasOwnSize) {
    rect.FillParent();
  }
  Follow();
}

void Canvas::OnEnabled() {
  state->running.emplace_back(this);
  Follow();
}

void Canvas::OnDisabled() {
  // Also drops entries whose canvas no longer exists.
  std::erase_if(state->running, [this](const Canvas* canvas) { return !canvas || canvas == this; });
}
