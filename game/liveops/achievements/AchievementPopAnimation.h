#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/shell/popups/GamePopup.h"

class Particles;
class Rect;
class Text;
class ThemeChanger;

// The announcement that the player has reached a tier. Closes by itself after about two seconds, or at a tap.
class AchievementPopAnimation final : public GamePopup {
 public:
  static void Describe(Description<AchievementPopAnimation>& type);
  static void SetTextStatic(std::string header, int claimNo);

  void Open();
  // Shows the announcement to developers. Unlike Open, it doesn't mark the tier as announced.
  void Test();

  void OnEnabled() override { SetText(); }
  // These two switch off the usual motion of popups, because Open has its own.
  void PlayShowAnimation(Callback<> callback) override { callback(); }
  void PlayHideAnimation(Callback<> callback) override { callback(); }
  void OnCloseButtonClick() override { Click(); }

 private:
  void SetText();
  void PopDecorations();
  void Click();
  void OpenAchicvementPopup();

  static inline std::string headerstring;
  static inline int ClaimNo = 0;

  Ref<Rect> pop;
  Ref<Image> BlackBG;
  Ref<Text> Header;
  Ref<ThemeChanger> trophy;
  std::vector<Ref<GameObject>> PanelObjectsForAnimation;
  Ref<Particles> particle;
  float offsetTest = 0.9f;
  float offsetForHornTest = 0.3f;
  Ease CustomEase = Ease::Linear;

  Tween entrance;
  bool hasAvailable = false;
  bool hasClicked = false;
  bool isTesting = false;
};
