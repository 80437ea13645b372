#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Rect;

// On request sizes its widget after another: the target's length plus an extra, between a least and a most.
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
