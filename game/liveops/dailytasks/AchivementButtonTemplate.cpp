#include "game/liveops/dailytasks/AchivementButtonTemplate.h"

#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/AllEvents.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/level/record/PendingPayouts.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/DailyTaskMaster.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(AchivementButtonTemplate);

namespace {

constexpr float kNoteFadeSeconds = 0.4f;
constexpr float kNoteSwingSeconds = 0.7f;
constexpr float kNoteFallDegrees = -14;
constexpr float kNoteSwingDegrees = -5;
constexpr Color kClaimedOutline{0.5f, 0.5f, 0.5f, 1};

}  // namespace

void AchivementButtonTemplate::Describe(Description<AchivementButtonTemplate>& type) {
  using Self = AchivementButtonTemplate;
  type.Field("taskImage", &Self::taskImage)
      .Field("FillerImage", &Self::FillerImage)
      .Field("RewardImage", &Self::RewardImage)
      .Field("TargetText", &Self::TargetText)
      .Field("CurrentValueText", &Self::CurrentValueText)
      .Field("RewardText", &Self::RewardText)
      .Field("DescriptionText", &Self::DescriptionText)
      .Field("claimText", &Self::claimText)
      .Field("swapPrice", &Self::swapPrice)
      .Field("CompletedObj", &Self::CompletedObj)
      .Field("ProgressObj", &Self::ProgressObj)
      .Field("Claim", &Self::Claim)
      .Field("Refresh", &Self::Refresh)
      .Field("RefreshByCoins", &Self::RefreshByCoins)
      .Field("canvasGrp", &Self::canvasGrp)
      .Field("RefreshParticle", &Self::RefreshParticle)
      .Field("testProgressAddCount", &Self::testProgressAddCount)
      .Call("TestAddProgress", &Self::TestAddProgress)
      .Call("ClaimMe", &Self::ClaimMe)
      .Call("RefreshMeByCoins", &Self::RefreshMeByCoins)
      .Call("RefressMe", &Self::RefressMe);
}

void AchivementButtonTemplate::Show(const DailyTaskTemplate& task, int slotOnBoard, DailyTaskMaster& board) {
  TaskData = task.TaskData;
  slot = slotOnBoard;
  master = &board;
  Object().SetName(task.name);
  taskImage->SetSprite(task.icon);
  DescriptionText->SetTerm(task.description, TaskData.MultiTaskType.at(0).TargetValue);
  const ItemAmountPair& reward = TaskData.TaskRewards.at(0);
  RewardText->SetPlain(reward.AmountDisplayString());
  swapPrice->SetPlain(KovrinExtensionsMethods::ToFormat(kSwapPrice));
  RewardImage->SetSprite(RewardableItemCollection::Standard()->GetItemImage(reward.itemType));
  IncreaseDailyTaskProgress::OnProgress.Add(this, &AchivementButtonTemplate::InitTask);
  CheckForStayInGameTask();
  InitTask();
}

void AchivementButtonTemplate::CheckForStayInGameTask() {
  for (const DailyTaskSO::MultiDailyTask& subTask : TaskData.MultiTaskType) {
    if (subTask.taskType == DailyTaskType::StayInGame && subTask.TargetValue < Clock::SinceStart() / 60)
      IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType::StayInGame, subTask.TargetValue);
  }
}

void AchivementButtonTemplate::InitTask() {
  if (isRetired) return;
  const auto progress = IncreaseDailyTaskProgress::GetcalculatedTaskProgress(TaskData);
  const bool isClaimed = IsClaimed();
  const bool isOpen = progress.fraction < 1;
  IsTaskComPleted = !isOpen && !isClaimed;
  if (IsTaskComPleted && !TaskData.HasMark(TaskData.Completed)) TaskData.Mark(TaskData.Completed);

  CurrentValueText->SetPlain(KovrinExtensionsMethods::ToFormat(progress.shown));
  TargetText->SetPlain(KovrinExtensionsMethods::ToFormat(progress.target));
  FillerImage->SetFill(progress.fraction);
  const bool isForCoins = SPrefs::HasKey(DailyTaskDraw::kCoinRefreshKey);
  const bool canBeSwapped = isOpen && DailyTaskDraw::CanReplace(slot);
  RefreshByCoins->SetActive(canBeSwapped && isForCoins);
  Refresh->SetActive(canBeSwapped && !isForCoins && GameUtilities::HasAdProvider());
  Claim->Object().SetActive(!isOpen);
  if (!isClaimed) return;

  CompletedObj->SetActive(true);
  ProgressObj->SetActive(false);
  Rect& description = DescriptionText->GetRect();
  description.SetAnchoredPosition({description.AnchoredPosition().x, 0});
  Claim->SetInteractable(false);
  claimText->SetTerm("Claimed");
  claimText->SetOutlineColor(kClaimedOutline);
}

void AchivementButtonTemplate::ClaimMe() {
  if (!CanBeClaimed()) return;
  const ItemAmountPair reward = TaskData.TaskRewards.front();
  // Store the claim before the reward is paid. Otherwise a save in between could hold the reward without the claim.
  TaskData.Mark(TaskData.Claimed);
  DailyTaskDraw::NoteClaim(slot, reward);
  SPrefs::SetInt(DailyTaskDraw::kClaimCountKey, SPrefs::GetInt(DailyTaskDraw::kClaimCountKey) + 1);
  InitTask();

  RefreshParticle->Play();
  AudioManager::Play(UIAudioClipEnum::TaskComplete);
  SidePanelPopUp::MoveItemInSidePanel(reward, RewardImage->Object().Position(), 1);
  GameEventsDataCollect::AddEventRewardData(
      "DailyTask", {reward},
      Concat("DailyTask", Object().Name(), "_date_", GameUtilities::GetDataEntryDateString(), " : "));
  master->CheckForAnyClaimReadyOrNot();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Daily_Quest);
  if (master->IsAllTaskCompleted()) GameDelegates::Raise_OnGameEventWonFinish();
}

bool AchivementButtonTemplate::CanBeSwapped() {
  if (isRetired || !master->IsPanelActive) return false;
  if (!DailyTaskMaster::CheckNewsFeedClaim()) return DailyTaskDraw::CanReplace(slot);
  master->RestartCountdown();
  return false;
}

void AchivementButtonTemplate::RefreshMeByCoins() {
  if (!CanBeSwapped() || !SPrefs::HasKey(DailyTaskDraw::kCoinRefreshKey)) return;
  if (SPrefs::GetInt(DBKeys::CoinStorage) < kSwapPrice) return master->OpenNotEnoughCoinsPanel();
  const ItemAmountPair price(RewardableItemEnum::Coin, -kSwapPrice);
  SPrefs::DeleteKey(DailyTaskDraw::kCoinRefreshKey);
  DailyTaskDraw::NoteSwap(price);
  master->RefreshTask(*this);
  SidePanelPopUp::MoveItemOutSidePanel(price, RefreshByCoins->Position(), 1,
                                       {this, [this] { master->ShowSuccessor(*this); }});
  // Report the spent coins only after the swap. If this task is "Spend 500 coins", they could otherwise complete it in
  // the moment in which it is swapped away.
  GameDelegates::Raise_OnCoinsUsed(kSwapPrice);
}

void AchivementButtonTemplate::RefressMe() {
  if (!CanBeSwapped()) return;
  WatchAds();
}

void AchivementButtonTemplate::TestAddProgress() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  IncreaseDailyTaskProgress::DailyTaskProgress(TaskData.MultiTaskType.front().taskType, testProgressAddCount);
}

void AchivementButtonTemplate::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::DailyTaskButton); }

std::vector<ItemAmountPair> AchivementButtonTemplate::VideoGift() const {
  return {{RewardableItemEnum::Coin, kSwapPrice}};
}

void AchivementButtonTemplate::NoteEarned() {
  if (isRetired) return;
  if (!DailyTaskDraw::CanReplace(slot)) return VideoGiver::NoteEarned();
  master->RefreshTask(*this);
  isSwapEarned = true;
}

void AchivementButtonTemplate::GiveAdWatchReward() {
  NoteEarned();
  if (std::exchange(isSwapEarned, false)) return master->ShowSuccessor(*this);
  PendingPayouts::Pay(UnusedPayment::By::Video);
}

void AchivementButtonTemplate::RefreshAnimation(Callback<> callback) {
  GameObject& note = canvasGrp->Object();
  Tween::KillAll(note);
  Tween::Turn(note, kNoteFallDegrees, kNoteFadeSeconds).SetEase(Ease::InQuad).SetUnscaled();
  Tween::Fade(note, 0, kNoteFadeSeconds).SetUnscaled().OnComplete(this, [callback] { callback(); });
}

void AchivementButtonTemplate::RefreshAnimationIn(float delay) {
  GameObject& note = canvasGrp->Object();
  canvasGrp->SetAlpha(0);
  Tween::Fade(note, 1, kNoteFadeSeconds / 2).SetDelay(delay).SetUnscaled();
  Tween::PunchAngle(note, kNoteSwingDegrees, kNoteSwingSeconds, 4).SetDelay(delay).SetUnscaled();
}
