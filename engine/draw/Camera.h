#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/math/Color.h"
#include "engine/math/Transform.h"
#include "engine/objects/Component.h"

// An orthographic view of the world. The object's position and angle decide what it shows; z and scale don't matter.
// Screen points are the device's pixels from the lower left. View points run from (0, 0) at the lower left of the
// viewport to (1, 1).
// Fields: "size", "depth", "channels" (a list of numbers), "background", "viewport" ([left, bottom, right, top]).
class Camera final : public Component {
 public:
  static constexpr uint32_t kAllChannels = ~0u;

  static void Describe(Description<Camera>& type);
  // Returns the running camera with the tag "MainCamera". Null if there is none, for example while scenes change.
  static Camera* Main();
  // Returns the running cameras in the order in which they draw. The list is valid until a camera is switched on or off
  // or changes its depth.
  static std::span<Camera* const> All();

  ~Camera() override;

  // Half the height of the view, in world units.
  float Size() const { return size; }
  void SetSize(float halfHeight) { size = halfHeight; }
  // Cameras with a greater depth draw later, over the others.
  float Depth() const { return depth; }
  void SetDepth(float value) { depth = value; }
  // Sets which channels the camera draws, with one bit for each. Every object belongs to a channel.
  void SetChannels(uint32_t bits) { channels.bits = bits; }
  bool HasChannel(int channel) const { return channels.bits >> channel & 1; }
  // The colour that fills the viewport before the camera draws. Without one, the pictures of earlier cameras stay
  // visible.
  const std::optional<Color>& Background() const { return background; }
  void SetBackground(std::optional<Color> color) { background = color; }
  // The part of the screen that the camera uses, from (0, 0) at the lower left to (1, 1).
  Box Viewport() const { return {{viewport[0], viewport[1]}, {viewport[2], viewport[3]}}; }
  void SetViewport(const Box& shares) { viewport = {shares.min.x, shares.min.y, shares.max.x, shares.max.y}; }

  // These three return the viewport in pixels, its width divided by its height, and the number of pixels in a world
  // unit.
  Box ScreenBox() const;
  float Aspect() const;
  float PixelsPerUnit() const;
  // Returns the part of the world that the camera sees. If the camera is rotated, this is the unrotated box around that
  // part.
  Box WorldBox() const;

  Vec2 WorldToScreen(Vec3 point) const;
  Vec2 ScreenToWorld(Vec2 point) const;
  Vec2 WorldToView(Vec3 point) const { return ScreenToView(WorldToScreen(point)); }
  Vec2 ViewToWorld(Vec2 point) const { return ScreenToWorld(ViewToScreen(point)); }
  Vec2 ScreenToView(Vec2 point) const;
  Vec2 ViewToScreen(Vec2 point) const;
  // Returns the conversion that WorldToScreen does, as a Transform.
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
