#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Calls StateEnter and StateExit when the Animator on the same object enters and leaves one state. Templates set that
// state's name as `state`.
class AnimatorStateHook : public Component {
 public:
  static void Describe(Description<AnimatorStateHook>& type);

  void OnCreated() override;

  Callback<> StateEnter;
  Callback<> StateExit;

 private:
  void OnState(const std::string& begun);

  std::string state;
  bool inside = false;
};

class PopupEnterState final : public AnimatorStateHook {};
class PopupExitState final : public AnimatorStateHook {};
