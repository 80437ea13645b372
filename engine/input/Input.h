#pragma once

#include <cstdint>
#include <limits>
#include <span>
#include <string>
#include <vector>

#include "engine/input/Touch.h"
#include "engine/objects/Lock.h"

class HitArea;

// Back and Home are buttons of the phone; on the desktop they are Escape and F1. LineStart and LineEnd are the keys
// "Home" and "End" of a keyboard.
enum class Key { Text, Back, Home, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, LineStart, LineEnd, Letter };

// For Key::Text, `text` is what was typed.
// For Key::Letter, it is the lower-case letter that was pressed together with Control, as in a shortcut.
struct KeyPress {
  Key key = Key::Text;
  std::string text;
  bool shift = false;
  bool control = false;
};

// What a finger touches at a certain point of the screen.
struct Hit {
  explicit operator bool() const { return object != nullptr; }

  // `object` is the front-most widget or hit area that takes touches. `target` is the first object from there upwards
  // that has PointerTargets, which hear the touch. Null if there is none.
  GameObject* object = nullptr;
  GameObject* target = nullptr;
  Camera* camera = nullptr;
  bool isWidget = false;
};

struct Ray {
  Vec3 origin;
  Vec3 direction{0, 0, 1};
};

// The fingers and keys in the present frame. They come from InputFeed.
class Input {
 public:
  static constexpr uint32_t kAllChannels = ~0u;

  // Returns all fingers, whatever they touch, even while widgets are blocked. The mouse is finger 0.
  static std::span<const Touch> Touches();
  static bool TouchBegan();
  static bool TouchEnded();
  static bool IsOverWidget(int finger = 0);
  // Lets several fingers play at once. This is off by default: only the first finger counts, and a second one is
  // ignored. But if the first lies still and presses nothing, a second one that presses something takes its place.
  static void SetMultiTouch(bool on);
  // How far the mouse wheel was turned in this frame. 0 if the mouse is over a widget, or if a PointerTarget has used
  // the wheel.
  static Vec2 Wheel();

  // The keys that were pressed and the texts that were typed in this frame, in order.
  static std::span<const KeyPress> Keys();
  static bool WasPressed(Key key);
  static bool BackPressed() { return WasPressed(Key::Back); }
  static bool HomePressed() { return WasPressed(Key::Home); }

  // The widget that was pressed last. Null if something else has been pressed since, or if the widget is inactive.
  static GameObject* Selected();
  static void Select(GameObject* widget);

  // Blocks all widgets until the returned lock is released, or until `seconds` have passed on the unscaled clock. The
  // back key and hit areas still work. Store the lock, or write `Input::Block(this, 0.5f).Keep()`.
  static Lock Block(Owner owner, float seconds = std::numeric_limits<float>::infinity());
  static bool IsBlocked();
  // For cards of the device, which cover the screen (DeviceCard). As long as the owner of `back` exists, the game gets
  // no touches and no keys, and Block has no effect. The back key calls `back`. If there are several cards, it calls
  // only the newest one's.
  static void CaptureInput(Callback<> back);
  // For things that are open over a window, such as a list of options. As long as the owner of `back` exists, the back
  // key calls `back` and does nothing else. If there are several, it calls only the newest.
  static void CaptureBackKey(Callback<> back);

  // Returns what a finger at this point of the screen would touch.
  static Hit HitAt(Vec2 screenPoint);
  // True if the object has PointerTargets, and neither they nor a Group above refuse to be pressed. Block makes no
  // difference.
  static bool IsInteractable(const GameObject& target);

  // Pick returns the nearest hit area on the ray, or null. PickAll returns all of them, the nearest first. Both look
  // only at objects in `channels`, which has one bit for each GameObject::Channel.
  static HitArea* Pick(const Ray& ray, uint32_t channels = kAllChannels);
  static std::vector<HitArea*> PickAll(const Ray& ray, uint32_t channels = kAllChannels);
  // Returns the ray that goes into the world at this point of the screen. Without a camera, uses the main camera.
  static Ray RayAt(Vec2 screenPoint, const Camera* camera = nullptr);

  // Handles all input that has arrived since the last frame. App calls this once a frame, before components update.
  static void Run();
};
