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

// A speech bubble that shows what a reward holds. Screens show it through the InfoBalloonManager.
class InfoBalloon final : public Component {
 public:
  static void Describe(Description<InfoBalloon>& type);

  // A `horizontal` one stands above `position`, an upright one to its left; `invertDirection` takes the other side.
  // The tail is a quarter of the way along, three quarters with `invertPivotDirection`, half with one reward.
  void Show(std::optional<ExchangeDataBase> mainReward, std::vector<ExchangeDataBase> otherRewards, Vec3 position,
            bool horizontal, bool invertDirection, bool invertPivotDirection, std::optional<float> forcedPivotPoint,
            const Callback<>& beforeShow);
  void Hide(Callback<> callback);
  void Refresh();
  // For authors: back to one reward.
  void DebugReset();

 private:
  void Orient();

  Ref<Grid> GridLayoutGroup;
  // Unturned it points to the right.
  Ref<Rect> Tail;
  // The first is copied for more.
  std::vector<Ref<InfoBalloonItem>> RewardItems;
  Ref<InfoBalloonItem> MainRewardItem;
  bool Horizontal = false;
  bool InvertDirection = false;
  float PivotPoint = 0.5f;
  std::optional<ExchangeDataBase> MainReward;
  std::vector<ExchangeDataBase> OtherRewards;
  Tween _activeTween;
};
