#include "game/liveops/boosterevents/BoosterBagpackPopUp.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/boosterevents/BoosterBox.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"

REGISTER(BoosterBagpackPopUp);

namespace {

constexpr int kBannerShows = 1;
constexpr float kShiftForBanner = 50;
constexpr float kBackpackY = -22;

}  // namespace

void BoxBoosterPair::Describe(Description<BoxBoosterPair>& type) {
  type.Field("boosterType", &BoxBoosterPair::boosterType).Field("boosterBox", &BoxBoosterPair::boosterBox);
}

void BoosterBagpackPopUp::Describe(Description<BoosterBagpackPopUp>& type) {
  using Self = BoosterBagpackPopUp;
  type.Base<GamePopup>()
      .Field("m_boxBoosterPair", &Self::m_boxBoosterPair)
      .Field("m_infoPanel", &Self::m_infoPanel)
      .Field("m_boosterImage", &Self::m_boosterImage)
      .Field("m_infoBoosterTitle", &Self::m_infoBoosterTitle)
      .Field("m_infoBoosterDesc", &Self::m_infoBoosterDesc)
      .Field("_mainObject", &Self::_mainObject)
      .Field("_infoObject", &Self::_infoObject)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked);
}

void BoosterBagpackPopUp::OnPopupOpen() {
  for (const BoxBoosterPair& pair : m_boxBoosterPair) {
    const Match3BoosterType booster = pair.boosterType;
    pair.boosterBox->Initialize(booster, {this, [this, booster] { OpenInfoPanel(booster); }});
  }
  m_infoPanel->SetActive(false);
  GameDelegates::onBannerAdShow.RemoveAll(this);
  GameDelegates::onBannerAdShow.AddWhileEnabled(this, &BoosterBagpackPopUp::OnBannerAdShow);
  OnBannerAdShow(GlobalVariable::BannerAdStatus == kBannerShows);
}

void BoosterBagpackPopUp::OnBannerAdShow(bool value) {
  const float x = value ? kShiftForBanner : 0;
  _mainObject->SetAnchoredPosition({x, kBackpackY});
  _infoObject->SetAnchoredPosition({x, 0});
}

void BoosterBagpackPopUp::OpenInfoPanel(Match3BoosterType boosterType) {
  m_boosterImage->SetSprite(BoosterInfoData::Get().GetSprite_Regular(boosterType));
  m_infoPanel->SetActive(true);
  BoosterInfoData::Explain(boosterType, *m_infoBoosterTitle, *m_infoBoosterDesc);
}

void BoosterBagpackPopUp::CloseButtonClicked() {
  if (PopupManager) Close();
}
