/*
 * Keeps the list of enabled cameras and converts points between the world, the screen's pixels and
 * shares of the viewport. OnEnabled and OnDisabled maintain the list, from which Main picks by tag
 * and All by depth. The conversions build on ScreenBox, and where the world is involved also on
 * ToScreen, so all directions agree with each other.
 */
#include "engine/draw/Camera.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Device.h"

REGISTER(Camera);

namespace {

constexpr std::string_view kMainTag = "MainCamera";
constexpr int kChannelCount = 32;
constexpr float kMinSize = 1e-4f;

// `enabled` has the cameras in the order in which they were enabled. Cameras with the same depth draw in that order.
struct State {
  std::vector<Camera*> enabled;
  std::vector<Camera*> sorted;
};

PerApp<State> state;

}  // namespace

void Camera::Describe(Description<Camera>& type) {
  type.Field("size", &Camera::size)
      .Field("depth", &Camera::depth)
      .Field("channels", &Camera::channels)
      .Field("background", &Camera::background)
      .Field("viewport", &Camera::viewport);
}

Camera* Camera::Main() {
  for (Camera* const camera : state->enabled) {
    if (camera->IsRunning() && camera->Object().Tag() == kMainTag) return camera;
  }
  return nullptr;
}

std::span<Camera* const> Camera::All() {
  std::vector<Camera*>& sorted = state->sorted;
  sorted.clear();
  for (Camera* const camera : state->enabled) {
    // The upper bound puts a camera behind those of equal depth, so ties keep the order of
    // enabling.
    if (camera->IsRunning()) sorted.insert(std::ranges::upper_bound(sorted, camera->depth, {}, &Camera::depth), camera);
  }
  return sorted;
}

Camera::~Camera() {
  if (State* const made = state.IfMade()) std::erase(made->enabled, this);
}

Box Camera::ScreenBox() const {
  const Vec2 screen(float(Device::Current().width), float(Device::Current().height));
  return {Viewport().min * screen, Viewport().max * screen};
}

float Camera::Aspect() const {
  const Box box = ScreenBox();
  return box.IsEmpty() ? 1 : box.Width() / box.Height();
}

// The minimum size prevents a division by zero. With size 5.4, a viewport 1080 pixels high gives
// 1080 / 10.8 = 100 pixels per unit.
float Camera::PixelsPerUnit() const { return ScreenBox().Height() / (2 * std::max(size, kMinSize)); }

Box Camera::WorldBox() const { return ToScreen().Inverse().Bounds(ScreenBox()); }

Vec2 Camera::WorldToScreen(Vec3 point) const { return ToScreen().Flat(point.XY()); }

Vec2 Camera::ScreenToWorld(Vec2 point) const { return ToScreen().Inverse().Flat(point); }

Vec2 Camera::ScreenToView(Vec2 point) const {
  const Box box = ScreenBox();
  return box.IsEmpty() ? Vec2() : (point - box.min) * Vec2(1 / box.Width(), 1 / box.Height());
}

Vec2 Camera::ViewToScreen(Vec2 point) const { return ScreenBox().min + point * ScreenBox().Size(); }

Transform Camera::ToScreen() const {
  const float scale = PixelsPerUnit();
  Transform result = Transform::Of({}, {0, 0, -Object().Angle()}, {scale, scale, 1});
  // The origin is still zero here, so Flat only turns and scales. The difference then moves the
  // camera's position to the viewport's centre.
  result.origin = ScreenBox().Center() - result.Flat(Object().Position().XY());
  return result;
}

void Camera::OnEnabled() { state->enabled.push_back(this); }

void Camera::OnDisabled() { std::erase(state->enabled, this); }

void Camera::ChannelSet::Read(const Json::Node& node, Reading& reading) {
  if (!reading.Expect(node.IsList(), node, "a list of channels")) return;
  // An empty list therefore means no channels, while a node that isn't a list leaves the old bits.
  bits = 0;
  for (const Json::Node& item : node) {
    // The range 0 to 31 keeps the shift within the 32 bits.
    if (const auto channel = detail::ReadInteger(item, reading, 0, kChannelCount - 1)) bits |= 1u << *channel;
  }
}

Json::Node Camera::ChannelSet::Write() const {
  Json::Node list = Json::Node::List();
  for (int channel = 0; channel < kChannelCount; ++channel) {
    if (bits >> channel & 1) list.Add(channel);
  }
  return list;
}
