/*
 * Shows granny's book with the present step, its reward, the progress and the neighbouring steps.
 * Opening it fills the window through Init and then starts one of two endless animations,
 * depending on whether the step can be claimed. The main button claims the reward or leads to the
 * next level. A claim moves the stored step on at once, while the reward screens follow and end in
 * ShowNextStepAndLeave. Until then `isClaiming` holds back further presses and the close button.
 */
#include "game/liveops/granny/GranyMissionPopUp.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/granny/GranyMissionHomeButton.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(GranyMissionPopUp);
REGISTER(GranyMissionHintPopUp);

namespace {

constexpr float kSecondsAfterClaim = 0.5f;
constexpr float kPresentStepScale = 1.3f;
constexpr float kPieceFall = 120;
constexpr float kPieceFallSeconds = 0.45f;
// Negative, so that the punch first presses the jar down, from a height of 1 towards 0.94.
constexpr float kJarSquash = -0.06f;
constexpr float kJarSquashSeconds = 0.3f;
constexpr float kSecondsBetweenPieces = 1.6f;
constexpr float kBarSeconds = 0.7f;

// The start and the end have separate keys, so marking one as sent doesn't hold back the other.
constexpr EventReport::Guard kMissionStart{GranyMissionPopUp::EventStartKey, EventReport::Guard::DayOfYear};
constexpr EventReport::Guard kMissionEnd{GranyMissionPopUp::EventCompleteKey, EventReport::Guard::DayOfYear};

}  // namespace

void Spinesdata::Describe(Description<Spinesdata>& type) {
  type.Field("ItemType", &Spinesdata::ItemType).Field("SpineObject", &Spinesdata::SpineObject);
}

void GranyMissionPopUp::Describe(Description<GranyMissionPopUp>& type) {
  using Self = GranyMissionPopUp;
  type.Base<EventPopup>()
      .Field("m_granyMissionData", &Self::m_granyMissionData)
      .Field("m_fillerImage", &Self::m_fillerImage)
      .Field("m_rewardImage", &Self::m_rewardImage)
      .Field("m_targetImage", &Self::m_targetImage)
      .Field("fallingPiece", &Self::fallingPiece)
      .Field("m_rewardAmountTxt", &Self::m_rewardAmountTxt)
      .Field("m_targetText", &Self::m_targetText)
      .Field("m_descriptionText", &Self::m_descriptionText)
      .Field("ContinueButtonText", &Self::ContinueButtonText)
      .Field("stepText", &Self::stepText)
      .Field("SpineParent", &Self::SpineParent)
      .Field("grandPrize", &Self::grandPrize)
      .Field("AllSpines", &Self::AllSpines)
      .Field("steps", &Self::steps)
      .Call("ContinueButtonClicked", &Self::ContinueButtonClicked)
      .Call("ShowRewardsInfos", &Self::ShowRewardsInfos)
      .Call("ShowGrandPrize", &Self::ShowGrandPrize)
      .Call("OnClickOnTestButton", &Self::OnClickOnTestButton)
      .Call("SetGrannyMissionLastReward", &Self::SetGrannyMissionLastReward);
}

void GranyMissionPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  instance = this;
  // A finished claim leaves the flag set, so it must be cleared here before the button can work
  // again.
  isClaiming = false;
  SetABTestingData();
  Init();
  // Init has already set the bar to its share, and this runs it up again from 0. The cap is needed
  // because the stored count can pass the target: 25 pieces of 20 would give 1.25. Unscaled time
  // keeps the bar moving while the game's time stands still.
  Tween::Fill(m_fillerImage, std::min(m_granyMissionData->ProgressShare(), 1.0f), kBarSeconds).From(0).SetUnscaled();
  IsClaimReady() ? MakeLidJump() : DropPieceIntoJar();
}

void GranyMissionPopUp::SetABTestingData() {
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<DishHarvestGoogleSheet>(EventCalenderName::CookingHarvest);
  // Without a sheet this keeps an empty one, so that IsABTestingDataLoaded becomes false and no
  // data from an earlier opening remains.
  _ABTestingdata = sheet ? *sheet : DishHarvestGoogleSheet();
  IsABTestingDataLoaded = !_ABTestingdata.list.empty();
  Log::Info("SetABTestingData: ", _ABTestingdata.list.size(), ",CookingHarvest");
}

void GranyMissionPopUp::Init() {
  const GranyMissionData& mission = *m_granyMissionData;
  // Each step must have at least one reward, because front() isn't defined for an empty list.
  const ItemAmountPair& reward = mission.RewardObject().front();
  // Several rewards appear as one gift without an amount. A single reward shows its own picture
  // and amount.
  const bool isGift = mission.RewardObject().size() > 1;
  m_rewardImage->SetSprite(isGift ? mission.GetSpriteForGift()
                                  : RewardableItemCollection::Standard()->GetItemImage(reward.itemType));
  m_rewardAmountTxt->SetText(isGift ? "" : reward.AmountDisplayString());
  ShowTask();
  m_targetImage->SetSprite(mission.GetTargetImage());
  fallingPiece->SetSprite(mission.GetTargetImage());
  m_fillerImage->SetFill(mission.ProgressShare());
  // The shown count stops at the target, so 25 pieces of 20 read as 20/20.
  m_targetText->SetText(Concat(std::min(mission.Progress(), mission.TargetAmount()), "/", mission.TargetAmount()));
  // The store counts steps from 0, the player from 1.
  stepText->SetTerm("granny.step", mission.CurrentLevel() + 1, mission.StepCount());
  CheckforClaimReward();
  SetTargetSpine();
  ShowSteps();
  // Init also runs after a claim and after the test buttons, which change the stored step or
  // progress. This passes the present step on to the levels.
  mission.SetDropType();
}

void GranyMissionPopUp::ShowTask() {
  // A full step can be claimed even after the end, so its task stays visible. Only an unfinished
  // step gives way to the notice that the event has ended.
  const bool isToBeDone = IsClaimReady() || !IsEventOver();
  isToBeDone ? m_descriptionText->SetText(m_granyMissionData->GetTaskText())
             : m_descriptionText->SetTerm("event.ended");
}

void GranyMissionPopUp::CheckforClaimReward() { ContinueButtonText->SetTerm(IsClaimReady() ? "Claim" : "Continue"); }

const Spinesdata& GranyMissionPopUp::JarOf(DropItemType kind) const {
  // A kind without a jar of its own gets the last jar, so AllSpines must not be empty.
  const auto jar = std::ranges::find(AllSpines, kind, &Spinesdata::ItemType);
  return jar == AllSpines.end() ? AllSpines.back() : *jar;
}

void GranyMissionPopUp::SetTargetSpine() {
  const Spinesdata& shown = JarOf(m_granyMissionData->GetCurrentTarget());
  // Compares addresses and not kinds, so that only the chosen entry is shown, even if it is the
  // fallback or its kind is listed twice.
  for (const Spinesdata& jar : AllSpines) jar.SpineObject->SetActive(&jar == &shown);
}

// Shows the present step and its neighbours. The present step is in the middle, except near the ends of the chain.
void GranyMissionPopUp::ShowSteps() {
  const int present = m_granyMissionData->CurrentLevel();
  const int places = int(steps.size());
  // Finds the step for the first place. With 5 places and 20 steps, step 10 gives min(8, 15) = 8,
  // so 8 to 12 are shown with 10 in the middle. Step 19 gives min(17, 15) = 15, which keeps the
  // row full at the end, and step 1 gives -1, which becomes 0. If the chain is shorter than the
  // row, the first place also gets step 0.
  int step = std::max(std::min(present - places / 2, m_granyMissionData->StepCount() - places), 0);
  for (const Ref<GameObject>& place : steps) {
    // Places beyond the end of the chain are hidden and skipped, because there is no step to read
    // for them.
    place->SetActive(step < m_granyMissionData->StepCount());
    if (!place->IsActiveInTree()) continue;
    const Spinesdata& jar = JarOf(m_granyMissionData->m_granyMissionData[step].targetType);
    GameObject& picture = *place->Find("jar");
    // The picture's path contains the name of the jar's object, so renaming that object needs a
    // picture with the matching name.
    picture.Get<Image>()->SetSprite(Concat("event/granny/jar-", jar.SpineObject->Name()));
    picture.SetLocalScale(step == present ? kPresentStepScale : 1);
    place->Find("tick")->SetActive(step < present);
    Text& number = *place->Find("number")->Get<Text>();
    number.SetStyle(step == present ? "heading/stress" : "heading");
    // Raises `step` only after its last use as an index. The player sees it counted from 1, and
    // the next place gets the next step.
    number.SetText(Concat(++step));
  }
}

void GranyMissionPopUp::DropPieceIntoJar() {
  // Ends an earlier run first, so that two endless animations don't move the same piece.
  Tween::KillAll(fallingPiece->Object());
  // The fade is joined to the fall and takes half its time, so the piece is opaque well before it
  // lands. The squash is appended, so the jar gives way only when the piece has arrived.
  Tween::Sequence(fallingPiece->Object())
      .Append(Tween::MoveAnchoredY(fallingPiece, 0, kPieceFallSeconds).From(kPieceFall).SetEase(Ease::InQuad))
      .Join(Tween::Fade(fallingPiece, 1, kPieceFallSeconds / 2).From(0))
      .Append(Tween::PunchScale(SpineParent, Vec3(0, kJarSquash, 0), kJarSquashSeconds, 4))
      .Interval(kSecondsBetweenPieces)
      .SetLoops(Tween::kEndless)
      .SetUnscaled();
}

// Lets the lid jump again and again, which shows that the jar is full.
void GranyMissionPopUp::MakeLidJump() {
  constexpr float kLidHop = 34, kLidHopSeconds = 0.45f, kLidTilt = 9;
  fallingPiece->Object().SetActive(false);
  // Takes the same jar that SetTargetSpine shows. Each jar's object needs a child named "lid" with
  // a Rect.
  const Ref<Rect> lid = JarOf(m_granyMissionData->GetCurrentTarget()).SpineObject->Find("lid")->Get<Rect>();
  // The first pause lasts as long as the bar takes to fill, so the lid doesn't jump before that.
  // The pause belongs to the loop and so also separates the later jumps.
  Tween::Sequence(lid->Object())
      .Interval(kBarSeconds)
      .Append(Tween::JumpAnchored(lid, lid->AnchoredPosition(), kLidHop, 1, kLidHopSeconds).SetEase(Ease::Linear))
      .Join(Tween::PunchAngle(lid, kLidTilt, kLidHopSeconds, 3))
      .Append(Tween::PunchScale(SpineParent, Vec3(0, kJarSquash, 0), kJarSquashSeconds, 4))
      .SetLoops(Tween::kEndless)
      .SetUnscaled();
}

void GranyMissionPopUp::ContinueButtonClicked() {
  if (isClaiming || IsClosing()) return;
  IsClaimReady() ? EventClaim::IfClockIsTrusted({this, &GranyMissionPopUp::ClaimReward}) : GoToLevel();
}

// Pays the reward at once, with the grand prize after the last step, and moves on to the next step. The reward screens
// only show what was paid.
void GranyMissionPopUp::ClaimReward() {
  // Checks again, because ContinueButtonClicked doesn't set the flag. If the clock check answers
  // late, two presses can both lead here, and the second must not claim the next step.
  if (isClaiming || !IsClaimReady()) return;
  isClaiming = true;
  const GranyMissionData& mission = *m_granyMissionData;
  // Read before the step moves on, because RewardObject then returns the next step's rewards.
  const std::vector<ItemAmountPair> rewards = mission.RewardObject();
  Callback<> claimed(this, &GranyMissionPopUp::ShowNextStepAndLeave);
  CollectTargetEvent(mission.CurrentLevel(), rewards, false);
  if (mission.IsJackpotClaimReady()) {
    // The last step is reported twice, first with its own rewards and then with the grand prize.
    // The second report also completes the event.
    CollectTargetEvent(mission.CurrentLevel(), mission.JackpotReward(), true);
    const auto receipt = Payouts::Pay(mission.JackpotReward(), LiveEvents::NameOf(AllEvents::Grannys_Mission));
    GameDelegates::Raise_OnGameEventWonFinish();
    // Captures `claimed` by value while it still leads to ShowNextStepAndLeave, and then takes its
    // place. So the step's reward comes first, then the chest, then the next step.
    const auto showChest = [this, claimed, receipt] {
      SidePanelPopUp::ShowGrantedInChest(m_granyMissionData->JackpotReward(), claimed, {}, ChestBoxColor::RedWood, {},
                                         receipt);
    };
    claimed = Callback<>(this, showChest);
  }
  // Must run before the step moves on. Otherwise the next step would be noted as paid, and its
  // rewards with it.
  mission.NoteClaim();
  mission.IsJackpotClaimReady() ? ResetThisEvent() : mission.LevelComplete();
  SidePanelPopUp::MoveItemInScreen(rewards, claimed);
  // The reward screen now covers the book. Refresh the book behind it, so that it doesn't offer the claimed reward
  // again.
  Init();
  GranyMissionHomeButton::RaiseOnProgressState();
}

// Needs nothing else, because LevelComplete leads from the last step to the first, clears the
// progress and stores the new round's start.
void GranyMissionPopUp::ResetThisEvent() { m_granyMissionData->LevelComplete(); }

void GranyMissionPopUp::ShowNextStepAndLeave() {
  // Fills the book once more, because the event may have ended while the reward screens were open,
  // which changes the task text.
  Init();
  Audio::Play("reward/task-new");
  // After the event's end no level can fill the next jar, so the book just closes.
  Tween::After(this, kSecondsAfterClaim, [this] { IsEventOver() ? Close() : GoToLevel(); });
}

void GranyMissionPopUp::GoToLevel() {
  Close();
  LevelEnterPopup::OpenForNextLevel();
}

void GranyMissionPopUp::OnCloseButtonClick() {
  // During a claim, ShowNextStepAndLeave closes the book, so the player can't close it before the
  // rewards have been shown.
  if (!isClaiming) EventPopup::OnCloseButtonClick();
}

void GranyMissionPopUp::OnClose() {
  UpdateExclamationIcon();
  GranyMissionHomeButton::RaiseOnProgressState();
  EventPopup::OnClose();
}

void GranyMissionPopUp::UpdateExclamationIcon() { BridgeSignals::OnClaimChanged.Raise(AllEvents::Grannys_Mission); }

void GranyMissionPopUp::ShowRewardsInfos() {
  EventClaim::ShowBubble(m_granyMissionData->RewardObject(), m_rewardImage->Object());
}

void GranyMissionPopUp::ShowGrandPrize() { EventClaim::ShowBubble(m_granyMissionData->JackpotReward(), *grandPrize); }

void GranyMissionPopUp::StartEvent() {
  // The main screen's button and a signal from EventScreens both lead here. The guard checks and
  // marks in one call, so a repeated call sends nothing while no new report is due.
  if (kMissionStart.MarkSentIfDue()) EventReport::Start(ByteBrewEventsHeader::CookingHarvest);
}

void GranyMissionPopUp::CompletEvent() {
  if (kMissionEnd.MarkSentIfDue()) EventReport::Complete(ByteBrewEventsHeader::CookingHarvest);
}

bool GranyMissionPopUp::IsStartEntryAlreadyAdded() { return kMissionStart.WasSent(); }

bool GranyMissionPopUp::IsCompleteEntryAlreadyAdded() { return kMissionEnd.WasSent(); }

// `Target` is the step, counted from 0. Steps 0 and 1 are both reported as "Target_1".
void GranyMissionPopUp::CollectTargetEvent(int Target, const std::vector<ItemAmountPair>& rewards, bool isLastReward) {
  EventReport::Target(ByteBrewEventsHeader::CookingHarvest, std::max(Target - 1, 0), rewards);
  if (isLastReward) CompletEvent();
}

void GranyMissionPopUp::OnClickOnTestButton() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  // May push the count past the target, which the bar's tween and the text cap.
  SPrefs::SetInt(DBKeys::GranyMissionCurrentProgress, GranyMissionData::Progress() + IncreaseCount);
  Init();
}

void GranyMissionPopUp::SetGrannyMissionLastReward() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  // Changes only the step. The progress and the round's start stay as they are, and the skipped
  // steps aren't paid.
  SPrefs::SetInt(DBKeys::GranyMissionCurrentLevel, m_granyMissionData->StepCount() - 1);
  Init();
}
