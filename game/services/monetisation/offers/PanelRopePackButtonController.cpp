/*
 * Picks an available offer at random, shows its view on a swinging button and stores what a click
 * should open. SetButton drives the choice and books its own next call through m_routine. It takes
 * the first entry of a shuffled list that CanShowButton accepts, and that check also sets
 * OnClickAction. The swing runs separately in its own endless tween. Both tweens are killed when
 * the component is disabled, and OnEnabled starts them again.
 */
#include "game/services/monetisation/offers/PanelRopePackButtonController.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/EventOffersPort.h"
#include "game/services/monetisation/offers/StarterPackOpen.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/PopupManager.h"

void PanelRopePackButtonData::Describe(Description<PanelRopePackButtonData>& type) {
  type.Field("levelPanelButtonType", &PanelRopePackButtonData::levelPanelButtonType)
      .Field("view", &PanelRopePackButtonData::view);
}

REGISTER(PanelRopePackButtonController);

void PanelRopePackButtonController::Describe(Description<PanelRopePackButtonController>& type) {
  using Self = PanelRopePackButtonController;
  type.Field("levelPanelPackButtonDatas", &Self::levelPanelPackButtonDatas)
      .Field("levelButtonObject", &Self::levelButtonObject)
      .Field("RoateObj", &Self::RoateObj)
      .Field("target", &Self::target)
      .Field("time", &Self::time)
      .Field("easeCurve", &Self::easeCurve)
      .Call("OnClick", &Self::OnClick);
}

void PanelRopePackButtonController::OnStart() {
  // CanShowButton needs m_popup, so it must be found before the first SetButton. Until then
  // OnEnabled starts only the swing.
  m_popup = Object().GetAbove<GamePopup>();
  SetButton();
}

void PanelRopePackButtonController::OnEnabled() {
  RotateObject();
  // If a closed window is opened again, OnStart is not called a second time. So start to change the offers here.
  if (m_popup) SetButton();
}

void PanelRopePackButtonController::OnDisabled() {
  m_routine.Kill();
  s.Kill();
}

void PanelRopePackButtonController::SetButton() {
  const PanelRopePackButtonData* const entry = GetRandomLevelPanelPackButtonData();
  // A null entry means that no offer is available. The button is then hidden, and the method
  // returns before it books another change.
  levelButtonObject->SetActive(entry);
  if (!entry) return;
  // The previous view is hidden first. If the same entry is picked again, its view is simply
  // turned back on.
  if (CurrentlyOnObject) CurrentlyOnObject->SetActive(false);
  CurrentlyOnObject = entry->view;
  CurrentlyOnObject->SetActive(true);
  // Calls also come from OnStart and OnEnabled, not only from the timer. Killing the pending one
  // keeps a single chain of changes.
  m_routine.Kill();
  if (IsRunning()) m_routine = Tween::After(this, kSwitchSeconds, &PanelRopePackButtonController::SetButton);
}

const PanelRopePackButtonData* PanelRopePackButtonController::GetRandomLevelPanelPackButtonData() {
  // Taking the first available entry after a shuffle gives the available offers equal chances
  // without collecting them first. The returned pointer refers to a slot in this vector, so use it
  // before the next shuffle puts another entry there.
  Random::Shuffle(levelPanelPackButtonDatas);
  for (const PanelRopePackButtonData& entry : levelPanelPackButtonDatas) {
    if (CanShowButton(&entry)) return &entry;
  }
  return nullptr;
}

// This check has a side effect: for a known type it stores the click action even if the offer
// isn't available. The search stops at the first accepted entry, so the action stored last belongs
// to the offer shown. A call outside that search would change what the click opens.
bool PanelRopePackButtonController::CanShowButton(const PanelRopePackButtonData* entry) {
  if (!entry || !m_popup || !m_popup->PopupManager) {
    DebugClass::DebugErrorMessage("PanelRopePackButtonController:: CanShowButton:: levelPanelPackButtonData IsNull::",
                                  !entry, ",", !m_popup, ",", !m_popup || !m_popup->PopupManager);
    return false;
  }
  using enum LevelPanelButtonType;
  const Ref<VIPOfferManager> vip = VIPOfferManager::Instance;
  switch (entry->levelPanelButtonType) {
    case STARTER_PACK: return Opens("StarterPacksPanel", StarterPackOpen::Instance && StarterPackOpen::IsUnlocked());
    case VIP: return Opens("VIPOfferNewPopupController", vip && !vip->IsVIPOfferPurchased() && vip->IsOfferVisible());
    case BOOSTER_HARVEST: return OpensEvent("BoosterHarvestPopUp");
    case HENRY_FORTUNE: return OpensEvent("HenryFortuneMainPopUp");
    case ENDLESS_TREASURE: return OpensEvent("EndlessTreasureController");
    case SPINNER: return OpensEvent("JackpotSpinerPopUp");
    case CAFE_PASS:
      OnClickAction = {this, [] { EventOffersPort::Get().OpenSeasonPass(); }};
      return EventOffersPort::Get().IsSeasonPassRunning();
    default: return false;
  }
}

bool PanelRopePackButtonController::Opens(const char* popup, bool isAvailable) {
  // Only the pointer `popup` is captured, so the text must outlive the action. The callers here
  // pass string literals.
  OnClickAction = {m_popup, [host = m_popup, popup] { host->PopupManager->Show(popup); }};
  return isAvailable;
}

bool PanelRopePackButtonController::OpensEvent(const char* popup) {
  return Opens(popup, EventOffersPort::Get().CanOpenEvent(popup));
}

void PanelRopePackButtonController::RotateObject() {
  if (!RoateObj) return;
  RoateObj->SetLocalScale(1);
  RoateObj->SetLocalAngle(0);
  RoateObj->SetActive(true);
  s.Kill();
  StartLoopRight();
}

void PanelRopePackButtonController::Swing(float degrees) {
  // One swing takes 2 * time: 1.6 seconds with the default of 0.8.
  const auto turn = [this](float to) { return Tween::Turn(RoateObj, to, 2 * time).SetEase(easeCurve).SetUnscaled(); };
  // Starts at the opposite side. With the default target of 3, the object swings from -3 to 3
  // degrees and back.
  RoateObj->SetLocalAngle(-degrees);
  s = turn(degrees).SetLoops(Tween::kEndless, Loop::YoYo);
}
