#pragma once

#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/time/Keyframes.h"

// A value that a clip can change, such as an object's x or a field of a component.
struct ClipTarget {
  enum class Property : uint8_t {
    X,
    Y,
    Angle,
    ScaleX,
    ScaleY,
    Alpha,
    Red,
    Green,
    Blue,
    Width,
    Height,
    Fill,
    Flash,
    Grey,
    FloatField,
    IntField,
    // The values from here on change at once, with nothing in between.
    Sprite,
    Active,
    Order,
    OtherField
  };

  bool Jumps() const { return property >= Property::Sprite; }
  bool operator==(const ClipTarget&) const = default;

  // The object's name or path for GameObject::Find. Empty for the animator's own object.
  std::string object;
  Property property = Property::X;
  // These three are only used for a component's field. `part` is the index of a number in a vector or colour: 1 is a
  // vector's y.
  const TypeInfo* component = nullptr;
  const FieldInfo* field = nullptr;
  int part = 0;
};

using JumpValue = std::variant<bool, std::optional<int>, SpritePtr, Json::Node>;

struct ClipTrack {
  // Whether the track's value is added to the rest pose, multiplied with it, or replaces it. The rest pose is what the
  // object looks like without clips.
  enum class Mode : uint8_t { Add, Multiply, Replace };

  Keyframes<float> numbers;
  Mode mode = Mode::Replace;
  // If true, it is no fault that the object or component to change is missing. Written as "#glow?.x".
  bool optional = false;
  Keyframes<JumpValue> jumps;
  ClipTarget target;
  // Where the track is written, as "file:line: name". For fault messages.
  std::string origin;
};

struct ClipEvent {
  // Reads [name] or [name, argument], which begins at item `first` of the list. Returns nothing if it is faulty.
  static std::optional<ClipEvent> Read(const Json::Node& list, size_t first, Reading& reading);

  // Returns "board/pop" for the event "sound:board/pop", and an empty text for events that aren't sounds.
  std::string_view SoundName() const;

  float time = 0;
  std::string name;
  Argument argument;
};

// What an Animator plays in one state: tracks that change values over time, and events.
struct Clip {
  // Reads a clip. Callers must check for unknown members themselves.
  static Clip Read(const Json::Node& node, Reading& reading);
  // Reads values that a parameter sets directly, such as { "#badge.active": true }.
  static Clip ReadValues(const Json::Node& node, Reading& reading);

  float length = 0;
  bool loop = false;
  // True for a state that is written as `null`. It leaves everything as it is, and ends at once.
  bool holdsPose = false;
  // The state that is played after this clip. Empty if no state follows.
  std::string next;
  std::vector<ClipTrack> tracks;
  // Sorted by time.
  std::vector<ClipEvent> events;
};

using ClipPtr = std::shared_ptr<const Clip>;
