#pragma once

#include "engine/motion/Clip.h"
#include "engine/objects/Ref.h"

class Component;
class GameObject;

// A ClipTarget, found on one object, with what stood there before a clip drove it.
class ClipChannel {
 public:
  // The target must outlive it.
  explicit ClipChannel(const ClipTarget& target) : property(target.property), target(&target) {}

  // Looks for the object and the component below `root`; false when one of them is missing.
  bool Bind(GameObject& root);
  bool IsBound() const { return bool(life); }
  const ClipTarget& Target() const { return *target; }

  // Switching an object runs game code, so these may come back to the animator.
  void Show(const ClipTrack& track, float time);
  void Release();

 private:
  // Which class `holder` is, where a property has more than one home.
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
  // As the class of `holder` has it, which may be derived from the target's.
  const FieldInfo* field = nullptr;
  const JumpValue* shownJump = nullptr;
  std::unique_ptr<JumpValue> restJump;
};
