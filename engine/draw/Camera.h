#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/math/Color.h"
#include "engine/math/Transform.h"
#include "engine/objects/Component.h"

// An orthographic view of the world from its object's place and angle; z and scale do not count. Screen points are
// the device's pixels from the lower left, view points run from 0 to 1 over the viewport.
// Fields: "size", "depth", "channels" (a list of numbers), "background", "viewport" ([left, bottom, right, top]).
class Camera final : public Component {
 public:
  static constexpr uint32_t kAllChannels = ~0u;

  static void Describe(Description<Camera>& type);
  // The running one with the tag "MainCamera"; none while scenes change.
  static Camera* Main();
  // The cameras that run, in the order of drawing. Good until one is switched or changes its depth.
  static std::span<Camera* const> All();

  ~Camera() override;

  // Half the height that it shows, in world units.
  float Size() const { return size; }
  void SetSize(float halfHeight) { size = halfHeight; }
  // A camera of greater depth draws later.
  float Depth() const { return depth; }
  void SetDepth(float value) { depth = value; }
  // One bit for each channel that it draws.
  void SetChannels(uint32_t bits) { channels.bits = bits; }
  bool HasChannel(int channel) const { return channels.bits >> channel & 1; }
  // Fills the viewport first. Without one, what earlier cameras drew shows through.
  const std::optional<Color>& Background() const { return background; }
  void SetBackground(std::optional<Color> color) { background = color; }
  // The camera's part of the screen, in shares from the lower left.
  Box Viewport() const { return {{viewport[0], viewport[1]}, {viewport[2], viewport[3]}}; }
  void SetViewport(const Box& shares) { viewport = {shares.min.x, shares.min.y, shares.max.x, shares.max.y}; }

  // The viewport in pixels, its width by its height, and the pixels in a world unit.
  Box ScreenBox() const;
  float Aspect() const;
  float PixelsPerUnit() const;
  // The upright box around what it sees.
  Box WorldBox() const;

  Vec2 WorldToScreen(Vec3 point) const;
  Vec2 ScreenToWorld(Vec2 point) const;
  Vec2 WorldToView(Vec3 point) const { return ScreenToView(WorldToScreen(point)); }
  Vec2 ViewToWorld(Vec2 point) const { return ScreenToWorld(ViewToScreen(point)); }
  Vec2 ScreenToView(Vec2 point) const;
  Vec2 ViewToScreen(Vec2 point) const;
  // WorldToScreen as a whole.
  Transform ToScreen() const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  struct ChannelSet {
    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const;

    uint32_t bits = kAllChannels;
  };

  float size = 5.4f;
  float depth = 0;
  ChannelSet channels;
  std::optional<Color> background;
  std::array<float, 4> viewport{0, 0, 1, 1};
};
