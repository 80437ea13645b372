#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class CutsceneManager;
class Rect;

// Keeps the OK button beside the last visible column of options, and hides the close button during cutscenes.
class OkClosePositionMaintain final : public Component {
 public:
  struct OkayButtonPosition {
    static void Describe(Description<OkayButtonPosition>& type);
    bool operator==(const OkayButtonPosition&) const = default;

    // For how many visible columns this position is meant.
    int ScrollID = 0;
    float OkayButtonXPos = 0;
  };

  static void Describe(Description<OkClosePositionMaintain>& type);

  void SetOkayButton(bool IsScrollHidden);
  void SlideToScroll(int ScrollID);
  void ResetOkButtonPos();

  void OnEnabled() override;

 private:
  static constexpr float kSlideSeconds = 0.4f;

  Ref<CutsceneManager> _cutsceneManager;
  Ref<GameObject> CloseButton;
  Ref<Rect> OkayButton;
  std::vector<Ref<GameObject>> ScrollsObject;
  Vec2 OriginalPos;
  std::vector<OkayButtonPosition> AllPositions;
  Tween slide;
};
