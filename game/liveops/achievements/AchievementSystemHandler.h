#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class AchievementPopAnimation;
class PopupManager;

// Opens and closes the popups of the achievements for the rest of the game.
class AchievementSystemHandler final : public Component {
 public:
  static inline Ref<AchievementSystemHandler> Instance;

  static void Describe(Description<AchievementSystemHandler>& type);

  void OpenAchievementPopup();
  void CloseAchievementPopup();
  // Opens the window of the next level. Does nothing if another popup is open or waiting.
  void OpenLevelPanel();
  // Shows the announcement without its animation. Call Open or Test on it next.
  AchievementPopAnimation* ShowAnnouncement(Callback<> Endcallback);
  void OpenAchievementAnimationPopup(Callback<> Endcallback = {});
  void OpenAchievementAnimationPopup2() {}
  void CloseAchievementAnimationPopup();

  void OnCreated() override { Instance = this; }

 private:
  Ref<PopupManager> _popupManager;
};
