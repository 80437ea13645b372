#pragma once

#include "engine/motion/Clip.h"
#include "engine/objects/Ref.h"

class Component;
class GameObject;

// Changes one value of one object for clips. Remembers what the value was before, and restores it in Release.
class ClipChannel {
 public:
  // `target` must live longer than the channel.
  explicit ClipChannel(const ClipTarget& target) : property(target.property), target(&target) {}

  // Looks for the object and the component, from `root` downwards. Returns false if one of them is missing.
  bool Bind(GameObject& root);
  bool IsBound() const { return bool(life); }
  const ClipTarget& Target() const { return *target; }

  // Show sets the value that the track has at `time`. Release restores the value of the rest pose. Both may run code of
  // the game, for example when they activate an object, and that code may play another state.
  void Show(const ClipTrack& track, float time);
  void Release();

 private:
  // What holds the value. For example, the x of a widget belongs to its Rect, and that of any other object to the
  // object itself.
  enum class Home : uint8_t { Object, Widget, Group, Drawable };

  Component* FindHolder();
  void ShowJump(const ClipTrack& track, float time);
  bool WasMovedByCode(float present) const;

  float Number() const;
  void SetNumber(float value);
  JumpValue Jump() const;
  void SetJump(const JumpValue& value);
  void* Field() const;
  void TellChanged();

  Handle life;
  GameObject* object = nullptr;
  Component* holder = nullptr;
  float rest = 0;
  float written = 0;
  ClipTarget::Property property;
  Home home = Home::Object;
  bool driven = false;
  bool relative = false;
  const ClipTarget* target;
  // The field as the class of `holder` describes it. That can be a class derived from the one that the clip names.
  const FieldInfo* field = nullptr;
  const JumpValue* shownJump = nullptr;
  std::unique_ptr<JumpValue> restJump;
};
