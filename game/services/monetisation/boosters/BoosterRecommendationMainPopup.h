#pragma once

#include <vector>

#include "game/core/items/Match3BoosterType.h"
#include "game/shell/popups/GamePopup.h"

class GameObject;
class Text;

// Suggests a booster for the next attempt at a level.
class BoosterRecommendationMainPopup final : public GamePopup {
 public:
  static void Describe(Description<BoosterRecommendationMainPopup>& type);

  void Init(Match3BoosterType booster) { boosterType = booster; }
  void UseButtonClicked();

  void OnStart() override;
  void OnCloseButtonClick() override { GoToLevel({}); }

 private:
  void GoToLevel(std::vector<Match3BoosterType> preSelected);

  Ref<GameObject> bombRocketObj;
  Ref<GameObject> doublePropellerObj;
  Ref<GameObject> MultiColorBoosterObj;
  Ref<Text> infoText;
  Match3BoosterType boosterType = Match3BoosterType::MultiColorBooster;
};
