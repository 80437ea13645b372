#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Group;

// Shows a "coming soon" panel for about a second. Does nothing if `MyPanel` or `MyCanvasGroup` is missing.
class EventComingSoonScript final : public Component {
 public:
  static void Describe(Description<EventComingSoonScript>& type);

  void OpenComingSoonTextAnim() { On(); }
  // Shows the panel. If it is already showing, starts again.
  void On();
  void ClosePanel();
  // Returns true if `MyPanel` or `MyCanvasGroup` is missing.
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
