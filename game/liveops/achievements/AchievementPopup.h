#pragma once

#include <memory>
#include <vector>

#include "game/shell/popups/GamePopup.h"

class AchievementCell;
class Rect;
class Scroll;
class Template;
class ThemeChanger;

// The list of achievements, the claimable ones first, beside a cabinet with the best trophies.
class AchievementPopup final : public GamePopup {
 public:
  static void Describe(Description<AchievementPopup>& type);

  void SetDataInUI();
  void SetScroll();
  void FillCabinet();

  void OnEnabled() override;
  void OnPopupOpen() override;
  void OnClose() override;
  void OnCloseButtonClick() override;

  // Where the next row goes that leaves the claimable ones.
  int LastClaimBtnIndex = -1;

 private:
  void OnBannerAdShow(bool value);

  Ref<Scroll> scrollView;
  std::shared_ptr<const Template> cellTemplate;
  Ref<Rect> _mainObject;
  // The place of honour first.
  std::vector<Ref<ThemeChanger>> cabinet;
  std::vector<Ref<AchievementCell>> cellList;
  bool isSetOnce = false;
};
