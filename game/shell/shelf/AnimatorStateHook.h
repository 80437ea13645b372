#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Hears when the Animator of its object enters and leaves one state. Field: state.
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
