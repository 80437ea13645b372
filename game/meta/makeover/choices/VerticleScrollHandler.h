#pragma once

#include <optional>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Rect;
class Scroll;

// One column of the choice panel. When it is enabled, it is behind the other columns at `HidePosition`. Show lets it
// slide into view.
class VerticleScrollHandler final : public Component {
 public:
  static constexpr float ScrollSpeed = 0.2f;
  // Raised whenever a column has been shown (false) or hidden (true).
  static inline Event<bool> OnScrollViewUpdate;

  static void Describe(Description<VerticleScrollHandler>& type);
  static void RaiseOnScrollHideShow(bool IsScrollHidden) { OnScrollViewUpdate.Raise(IsScrollHidden); }

  void Initialize();
  void Show();
  void Hide();

  // These three scroll the column. The value 1 is the top of the list, 0 its end.
  Tween SetScrollValueByIndex(int choiceIndex, int maxChoiceCount);
  void SetScrollValue(float Value);
  Tween SetScrollValueTween(float Value, float Duration);
  GameObject* GetChoiceSkinParentTransform() const { return VerticleScrollViewParent; }

  void OnEnabled() override { Initialize(); }

 private:
  Scroll& ScrollView();

  Ref<GameObject> VerticleScrollViewParent;
  Ref<Scroll> VerticleScrollView;
  // Corrects how far SetScrollValueByIndex scrolls. Option number i of n is at 1 - `Offset` * i / n.
  float Offset = 1;
  std::optional<float> OriginalPosition;
  float HidePosition = 0;
  Ref<Rect> MyRect;
  Tween slide;
};
