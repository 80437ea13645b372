#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Rect;

// Makes its widget as high or as wide as another one, plus an extra length, within a minimum and a maximum. Does so
// when RaiseOnSizeChange is called.
class ContentSizeFollower final : public Component {
 public:
  static void Describe(Description<ContentSizeFollower>& type);
  static void RaiseOnSizeChange() { onSizeChange.Raise(); }

  void ContentSizeFollower_onSizeChange();

  void OnEnabled() override {
    onSizeChange.AddWhileEnabled(this, &ContentSizeFollower::ContentSizeFollower_onSizeChange);
  }

 private:
  static inline Event<> onSizeChange;

  Ref<Rect> targetRectTransform;
  bool isChangeHeight = false;
  float extraHeightToAdd = 0;
  Vec2 minMaxHeightClamp;
  bool isChangeWidth = false;
  float extraWidthToAdd = 0;
  Vec2 minMaxWidthClamp;
};
