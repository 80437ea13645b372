#pragma once

#include "engine/objects/Component.h"

class Scroll;

class IScrollPositionMessagesReceiver {
 public:
  virtual ~IScrollPositionMessagesReceiver() = default;

  virtual void OnScrollStartPassed() {}
  virtual void OnScrollEndPassed() {}
  virtual void OnScrollNormalPositionAchieved() {}
};

// Watches a list. Calls the IScrollPositionMessagesReceiver on the same object when the player pulls the list down past
// its top, and when the list is back.
class ScrollPositionDetector final : public Component {
 public:
  static void Describe(Description<ScrollPositionDetector>& type);

  void OnUpdate() override;

 private:
  enum class Position { Unknown = -2, BeyondTop = -1, Normal = 0 };

  Ref<Scroll> targetScrollRect;
  float allowedHeightOffset = 100;
  Position positionFloat = Position::Unknown;
};
