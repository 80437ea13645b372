#pragma once

#include <memory>
#include <vector>

#include "game/shell/popups/GamePopup.h"

class AchievementCell;
class Rect;
class Scroll;
class Template;
class ThemeChanger;

// The list of achievements. Those that can be claimed come first. A cabinet beside the list shows the best trophies.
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

  // The index of the last row that can be claimed, or -1. After a claim, the claimed row moves to this place.
  int LastClaimBtnIndex = -1;

 private:
  void OnBannerAdShow(bool value);

  Ref<Scroll> scrollView;
  std::shared_ptr<const Template> cellTemplate;
  Ref<Rect> _mainObject;
  // The places for trophies. The first one is for the best trophy.
  std::vector<Ref<ThemeChanger>> cabinet;
  std::vector<Ref<AchievementCell>> cellList;
  bool isSetOnce = false;
};
