#pragma once

#include <optional>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

class Grid;
class InfoBalloonItem;
class Rect;

// A speech bubble that shows what a reward contains. Screens show it through the InfoBalloonManager.
class InfoBalloon final : public Component {
 public:
  static void Describe(Description<InfoBalloon>& type);

  // If `horizontal` is true, the balloon appears above `position`, otherwise to the left of it. `invertDirection` puts
  // it on the opposite side: below or to the right.
  // The tail is in the middle of its side if there is one reward. Otherwise it is at a quarter, or with
  // `invertPivotDirection` at three quarters.
  void Show(std::optional<ExchangeDataBase> mainReward, std::vector<ExchangeDataBase> otherRewards, Vec3 position,
            bool horizontal, bool invertDirection, bool invertPivotDirection, std::optional<float> forcedPivotPoint,
            const Callback<>& beforeShow);
  void Hide(Callback<> callback);
  void Refresh();
  // For authors of the template: removes all rewards but the first one.
  void DebugReset();

 private:
  void Orient();

  Ref<Grid> GridLayoutGroup;
  // Points to the right when its angle is 0.
  Ref<Rect> Tail;
  // If there are more rewards than items, Refresh adds copies of the first item.
  std::vector<Ref<InfoBalloonItem>> RewardItems;
  Ref<InfoBalloonItem> MainRewardItem;
  bool Horizontal = false;
  bool InvertDirection = false;
  float PivotPoint = 0.5f;
  std::optional<ExchangeDataBase> MainReward;
  std::vector<ExchangeDataBase> OtherRewards;
  Tween _activeTween;
};
