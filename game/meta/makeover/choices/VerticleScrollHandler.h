#pragma once

#include <optional>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Rect;
class Scroll;

// One column of the choice panel. Switched on, it waits at HidePosition, behind the others, until Show slides it in.
class VerticleScrollHandler final : public Component {
 public:
  static constexpr float ScrollSpeed = 0.2f;
  // After every Show (false) and Hide (true) of any column.
  static inline Event<bool> OnScrollViewUpdate;

  static void Describe(Description<VerticleScrollHandler>& type);
  static void RaiseOnScrollHideShow(bool IsScrollHidden) { OnScrollViewUpdate.Raise(IsScrollHidden); }

  void Initialize();
  void Show();
  void Hide();

  // 1 is the top of the list.
  Tween SetScrollValueByIndex(int choiceIndex, int maxChoiceCount);
  void SetScrollValue(float Value);
  Tween SetScrollValueTween(float Value, float Duration);
  GameObject* GetChoiceSkinParentTransform() const { return VerticleScrollViewParent; }

  void OnEnabled() override { Initialize(); }

 private:
  Scroll& ScrollView();

  Ref<GameObject> VerticleScrollViewParent;
  Ref<Scroll> VerticleScrollView;
  // The share of the list's length that lies between its first option and its end.
  float Offset = 1;
  std::optional<float> OriginalPosition;
  float HidePosition = 0;
  Ref<Rect> MyRect;
  Tween slide;
};
