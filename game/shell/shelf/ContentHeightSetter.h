#pragma once

#include "engine/objects/Component.h"

class Rect;

// Makes its widget as high as another one, plus an offset, when OnSetObjectHeight is called.
class ContentHeightSetter final : public Component {
 public:
  static void Describe(Description<ContentHeightSetter>& type);

  void OnSetObjectHeight();

  void OnEnabled() override;

 private:
  Ref<Rect> targetRectTransform;
  int heightOffset = 0;
  Ref<Rect> myRectTranform;
};
