/*
 * Runs the claim screen from opening to closing. ShowShared resets the state and starts Collect,
 * which spawns the icons one after another. A tap on the claim button starts Claim, which sends
 * the icons to their counters, and the last arrival runs the first callback and starts Close,
 * which hides the screen and runs the second one. Icons and rewards are matched by index, so both
 * lists must keep their order while the screen is open.
 */
#include "game/minigames/shared/RewardClaimEffectTileMatch_Controller.h"

#include <algorithm>

#include "engine/draw/Sorting.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "engine/time/Routine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/minigames/shared/TileGames.h"

REGISTER(RewardClaimEffectTileMatch_Controller);

namespace {

using ClaimScreen = RewardClaimEffectTileMatch_Controller;

// The values are passed to Child() as indices, so their order must match the order of the children
// in the icon template.
enum ClaimIconPart { kIconLight, kIconSparks, kIconPicture, kIconAmount };
constexpr float kClaimDarkness = 0.75f;
constexpr float kDarkenSeconds = 0.3f;
constexpr float kBrightenSeconds = 0.5f;
constexpr Vec3 kIconsOrigin{0, -170, 0};
constexpr float kJumpIntoLayout = 200;
constexpr float kJumpToCounter = 6;
constexpr float kScaleAtCounter = 0.7f;
constexpr int kFirstIconOrder = 555;
constexpr float kPauseBeforeClosing = 0.2f;

}  // namespace

void TileMatchReward::Describe(Description<TileMatchReward>& type) {
  type.Field("type", &TileMatchReward::type).Field("amount", &TileMatchReward::amount);
}

void RewardPositionSizeSO::Describe(Description<RewardPositionSizeSO>& type) {
  type.Field("rewardPosition", &RewardPositionSizeSO::rewardPosition).Field("scale", &RewardPositionSizeSO::scale);
}

void ClaimScreen::Picture::Describe(Description<Picture>& type) {
  type.Field("type", &Picture::type).Field("rewardImage", &Picture::rewardImage);
}

void ClaimScreen::Counter::Describe(Description<Counter>& type) {
  type.Field("type", &Counter::type).Field("pos", &Counter::pos);
}

void ClaimScreen::Describe(Description<ClaimScreen>& type) {
  type.Field("mainParent", &ClaimScreen::mainParent)
      .Field("rewardImageTemplate", &ClaimScreen::rewardImageTemplate)
      .Field("parentOfRewards", &ClaimScreen::parentOfRewards)
      .Field("tapToClaimAnim", &ClaimScreen::tapToClaimAnim)
      .Field("animationName", &ClaimScreen::animationName)
      .Field("tapToClaimButton", &ClaimScreen::tapToClaimButton)
      .Field("inputBlocker", &ClaimScreen::inputBlocker)
      .Field("animationOfMainPart", &ClaimScreen::animationOfMainPart)
      .Field("testReward", &ClaimScreen::testReward)
      .Field("_adButton", &ClaimScreen::_adButton)
      .Field("_itemRewardSprite", &ClaimScreen::_itemRewardSprite)
      .Field("_endPos", &ClaimScreen::_endPos)
      .Field("_rewardPositions", &ClaimScreen::_rewardPositions)
      .Call("ClaimBtnClicked", &ClaimScreen::ClaimBtnClicked)
      .Call("ClickOnAdButton", &ClaimScreen::ClickOnAdButton)
      .Call("ForTest", &ClaimScreen::ForTest);
}

void ClaimScreen::OnStart() {
  if (!instance) instance = this;
}

// The list moves into a shared one that belongs to this screen, so a caller of this method doesn't
// see amounts doubled by the ad. Callers that need them use ShowShared.
void ClaimScreen::RewardEffectScreenAppearUI(Rewards shown, Vec3, Callback<> arrived, std::string_view,
                                             Callback<> closed, bool WatchAdVisible) {
  ShowShared(std::make_shared<Rewards>(std::move(shown)), std::move(arrived), std::move(closed), WatchAdVisible);
}

void ClaimScreen::ShowShared(std::shared_ptr<Rewards> shown, Callback<> arrived, Callback<> closed,
                             bool WatchAdVisible) {
  // Without icons there would be no arrival to run the callbacks, so both run at once, in their
  // usual order, and the screen is left as it is.
  if (shown->empty()) {
    arrived();
    return closed();
  }
  // Routines of an earlier run work with the old icons and the old list, so they have to end
  // before either is replaced.
  StopAll();
  DestroyIcons();
  if (animationOfMainPart) animationOfMainPart->Destroy();
  _rewardClaimEffectRunning = true;
  mainParent->SetActive(true);
  action = std::move(arrived);
  closeAction = std::move(closed);
  eventRewardDatas = std::move(shown);
  iconsLit = iconsArrived = 0;
  // The ad is offered only for a single reward, even if the caller asks for it with a longer list.
  _adButton->SetActive(WatchAdVisible && eventRewardDatas->size() == 1);
  tapToClaimButton->SetInteractable(true);
  inputBlocker->Object().SetActive(true);
  // The blocker starts out transparent, so the fade runs from 0 up to kClaimDarkness.
  inputBlocker->SetColor(Color(0, 0, 0, 0));
  FadeBlocker(kClaimDarkness, kDarkenSeconds);
  parentOfRewards->SetLocalPosition(kIconsOrigin);
  Run(Collect());
}

Tween ClaimScreen::FadeBlocker(float alpha, float seconds) {
  // An earlier fade would go on changing the alpha, and the one from Claim would also switch the
  // blocker off at its end, so running tweens are stopped first.
  Tween::KillAll(inputBlocker->Object());
  return Tween::Fade(inputBlocker, alpha, seconds);
}

void ClaimScreen::DestroyIcons() {
  for (const Ref<GameObject>& icon : std::exchange(rewards, {})) {
    if (icon) icon->Destroy();
  }
}

Routine ClaimScreen::Collect() {
  tapToClaimAnim->Play(animationName);
  TileGames::Sound("reward");
  // The size of `rewards` is also the index of the next icon, because CreateIcon appends one per
  // call. Three rewards give the indices 0, 1 and 2, and then the loop ends.
  while (rewards.size() < eventRewardDatas->size()) {
    CreateIcon(int(rewards.size()));
    co_await Seconds(GetRandomValue(0.1f, 0.2f));
  }
}

void ClaimScreen::CreateIcon(int index) {
  const TileMatchReward& reward = eventRewardDatas->at(index);
  const RewardPositionSizeSO& layout = GetRewardsPositionForRewardScreen(int(eventRewardDatas->size()));
  GameObject& icon = rewardImageTemplate->Spawn(parentOfRewards);
  rewards.push_back(&icon);
  icon.SetSibling(0);
  // If no picture is listed for this type, the icon keeps the one from its template.
  const auto picture = std::ranges::find(_itemRewardSprite, reward.type, &Picture::type);
  if (picture != _itemRewardSprite.end()) icon.Child(kIconPicture)->Get<Image>()->SetSprite(picture->rewardImage);
  icon.SetLocalScale(0);
  icon.SetLocalPosition({});
  icon.Child(kIconAmount)->Get<Text>()->SetText(KovrinExtensionsMethods::ToFormat(reward.amount));
  icon.Child(kIconSparks)->SetActive(true);
  // Each icon gets a sorting order of its own: the first three have 555, 556 and 557.
  Sorting::Of(icon).SetOrder(kFirstIconOrder + index);
  Tween::Scale(icon, layout.scale, GetRandomValue(0.6f, 0.8f));
  // If there are more icons than places, the places are used again from the start: with 3 places,
  // the icon with index 3 goes to place 0. The layout needs at least one place, since the size is
  // the divisor.
  const Vec3 place = layout.rewardPosition[index % layout.rewardPosition.size()];
  Tween::JumpLocal(icon, place, kJumpIntoLayout, 1, GetRandomValue(0.4f, 0.6f))
      .SetEase(Ease::InSine)
      .OnComplete(this, [this] { rewards.at(iconsLit++)->Child(kIconLight)->SetActive(true); });
}

void ClaimScreen::ClaimBtnClicked() {
  // The button stays disabled from the first accepted tap until ShowShared enables it again, so a
  // second tap can't start another Claim for the same icons.
  if (!_rewardClaimEffectRunning || !tapToClaimButton->IsInteractable()) return;
  _adButton->SetActive(false);
  tapToClaimButton->SetInteractable(false);
  Run(Claim());
}

Routine ClaimScreen::Claim() {
  // A player who taps quickly can get here before the last icons have been created.
  co_await Until([&] { return rewards.size() == eventRewardDatas->size(); });
  tapToClaimAnim->Play("Close");
  FadeBlocker(0, kBrightenSeconds).OnComplete(this, [this] { inputBlocker->Object().SetActive(false); });
  for (size_t i = 0; i < rewards.size(); ++i) {
    const TileMatchRewardType kind = eventRewardDatas->at(i).type;
    // Coins get a negative height, so their arc bends the opposite way from that of the other
    // rewards. ArcHeight keeps the sign.
    const float height = kind == TileMatchRewardType::Coins ? -kJumpToCounter : kJumpToCounter;
    // After a quick tap the icon may still be jumping into the layout or growing, and those tweens
    // would work against the flight and the shrinking that start here.
    Tween::KillAll(rewards[i]);
    rewards[i]->Child(kIconLight)->SetActive(false);
    Tween::Jump(rewards[i], GetEndPosition(kind), TileGames::ArcHeight(height), 1, GetRandomValue(0.4f, 0.5f))
        .SetEase(Ease::InSine)
        .OnComplete(this, &ClaimScreen::OnIconArrived);
    Tween::Scale(rewards[i], kScaleAtCounter, GetRandomValue(0.7f, 0.9f));
    co_await Seconds(GetRandomValue(0.3f, 0.4f));
  }
}

void ClaimScreen::OnIconArrived() {
  // The counter is enough to tell which icon has arrived, because they arrive in the order they
  // left. A flight takes at most 0.5 seconds, while the next icon leaves at least 0.3 seconds
  // later and flies for at least 0.4, so it lands after 0.7 seconds at the earliest. Longer
  // flights or shorter pauses in Claim could break this.
  const GameObject& icon = *rewards.at(iconsArrived++);
  // The sparks are left on, so they remain at the counter until Close destroys the icons.
  for (const int part : {kIconLight, kIconPicture, kIconAmount}) icon.Child(part)->SetActive(false);
  TileGames::Sound("slot");
  if (iconsArrived < int(rewards.size())) return;
  _rewardClaimEffectRunning = false;
  // The callback below may show new rewards. Close is started before it, so that ShowShared can
  // stop it; started afterwards, it would shut the new screen. The running flag is cleared earlier
  // for the same reason, since ShowShared sets it again.
  Run(Close());
  std::exchange(action, {})();
}

Routine ClaimScreen::Close() {
  co_await Seconds(kPauseBeforeClosing);
  DestroyIcons();
  FadeBlocker(0, kBrightenSeconds);
  co_await Seconds(kBrightenSeconds);
  inputBlocker->Object().SetActive(false);
  if (animationOfMainPart) animationOfMainPart->Destroy();
  mainParent->SetActive(false);
  // This comes after the screen is hidden, so that a callback which opens it again isn't undone by
  // the steps above. The member is emptied before the call, so a new callback stored during it is
  // kept.
  std::exchange(closeAction, {})();
}

bool ClaimScreen::IsShown() const { return mainParent->IsActive(); }

// OfferAd calls back WatchAds only if there is a connection, and WatchAds then requests the ad
// with this screen as the receiver.
void ClaimScreen::ClickOnAdButton() { TileGames::OfferAd(*this); }

void ClaimScreen::WatchAds() { TileGames::RequestAd(this, WatchAdTypes::DoubleReward); }

void ClaimScreen::GiveAdWatchReward() {
  _adButton->SetActive(false);
  // The assignment inside the call changes the shared list and also yields the number to display:
  // an amount of 50 becomes 100 in both places.
  for (size_t i = 0; i < rewards.size(); ++i) {
    rewards[i]
        ->Child(kIconAmount)
        ->Get<Text>()
        ->SetText(KovrinExtensionsMethods::ToFormat(eventRewardDatas->at(i).amount *= 2));
  }
}

const RewardPositionSizeSO& ClaimScreen::GetRewardsPositionForRewardScreen(int count) const {
  // Layout 0 is for one icon. With three layouts, a count of 2 gives index 1, while 5 is limited
  // to 3 and gives index 2. There must be at least one layout, because std::clamp needs a lower
  // bound that isn't above the upper one.
  return _rewardPositions.at(std::clamp(count, 1, int(_rewardPositions.size())) - 1);
}

Vec3 ClaimScreen::GetEndPosition(TileMatchRewardType kind) const {
  const auto counter = std::ranges::find(_endPos, kind, &Counter::type);
  // A counter that is listed without an object is treated like one that isn't listed.
  return counter != _endPos.end() && counter->pos ? counter->pos->Position() : Object().Position();
}

void ClaimScreen::ForTest() { RewardEffectScreenAppearUI(testReward); }

std::vector<int> ClaimScreen::DigitArr(int n) {
  std::vector<int> digits;
  // The wider type is needed because the absolute value of the smallest int doesn't fit into an
  // int. The sign is dropped: -305 gives 3, 0, 5, and 0 gives a single 0.
  for (const char digit : std::to_string(std::abs(int64_t{n}))) digits.push_back(digit - '0');
  return digits;
}

float ClaimScreen::GetRandomValue(float min, float max) { return Random::Range(min, max); }
