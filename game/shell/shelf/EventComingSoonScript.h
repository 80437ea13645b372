#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Group;

// Flashes a "coming soon" panel for about a second. Without its panel or its group it does nothing.
class EventComingSoonScript final : public Component {
 public:
  static void Describe(Description<EventComingSoonScript>& type);

  void OpenComingSoonTextAnim() { On(); }
  // Begins anew when it is running.
  void On();
  void ClosePanel();
  // True when a part is missing.
  bool CheckAnimateObject() const { return !MyPanel || !MyCanvasGroup; }

  void OnStart() override;

  bool isAnimating = false;

 private:
  void Vanish();

  Ref<GameObject> MyPanel;
  Ref<Group> MyCanvasGroup;
  Ease CustomEase = Ease::Linear;
  Tween sequence;
};
