#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class AchievementPopAnimation;
class PopupManager;

// Opens and closes the achievements' popups for buttons and rows.
class AchievementSystemHandler final : public Component {
 public:
  static inline Ref<AchievementSystemHandler> Instance;

  static void Describe(Description<AchievementSystemHandler>& type);

  void OpenAchievementPopup();
  void CloseAchievementPopup();
  // Nothing while a popup is queued or open.
  void OpenLevelPanel();
  // Shown, but its entrance not begun.
  AchievementPopAnimation* ShowAnnouncement(Callback<> Endcallback);
  void OpenAchievementAnimationPopup(Callback<> Endcallback = {});
  void OpenAchievementAnimationPopup2() {}
  void CloseAchievementAnimationPopup();

  void OnCreated() override { Instance = this; }

 private:
  Ref<PopupManager> _popupManager;
};
