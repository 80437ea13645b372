#pragma once

#include <vector>

#include "game/shell/popups/GamePopup.h"

class Text;
struct JackpotSpinerRewardsSO;

// The window of the wheels. The player can't close it while a wheel turns.
class JackpotSpinerPopUp final : public GamePopup {
 public:
  static void Describe(Description<JackpotSpinerPopUp>& type) { type.Base<GamePopup>(); }

  void OnCloseButtonClick() override;
};

// Lists a wheel's prizes and how likely each of them really is.
class HintJackpotRewardOds final : public GamePopup {
 public:
  static void Describe(Description<HintJackpotRewardOds>& type);

  void SetRewardOdsPanel(const JackpotSpinerRewardsSO& wheel);
  void CloseButtonClicked() { Close(); }

 private:
  Ref<Text> infoPanelHeader;
  std::vector<Ref<Text>> infoPanelNameTxt;
  std::vector<Ref<Text>> infoPanelAmtTxt;
  std::vector<Ref<Text>> infoPanelProbTxt;
  std::vector<Ref<Image>> infoPanelImages;
};
