#include "game/services/monetisation/boosters/BoosterRecommendationMainPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Text.h"
#include "game/board/powerups/Match3BoostersExtensions.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/services/monetisation/boosters/BoosterPurchasePopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterRecommendationMainPopup);

void BoosterRecommendationMainPopup::Describe(Description<BoosterRecommendationMainPopup>& type) {
  using Self = BoosterRecommendationMainPopup;
  type.Base<GamePopup>()
      .Field("bombRocketObj", &Self::bombRocketObj)
      .Field("doublePropellerObj", &Self::doublePropellerObj)
      .Field("MultiColorBoosterObj", &Self::MultiColorBoosterObj)
      .Field("infoText", &Self::infoText)
      .Call("UseButtonClicked", &Self::UseButtonClicked);
}

void BoosterRecommendationMainPopup::OnStart() {
  bombRocketObj->SetActive(boosterType == Match3BoosterType::BombAndRocket);
  doublePropellerObj->SetActive(boosterType == Match3BoosterType::DoublePropellers);
  MultiColorBoosterObj->SetActive(boosterType == Match3BoosterType::MultiColorBooster);
  infoText->SetTerm(Concat("ui.popup.boosterrecommendation.info.", EnumName(boosterType)));
}

void BoosterRecommendationMainPopup::UseButtonClicked() {
  const UnlimitedTypeEnum freeTime = Match3BoostersExtensions::GetUnlimitedTimeType(boosterType);
  if (DataStoreManager::GetAmount(freeTime) > 0) return GoToLevel({});
  if (DataStoreManager::GetAmount(boosterType) > 0) return GoToLevel({boosterType});
  BoosterPurchasePopup::Open(boosterType);
}

void BoosterRecommendationMainPopup::GoToLevel(std::vector<Match3BoosterType> preSelected) {
  if (IsClosing()) return;
  Close();
  LevelEnterPopup* const door = PopupManager->Show<LevelEnterPopup>();
  if (!door) return;
  door->Init(true);
  if (!preSelected.empty()) door->PreSelectBoosters(std::move(preSelected));
}
