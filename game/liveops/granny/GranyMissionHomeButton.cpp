#include "game/liveops/granny/GranyMissionHomeButton.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/AllEvents.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/granny/GranyMissionData.h"
#include "game/liveops/granny/GranyMissionPopUp.h"
#include "game/liveops/panel/EventScreens.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(GranyMissionHomeButton);
REGISTER(GrannyMissionEarnings);

// The steps go on from one period of the schedule to the next. A new round begins only when the player has finished the
// last step and starts again with the first one. That moment is stored as the round's start.
const LiveEvents::Row kGrannysMission({.id = AllEvents::Grannys_Mission,
                                       .claimReached = &GrannyMissionEarnings::TakeStep,
                                       .isWon = [] { return SPrefs::GetInt(DBKeys::GranyMissionCurrentLevel) == 0; },
                                       .schedule = DBKeys::GrannyMissionEvent,
                                       .calendar = {.start = GranyMissionData::kRoundKey,
                                                    .read = [](const auto& moment) { return DateTime::Parse(moment); }},
                                       .counts = {{DBKeys::GranyMissionCurrentLevel, LiveEvent::Count::MergeRule::Goal},
                                                  {DBKeys::GranyMissionCurrentProgress}},
                                       .reload = &GrannyMissionEarnings::FollowStoredStep,
                                       .hasClaim = GrannyMissions::CanCollectReward});

namespace {

// Moves the round's start to now if it lies in the future, because a clock that was ahead has stored it. Otherwise the
// player's other devices would ignore the round until then.
void FixFutureRoundStart() {
  const std::optional<DateTime> began = DateTime::Parse(SPrefs::GetString(GranyMissionData::kRoundKey));
  const DateTime now = GameUtilities::Now();
  if (began > now) SPrefs::SetString(GranyMissionData::kRoundKey, now.ToText());
}

}  // namespace

void GranyMissionHomeButton::Describe(Description<GranyMissionHomeButton>& type) {
  using Self = GranyMissionHomeButton;
  type.Field("eventTimer", &Self::eventTimer)
      .Field("m_granyMissionData", &Self::m_granyMissionData)
      .Field("m_fillerImage", &Self::m_fillerImage)
      .Field("m_targetImage", &Self::m_targetImage)
      .Call("OpenGrannyMission", &Self::OpenGrannyMission);
}

void GranyMissionHomeButton::OnCreated() {
  constexpr float kUntilTimerHasStarted = 0.2f;
  instance = this;
  m_fillerImage->SetFill(0);
  m_targetImage->Object().SetActive(false);
  Tween::After(this, kUntilTimerHasStarted, [this] { UpdateProgressStateOnButton(); });
  updateBtn.Add(this, &GranyMissionHomeButton::UpdateProgressStateOnButton);
  // The event may begin while the player is on the main screen, or while the phone keeps the game in memory.
  eventTimer->OnEventInitializeCallBack.Add(this, &GranyMissionHomeButton::UpdateProgressStateOnButton);
}

void GranyMissionHomeButton::UpdateProgressStateOnButton() {
  m_granyMissionData->SetDropType();
  // After the event's end, the button still shows a step that was reached in time, because it can still be claimed.
  const bool isShown = eventTimer->IsEventActiveAndUnlocked() || GrannyMissions::CanCollectReward();
  m_targetImage->Object().SetActive(isShown);
  m_fillerImage->SetFill(isShown ? m_granyMissionData->ProgressShare() : 0);
  if (isShown) m_targetImage->SetSprite(m_granyMissionData->GetTargetImage());
}

void GranyMissionHomeButton::OpenGrannyMission() {
  DebugClass::DebugNormalMessage("|=>| Open Granny Mission******************");
  GranyMissionPopUp::StartEvent();
  PopupManager::Instance->Show<GranyMissionPopUp>();
}

void GrannyMissionEarnings::Describe(Description<GrannyMissionEarnings>& type) {
  type.Field("mission", &GrannyMissionEarnings::mission);
}

void GrannyMissionEarnings::OnStart() {
  instance = this;
  InGameEventsHandler::Instance->AddEarningsSource(AllEvents::Grannys_Mission, this);
  mission->SetDropType();
  EventScreens::OnReportGrannyMissionStart.Add(this, [] { GranyMissionPopUp::StartEvent(); });
  ServerTimeCheckController::OnServerTime.Add(this, &FixFutureRoundStart);
}

void GrannyMissionEarnings::FollowStoredStep() {
  if (const Ref<GrannyMissionEarnings> self = instance) self->mission->SetDropType();
}

std::vector<ItemAmountPair> GrannyMissionEarnings::TakeStep() {
  const Ref<GrannyMissionEarnings> self = instance;
  if (!self || !GrannyMissions::CanCollectReward()) return {};
  std::vector<ItemAmountPair> due;
  if (!self->mission->IsStepGiven()) {
    due = self->mission->RewardObject();
    if (self->mission->IsJackpotClaimReady()) EventReset::Add(due, self->mission->JackpotReward());
    self->mission->NoteClaim();
  }
  self->mission->LevelComplete();
  return due;
}

// Returns 0 if the step was already full before this level. Further pieces count neither for it nor for the next step.
int GrannyMissionEarnings::PendingProgress() const {
  return GrannyMissions::CouldCollectBefore() ? 0 : GrannyMissions::GetCurrentScore();
}

bool GrannyMissionEarnings::OutlastsALoss() const { return GrannyMissions::CanCollectReward(); }

std::optional<DropItemType> GrannyMissionEarnings::CountedPiece() const { return GrannyMissions::currentDropType; }

std::shared_ptr<const Sprite> GrannyMissionEarnings::ProgressIcon() const { return mission->GetTargetImage(); }
