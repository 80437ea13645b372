#include "game/hud/rewards/screens/RewardCart.h"

#include "engine/files/Assets.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/widgets/ImageTextItem.h"

using KovrinExtensionsMethods::ToFormat;

namespace {

constexpr float kCartJumpHeight = 0.5f;
constexpr float kCartJumpSeconds = 0.65f;
constexpr float kRollOutSeconds = 1;

}  // namespace

void RewardCart::Describe(Description<RewardCart>& type) {
  using Self = RewardCart;
  type.Field("m_cartAnimator", &Self::m_cartAnimator)
      .Field("m_rewardImages", &Self::m_rewardImages)
      .Field("m_rewardMovePositions", &Self::m_rewardMovePositions)
      .Field("m_doneButton", &Self::m_doneButton)
      .Field("m_imageParent", &Self::m_imageParent)
      .Field("m_movableItem", &Self::m_movableItem)
      .Field("m_imageCollection", &Self::m_imageCollection)
      .Call("AfterCartEnterAnimationComplete", &Self::AfterCartEnterAnimationComplete)
      .Call("HideCart", &Self::HideCart);
}

void RewardCart::OnCreated() { m_doneButton->OnClick.Add(this, &RewardCart::HideCart); }

void RewardCart::RollIn(const Pairs& pairs) {
  showing = std::make_unique<Tracked>();
  Input::CaptureBackKey({showing.get(), [] {}});
  isLeaving = false;
  m_cartItemsContainer = pairs;
  m_movablePrefs.clear();
  m_doneButton->SetInteractable(false);
  ShowSlots(pairs.size());
  for (size_t i = 0; i < m_rewardImages.size(); ++i) {
    m_rewardImages[i]->Object().SetActive(i < pairs.size());
    if (i < pairs.size())
      m_rewardImages[i]->Init(m_imageCollection->GetItemImage(pairs[i].itemType), ToFormat(pairs[i].amount));
  }
  m_cartAnimator->Play("ShopCartEnter");
}

void RewardCart::ShowSlots(size_t count) {
  for (size_t i = 0; i < m_rewardMovePositions.size(); ++i) m_rewardMovePositions[i]->Object().SetActive(i < count);
}

void RewardCart::AfterCartEnterAnimationComplete() {
  for (size_t i = 0; i < m_cartItemsContainer.size(); ++i) {
    const ItemAmountPair& pair = m_cartItemsContainer[i];
    ImageTextItem& view = *m_movableItem->Spawn<ImageTextItem>(m_imageParent);
    view.Init(m_imageCollection->GetItemImage(pair.itemType), ViewText(pair));
    JumpToSlot(view, i);
  }
}

void RewardCart::JumpToSlot(ImageTextItem& view, size_t index) {
  GameObject& picture = m_rewardImages[index % m_rewardImages.size()]->Object();
  view.Object().SetPosition(picture.Position());
  view.Object().SetLocalScale(picture.LocalScale());
  picture.SetActive(false);
  m_movablePrefs.push_back(&view);
  const Vec3 slot = m_rewardMovePositions[index % m_rewardMovePositions.size()]->WorldCenter();
  Tween::Jump(view.Object(), slot, kCartJumpHeight, 1, kCartJumpSeconds)
      .SetUnscaled()
      .OnComplete(this, &RewardCart::OnViewLanded);
}

void RewardCart::OnViewLanded() {
  receipt.MarkTold();
  AudioManager::Play(UIAudioClipEnum::BoosterHit);
  m_doneButton->SetInteractable(!isLeaving);
}

void RewardCart::HideCart() {
  if (!IsShowing() || std::exchange(isLeaving, true)) return;
  m_doneButton->SetInteractable(false);
  m_cartAnimator->Play("ShopCartExit");
  // Unlimited lives and boosters have run on behind this screen, for example for an hour while the phone slept.
  if (receipt.IsOfPayment()) GameExtensions::BeginTimedAnew(m_cartItemsContainer);
  if (!m_cartItemsContainer.empty())
    SidePanelPopUp::MoveItemAnimationFromChestAndCart(m_cartItemsContainer, m_movablePrefs);
  Tween::After(this, kRollOutSeconds, [this] {
    showing.reset();
    for (GameObject* const leftOver : m_imageParent->Children()) leftOver->Destroy();
    OnRolledOut();
  }).SetScaled();
}
