#include "game/hud/rewards/screens/RewardScreen.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/tweens/WindowPurse.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/widgets/ImageTextItemBgParticles.h"

namespace {

constexpr float kStartScale = 0.4f;
constexpr float kJumpHeight = 0.5f;
constexpr float kButtonLeaves = 0.2f;
constexpr float kStageClears = 0.35f;
constexpr double kLandsInPurse = 0.5;

}  // namespace

void RewardScreen::Describe(Description<RewardScreen>& type) {
  using Self = RewardScreen;
  type.Base<GamePopup>()
      .Field("m_rewardMovePositions", &Self::m_rewardMovePositions)
      .Field("m_doneButton", &Self::m_doneButton)
      .Field("m_imageParent", &Self::m_imageParent)
      .Field("m_movableItem", &Self::m_movableItem)
      .Field("m_imageCollection", &Self::m_imageCollection)
      .Field("m_title", &Self::m_title)
      .Field("ribbonGlow", &Self::ribbonGlow)
      .Call("HideScreen", &Self::HideScreen);
}

void RewardScreen::OnCreated() {
  m_doneButton->SetInteractable(false);
  m_doneButton->OnClick.Add(this, &RewardScreen::HideScreen);
}

bool RewardScreen::Begin(const Pairs& pairs, Callback<> action, std::string_view title) {
  m_actionHolder = std::move(action);
  m_chestItemContainer = pairs;
  if (pairs.empty()) {
    Close();
    return false;
  }
  if (!title.empty()) m_title->SetTerm(title);
  m_movablePrefs.assign(pairs.size(), nullptr);
  for (size_t i = 0; i < m_rewardMovePositions.size(); ++i)
    m_rewardMovePositions[i]->Object().SetActive(i < pairs.size());
  return true;
}

ImageTextItem& RewardScreen::CreateView(size_t index) {
  const ItemAmountPair& pair = m_chestItemContainer[index];
  auto& view = *m_movableItem->Spawn<ImageTextItemBgParticles>(m_imageParent);
  view.SetSize(m_rewardMovePositions.front()->Size());
  view.Init(m_imageCollection->GetItemImage(pair.itemType), pair.AmountDisplayString());
  m_movablePrefs[index] = &view;
  return view;
}

void RewardScreen::JumpToSlot(size_t index, float seconds) {
  GameObject& view = m_movablePrefs[index]->Object();
  const Rect& slot = *m_rewardMovePositions[index % m_rewardMovePositions.size()];
  Tween::KillAll(view);
  view.SetLocalScale(kStartScale);
  Tween::Scale(view, 1, seconds).SetUnscaled();
  Tween::Jump(view, slot.WorldCenter(), kJumpHeight, 1, seconds).SetUnscaled().OnComplete(this, [this] {
    receipt.MarkTold();
    if (isDismissed) return;
    m_doneButton->SetInteractable(true);
    OnViewLanded();
  });
}

void RewardScreen::HideScreen() {
  if (std::exchange(isDismissed, true)) return;
  m_doneButton->SetInteractable(false);
  Tween::Fade(m_doneButton->Object().GetOrAdd<Group>(), 0, kButtonLeaves).SetUnscaled();
  AudioManager::Play(UIAudioClipEnum::GiftsFlying);
  // Unlimited lives and boosters have run on behind this screen, for example for an hour while the phone slept. Do this
  // even without a receipt, because the rewards on this screen are always in the wallet already.
  GameExtensions::BeginTimedAnew(m_chestItemContainer);
  SidePanelPopUp::MoveItemAnimationFromChestAndCart(m_chestItemContainer, m_movablePrefs);
  Run(HideCanvas());
}

void RewardScreen::ClearStage() {
  if (ribbonGlow) ribbonGlow->SetActive(false);
  Tween::Fade(Object().GetOrAdd<Group>(), 0, kStageClears).SetEase(Ease::InQuad).SetUnscaled();
  if (!myBlackBG) return;
  Tween::KillAll(myBlackBG);
  Tween::Fade(myBlackBG, 0, kStageClears).SetEase(Ease::InQuad).SetUnscaled();
}

Routine RewardScreen::WaitUnlessTapped(double seconds) {
  const bool isAllForPurse = WindowPurse::InView() && std::ranges::all_of(m_chestItemContainer, [](const auto& pair) {
                               return pair.itemType == RewardableItemEnum::Coin;
                             });
  const double end = Clock::Unscaled() + (isAllForPurse ? std::min(seconds, kLandsInPurse) : seconds);
  co_await NextFrame();
  co_await Until([end] { return Clock::Unscaled() >= end || Input::TouchBegan(); });
}

void RewardScreen::RunAction() { std::exchange(m_actionHolder, {})(); }

void RewardScreen::OnClose() {
  GamePopup::OnClose();
  RunAction();
}
