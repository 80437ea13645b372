#pragma once

#include <cstdint>
#include <limits>
#include <span>
#include <string>
#include <vector>

#include "engine/input/Touch.h"
#include "engine/objects/Lock.h"

class HitArea;

// Back is Escape on the desktop. Home is the device's button, there F1; LineStart is the keyboard's key of that name.
enum class Key { Text, Back, Home, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, LineStart, LineEnd, Letter };

// Key::Text: `text` was typed. Key::Letter: a shortcut, with `text` the small letter that was pressed with control.
struct KeyPress {
  Key key = Key::Text;
  std::string text;
  bool shift = false;
  bool control = false;
};

// What a finger at some point meets.
struct Hit {
  explicit operator bool() const { return object != nullptr; }

  // The front-most thing that takes touches, and the object at or above it whose PointerTargets hear them, if any.
  GameObject* object = nullptr;
  GameObject* target = nullptr;
  Camera* camera = nullptr;
  bool isWidget = false;
};

struct Ray {
  Vec3 origin;
  Vec3 direction{0, 0, 1};
};

// Fingers and keys as they stand in this frame. They come in through InputFeed.
class Input {
 public:
  static constexpr uint32_t kAllChannels = ~0u;

  // All fingers, whatever they are on, also while widgets are blocked. The mouse is finger 0.
  static std::span<const Touch> Touches();
  static bool TouchBegan();
  static bool TouchEnded();
  static bool IsOverWidget(int finger = 0);
  // While it is off, a finger that comes down beside another one is ignored, unless that one rests where nothing hears
  // it: then the new one takes its place.
  static void SetMultiTouch(bool on);
  // The notches of this frame that no widget has used.
  static Vec2 Wheel();

  // Keys and typed text of this frame, in order.
  static std::span<const KeyPress> Keys();
  static bool WasPressed(Key key);
  static bool BackPressed() { return WasPressed(Key::Back); }
  static bool HomePressed() { return WasPressed(Key::Home); }

  // The widget that was pressed last, while it is active; none after a press on anything else.
  static GameObject* Selected();
  static void Select(GameObject* widget);

  // Stops all widgets, not the back key or hit areas, for at most that many unscaled seconds. Hold the lock, or
  // write `Input::Block(this, 0.5f).Keep()`.
  static Lock Block(Owner owner, float seconds = std::numeric_limits<float>::infinity());
  static bool IsBlocked();
  // For the device's own cards, which cover the screen: while the callback's owner lives, no block holds and the game
  // sees no touches and no keys. The back key goes to the newest of these callbacks.
  static void CaptureInput(Callback<> back);
  // For what lies open over a window, such as a list of options: while the callback's owner lives, the back key goes to
  // the newest of these callbacks alone.
  static void CaptureBackKey(Callback<> back);

  // What a finger at this point of the screen would meet.
  static Hit HitAt(Vec2 screenPoint);
  // Whether the object has PointerTargets and neither they nor a Group above refuse a press. Blocks do not count.
  static bool IsInteractable(const GameObject& target);

  // The nearest hit area on the ray, or all of them from near to far; `channels` has one bit for each channel.
  static HitArea* Pick(const Ray& ray, uint32_t channels = kAllChannels);
  static std::vector<HitArea*> PickAll(const Ray& ray, uint32_t channels = kAllChannels);
  // The ray into the world behind a point of the screen; without a camera, through the main one.
  static Ray RayAt(Vec2 screenPoint, const Camera* camera = nullptr);

  // Pass 2 of a frame.
  static void Run();
};
