#pragma once

#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/time/Keyframes.h"

// One value of an object that clips can drive.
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
    // From here on values jump.
    Sprite,
    Active,
    Order,
    OtherField
  };

  bool Jumps() const { return property >= Property::Sprite; }
  bool operator==(const ClipTarget&) const = default;

  // For GameObject::Find; empty is the animator's own object.
  std::string object;
  Property property = Property::X;
  // Of a field. `part` counts the floats of a vector or a colour.
  const TypeInfo* component = nullptr;
  const FieldInfo* field = nullptr;
  int part = 0;
};

using JumpValue = std::variant<bool, std::optional<int>, SpritePtr, Json::Node>;

struct ClipTrack {
  // How a value meets the rest pose.
  enum class Mode : uint8_t { Add, Multiply, Replace };

  Keyframes<float> numbers;
  Mode mode = Mode::Replace;
  // An object that lacks the target is no fault.
  bool optional = false;
  Keyframes<JumpValue> jumps;
  ClipTarget target;
  // "file:line: name", for faults.
  std::string origin;
};

struct ClipEvent {
  // [name] or [name, argument], from item `first` of the list on.
  static std::optional<ClipEvent> Read(const Json::Node& list, size_t first, Reading& reading);

  // Of "sound:board/pop"; empty for any other event.
  std::string_view SoundName() const;

  float time = 0;
  std::string name;
  Argument argument;
};

// What one state plays.
struct Clip {
  // The clip's own members; the caller sees to any others.
  static Clip Read(const Json::Node& node, Reading& reading);
  // { "#badge.active": true }: values that are set as they stand.
  static Clip ReadValues(const Json::Node& node, Reading& reading);

  float length = 0;
  bool loop = false;
  // The clip changes nothing and has ended at once.
  bool holdsPose = false;
  // The state that follows its end.
  std::string next;
  std::vector<ClipTrack> tracks;
  // By time.
  std::vector<ClipEvent> events;
};

using ClipPtr = std::shared_ptr<const Clip>;
