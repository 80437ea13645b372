/*
 * Fills, places and animates the balloon. Show stores its arguments in the fields, then Refresh
 * matches the items to them and ends with Orient, which sets the grid, the pivot and the tail.
 * Show and Hide share _activeTween, and both complete the running tween before they start another,
 * so that two tweens never scale the balloon at once.
 */
#include "game/shell/helpers/InfoBalloon.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "game/shell/helpers/InfoBalloonItem.h"

REGISTER(InfoBalloon);

namespace {

constexpr float kSmallScale = 0.4f;
constexpr float kScaleSeconds = 0.1f;
constexpr size_t kRewardsForTwoLines = 4;
constexpr float kMiddle = 0.5f;
constexpr float kQuarter = 0.25f;

// The side of the balloon on which its tail is. `edge` is 0 for the left or lower side, and 1 for the right or upper
// one.
struct Side {
  float edge;
  // Turns the tail outwards. On the lower side, 270 degrees make it point down.
  float tailDegrees;
  // Leads from the edge towards the middle of the balloon: the right side, with `edge` 1, has {-1,
  // 0}.
  Vec2 tailOffset;
};

// The first index is Horizontal, the second one InvertDirection.
constexpr Side kSides[2][2] = {{{1, 0, {-1, 0}}, {0, 180, {1, 0}}}, {{0, 270, {0, 1}}, {1, 90, {0, -1}}}};

}  // namespace

void InfoBalloon::Describe(Description<InfoBalloon>& type) {
  type.Field("GridLayoutGroup", &InfoBalloon::GridLayoutGroup)
      .Field("Tail", &InfoBalloon::Tail)
      .Field("RewardItems", &InfoBalloon::RewardItems)
      .Field("MainRewardItem", &InfoBalloon::MainRewardItem)
      .Field("Horizontal", &InfoBalloon::Horizontal)
      .Field("InvertDirection", &InfoBalloon::InvertDirection)
      .Field("PivotPoint", &InfoBalloon::PivotPoint)
      .Call("DebugReset", &InfoBalloon::DebugReset);
}

void InfoBalloon::Show(std::optional<ExchangeDataBase> mainReward, std::vector<ExchangeDataBase> otherRewards,
                       Vec3 position, bool horizontal, bool invertDirection, bool invertPivotDirection,
                       std::optional<float> forcedPivotPoint, const Callback<>& beforeShow) {
  // This comes before `beforeShow`, so that the callback of an unfinished Hide can't deactivate
  // what `beforeShow` activates.
  _activeTween.Complete();
  beforeShow();
  Horizontal = horizontal;
  InvertDirection = invertDirection;
  MainReward = mainReward;
  OtherRewards = std::move(otherRewards);
  // A forced point wins even if there is one reward. An empty list is treated like several
  // rewards, because its size isn't 1.
  PivotPoint = forcedPivotPoint.value_or(OtherRewards.size() == 1 ? kMiddle
                                         : invertPivotDirection   ? 1 - kQuarter
                                                                  : kQuarter);
  // This must come first. Parts that have never been active don't have their injected services yet.
  Object().SetActive(true);
  Refresh();
  Layout::SettleNow(Object());
  // The position is that of the pivot, which Orient has just moved to the tail's spot.
  Object().SetPosition(position);
  Object().SetLocalScale(kSmallScale);
  _activeTween = Tween::Scale(Object(), 1, kScaleSeconds).SetUnscaled();
}

void InfoBalloon::Hide(Callback<> callback) {
  _activeTween.Complete();
  _activeTween = Tween::Scale(Object(), kSmallScale, kScaleSeconds).SetUnscaled().OnComplete([this, callback] {
    Object().SetActive(false);
    callback();
  });
}

void InfoBalloon::Refresh() {
  // The first item is the sample for all copies, so the template must contain at least one; `at`
  // throws otherwise.
  GameObject& sample = RewardItems.at(0)->Object();
  while (RewardItems.size() < OtherRewards.size())
    RewardItems.emplace_back(sample.Copy(sample.Parent()).Get<InfoBalloonItem>());
  for (size_t i = 0; i < RewardItems.size(); ++i) {
    // Surplus items are hidden and kept. After five rewards, a balloon with two has three hidden
    // items, which a later reward can use again.
    RewardItems[i]->Object().SetActive(i < OtherRewards.size());
    if (i < OtherRewards.size()) RewardItems[i]->Refresh(OtherRewards[i]);
  }
  // A main reward of type None counts as no main reward.
  const bool hasMain = MainReward && MainReward->Type != ExchangeTypeEnum::None;
  MainRewardItem->Object().SetActive(hasMain);
  if (hasMain) MainRewardItem->Refresh(*MainReward);
  Orient();
}

void InfoBalloon::DebugReset() {
  // Starts at 1, because Refresh needs the first item as its sample.
  for (size_t i = 1; i < RewardItems.size(); ++i) RewardItems[i]->Object().DestroyNow();
  RewardItems.resize(1);
  // The minimum keeps an empty list empty. A plain resize to 1 would add a blank reward.
  OtherRewards.resize(std::min<size_t>(OtherRewards.size(), 1));
  MainReward.reset();
  PivotPoint = kMiddle;
  Refresh();
}

void InfoBalloon::Orient() {
  // Three rewards fit in one line, four are split into two. Lines are rows if Horizontal is set,
  // otherwise columns.
  const int lines = OtherRewards.size() < kRewardsForTwoLines ? 1 : 2;
  Horizontal ? GridLayoutGroup->SetRows(lines) : GridLayoutGroup->SetColumns(lines);
  const Side& side = kSides[Horizontal][InvertDirection];
  // With Horizontal, no inversion and one reward, this is (0.5, 0), the middle of the lower edge,
  // so the balloon rises above its position.
  const Vec2 spot = Horizontal ? Vec2(PivotPoint, side.edge) : Vec2(side.edge, PivotPoint);
  Object().GetOrAdd<Rect>().SetPivot(spot);
  Tail->SetAnchor(spot);
  Tail->SetAnchoredPosition(side.tailOffset);
  Tail->Object().SetLocalAngle(side.tailDegrees);
}
