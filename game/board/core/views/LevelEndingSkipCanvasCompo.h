#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Group;

// The overlay with the button that skips the ending of a won level.
class LevelEndingSkipCanvasCompo final : public Component {
 public:
  static void Describe(Description<LevelEndingSkipCanvasCompo>& type);

  void AnimateShow();
  void AnimateHide(Callback<> callback);
  // Does nothing until the overlay has faded in.
  void OnButtonClick();

  Ref<Group> canvasGroup;
  bool IsAllowedToSkipBySideButtons = false;
};
