#pragma once

#include <memory>
#include <vector>

#include "game/shell/popups/GamePopup.h"

class BoosterBox;
class Rect;
class Text;
enum class Match3BoosterType;

struct BoxBoosterPair {
  static void Describe(Description<BoxBoosterPair>& type);

  Match3BoosterType boosterType{};
  Ref<BoosterBox> boosterBox;
};

// The backpack: shows how many of each booster the player owns, and explains what each one does.
class BoosterBagpackPopUp final : public GamePopup {
 public:
  static void Describe(Description<BoosterBagpackPopUp>& type);

  void OpenInfoPanel(Match3BoosterType boosterType);
  void OnBannerAdShow(bool value);
  void CloseButtonClicked();

  void OnPopupOpen() override;

 private:
  std::vector<BoxBoosterPair> m_boxBoosterPair;
  Ref<GameObject> m_infoPanel;
  Ref<Image> m_boosterImage;
  Ref<Text> m_infoBoosterTitle;
  Ref<Text> m_infoBoosterDesc;
  Ref<Rect> _mainObject;
  Ref<Rect> _infoObject;
};
