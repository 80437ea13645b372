#include "game/liveops/boosterevents/BoosterRushMainPopUp.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/lives/LivesPopup.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/boosterevents/BoosterRushCrowns.h"
#include "game/liveops/boosterevents/BoosterRushHintPopUp.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterRushMainPopUp);

namespace {

constexpr float kTrackStepX[BoosterRush::kTiers] = {-360, 0, 360};
constexpr float kSecondsOnOldStep = 0.5f;
constexpr float kBasketPulse[] = {1.15f, 0.9f, 1.05f, 1};
constexpr float kPulseStepSeconds = 0.1875f;

}  // namespace

void BoosterRushMainPopUp::Describe(Description<BoosterRushMainPopUp>& type) {
  using Self = BoosterRushMainPopUp;
  type.Base<EventPopup>()
      .Inject(&Self::_levelManager)
      .Inject(&Self::_mockScoreManager)
      .Field("rule", &Self::rule)
      .Field("m_filler", &Self::m_filler)
      .Field("m_amount", &Self::m_amount)
      .Field("m_arrowTransform", &Self::m_arrowTransform)
      .Field("m_animator", &Self::m_animator)
      .Field("fillDuration", &Self::fillDuration)
      .Field("arrowMoveDuration", &Self::arrowMoveDuration)
      .Field("allBaskets", &Self::allBaskets)
      .Call("OnCloseClicked", &Self::OnCloseClicked)
      .Call("OnInfoClicked", &Self::OnInfoClicked)
      .Call("OnContinueClicked", &Self::OnContinueClicked);
}

void BoosterRushMainPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  BoosterRush& rush = *BoosterRush::Instance;
  const int tier = rush.BoosterRushCurrentLevel();
  if (!std::exchange(rush.isBoosterRushStepIncreased, false) || tier < 1) return SetDataWithoutAnimation(tier);
  Run(AnimateStep(tier));
}

void BoosterRushMainPopUp::OnEventEnded() { rule->SetTerm("event.ended"); }

void BoosterRushMainPopUp::SetDataWithoutAnimation(int step) {
  m_filler->SetFill(BoosterRush::BoosterRushFillAmount(step));
  m_amount->SetText(BoosterRush::BoosterRushAmount(step));
  SetCrownAnimation(step);
  SetArrowPosition(step);
}

void BoosterRushMainPopUp::SetCrownAnimation(int step) { PlayBoosterRushCrown(*m_animator, step); }

void BoosterRushMainPopUp::SetArrowPosition(int step) {
  if (step < 1) return;
  m_arrowTransform->SetLocalPosition({kTrackStepX[step - 1], m_arrowTransform->LocalPosition().y, 0});
}

Routine BoosterRushMainPopUp::AnimateStep(int tier) {
  SetDataWithoutAnimation(tier - 1);
  co_await Seconds(kSecondsOnOldStep);
  const Tween fill = Tween::Fill(m_filler, BoosterRush::BoosterRushFillAmount(tier), fillDuration);
  const Tween arrow =
      Tween::MoveLocalX(m_arrowTransform, kTrackStepX[tier - 1], arrowMoveDuration).SetEase(Ease::InOutBack);
  co_await fill;
  m_amount->SetText(BoosterRush::BoosterRushAmount(tier));
  co_await arrow;

  const Ref<GameObject> basket = allBaskets[tier - 1];
  const Vec3 scale = basket->LocalScale();
  const Tween pulse = Tween::Sequence(this);
  for (const float factor : kBasketPulse) pulse.Append(Tween::Scale(basket, scale * factor, kPulseStepSeconds));
  co_await pulse;
  SetCrownAnimation(tier);
}

void BoosterRushMainPopUp::OnCloseClicked() {
  m_animator->SetEnabled(false);
  Close();
}

void BoosterRushMainPopUp::OnInfoClicked() { PopupManager->Show<BoosterRushHintPopUp>(); }

void BoosterRushMainPopUp::OnContinueClicked() {
  if (IsClosing()) return;
  if (_mockScoreManager->GetLevel() > _levelManager->GetMaxLevelCount(CandyLevelTypeEnum::MainUser)) {
    PopupManager->Show("ComingSoonLevelPopup");
  } else if (LifeManager::Instance->HasLife()) {
    PopupManager->Show<LevelEnterPopup>();
  } else if (LivesPopup* const popup = PopupManager->Show<LivesPopup>()) {
    popup->InidAd();
  }
  Close();
}
