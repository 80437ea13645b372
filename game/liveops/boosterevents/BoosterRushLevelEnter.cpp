#include "game/liveops/boosterevents/BoosterRushLevelEnter.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/boosterevents/BoosterRushCrowns.h"
#include "game/liveops/boosterevents/BoosterRushHintPopUp.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterRushLevelEnter);

namespace {

constexpr float kPanelSlotX[BoosterRush::kTiers] = {-232, 0, 232};

}  // namespace

void BoosterRushLevelEnter::Describe(Description<BoosterRushLevelEnter>& type) {
  using Self = BoosterRushLevelEnter;
  type.Inject(&Self::popupManager)
      .Field("m_mainObject", &Self::m_mainObject)
      .Field("m_boosterBlockerOne", &Self::m_boosterBlockerOne)
      .Field("m_boosterBlockerTwo", &Self::m_boosterBlockerTwo)
      .Field("m_boosterBlockerThree", &Self::m_boosterBlockerThree)
      .Field("m_arrowTransform", &Self::m_arrowTransform)
      .Field("m_animator", &Self::m_animator)
      .Call("OpenBoosterRush", &Self::OpenBoosterRush);
}

void BoosterRushLevelEnter::Init() {
  m_mainObject->SetActive(true);
  shownTier = BoosterRush::Instance->BoosterRushCurrentLevel();
  m_boosterBlockerOne->SetActive(shownTier < 1);
  m_boosterBlockerTwo->SetActive(shownTier < 2);
  m_boosterBlockerThree->SetActive(shownTier < 3);
  if (shownTier < 1) return;
  PlayBoosterRushCrown(*m_animator, shownTier);
  m_arrowTransform->SetLocalPosition({kPanelSlotX[shownTier - 1], m_arrowTransform->LocalPosition().y, 0});
}

void BoosterRushLevelEnter::OnEnabled() { PlayBoosterRushCrown(*m_animator, shownTier); }

bool BoosterRushLevelEnter::AbleToDisplayThisPanel() const { return BoosterRush::Instance->IsBoosterRushAtStake(); }

void BoosterRushLevelEnter::OpenBoosterRush() { popupManager->Show<BoosterRushHintPopUp>(); }

bool BoosterRushLevelEnter::IsBoosterRushPanelOpen() const { return m_mainObject->IsActive(); }

void BoosterRushLevelEnter::HideThisPanel() { m_mainObject->SetActive(false); }
