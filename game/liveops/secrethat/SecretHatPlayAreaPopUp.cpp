/*
 * Plays a run from rung 1 to the last, one hat at a time. OpenHatClick deals the items and starts
 * Pick, which lifts the hat and then either opens the game over window or flies the prize into the
 * box, closes the hats and moves up a rung. The state guards this path: hats and the exit question
 * work in Ready only, Picking covers a lift and the time after a bunny, and Over ends the play.
 * After a bunny, OnRetry goes back to Ready on the same rung.
 */
#include "game/liveops/secrethat/SecretHatPlayAreaPopUp.h"

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/liveops/panel/HintInfo.h"
#include "game/liveops/secrethat/LevelCounter.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatExitPopups.h"
#include "game/liveops/secrethat/SecretHatGameOverPopUp.h"
#include "game/liveops/secrethat/SecretHatRewardBox.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "game/liveops/secrethat/SecretHatWinPopUp.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SecretHatPlayAreaPopUp);

namespace {

constexpr std::string_view _IdleClose = "idle-closed";
constexpr std::string_view _IdleOpen = "idle-open";
constexpr std::string_view _IdleRabbit = "idle-bunny";
constexpr std::string_view _Open = "open";
constexpr std::string_view _OpenRabbit = "open-bunny";
constexpr std::string_view _Close = "close";
constexpr std::string_view _CloseRabbit = "close-bunny";

constexpr float kWiggleApartSeconds = 0.5f;
constexpr float kLiftSeconds = 0.2f;
constexpr float kSuspenseSeconds = 0.8f;
constexpr float kRevealSeconds = 0.3f;
constexpr float kRestSeconds = 1;
constexpr float kLadderDelay = 0.3f;
constexpr float kLadderDescentSeconds = 0.9f;
constexpr float kRungSeconds = 0.4f;

}  // namespace

void SecretHatPlayAreaPopUp::Describe(Description<SecretHatPlayAreaPopUp>& type) {
  using Self = SecretHatPlayAreaPopUp;
  type.Base<GamePopup>()
      .Field("PlateRewardItemImages", &Self::PlateRewardItemImages)
      .Field("hatSpine", &Self::hatSpine)
      .Field("hatButton", &Self::hatButton)
      .Field("rewardBox", &Self::rewardBox)
      .Field("tweenMovementTemplate", &Self::tweenMovementTemplate)
      .Field("glory", &Self::glory)
      .Field("heading", &Self::heading)
      .Field("sentence", &Self::sentence)
      .Field("wallet", &Self::wallet)
      .Field("takeButton", &Self::takeButton)
      .Field("LevelCounterScrollView", &Self::LevelCounterScrollView)
      .Field("SelectedLevelIndicator", &Self::SelectedLevelIndicator)
      .Call("OpenHatClick", &Self::OpenHatClick)
      .Call("ExitButttonClick", &Self::ExitButttonClick)
      .Call("LoadHuntHintOn_i_ButtonPress", &Self::LoadHuntHintOn_i_ButtonPress);
}

void SecretHatPlayAreaPopUp::Init() {
  state = State::Ready;
  wallet->SetActive(true);
  SecretHatData::Instance().LevelCounter = 1;
  ShowBunnyWarning(false);
  SecretHatRewardGenerator::Instance->ResetSecretHatData();
  rewardBox->SetRewardsInRewardBox();
  tweenMovementTemplate->Clear();
  for (int hat = 0; hat < kHats; ++hat) {
    IdleHat(hat + 1);
    PlayHatAnimation(hat, _IdleClose);
  }
  // The ladder is as long as the layout has rungs, and NextRung ends the run by that number. The
  // list must be full before ShowLadder, which indexes it by LevelCounter.
  LevelCounterAr.clear();
  for (GameObject* const rung : LevelCounterScrollView->Content()->Object().Children()) {
    LevelCounterAr.push_back(rung->Get<LevelCounter>());
    LevelCounterAr.back()->SetCounter(int(LevelCounterAr.size()));
  }
  Tween::After(this, kLadderDelay, [this] { ShowLadder(kLadderDescentSeconds); });
}

void SecretHatPlayAreaPopUp::IsFreerewardSet(bool isFree, int coinsPaid) { reports.BeginRun(isFree || coinsPaid < 1); }

void SecretHatPlayAreaPopUp::SetHatsInteractable(bool on) {
  for (const Ref<Button>& button : hatButton) button->SetInteractable(on);
}

// An idle name loops at once. Another name plays once, and the idle that matches its end is queued
// to loop after it: "open-bunny" leads to "idle-bunny", while "close" and "close-bunny" both lead
// to "idle-closed".
void SecretHatPlayAreaPopUp::PlayHatAnimation(int hat, std::string_view name) {
  const std::string_view idle = name == _Open || name == _IdleOpen           ? _IdleOpen
                                : name == _OpenRabbit || name == _IdleRabbit ? _IdleRabbit
                                                                             : _IdleClose;
  SkeletonView& view = *hatSpine[hat];
  if (name != idle) view.Play(0, name);
  Track* const resting = name == idle ? view.Play(0, idle, true) : view.Queue(0, idle, true);
  // Keeps closed hats from wiggling in step: hats 0 to 3 start 1.5, 1, 0.5 and 0 seconds into the
  // loop.
  if (resting && idle == _IdleClose) resting->time = kWiggleApartSeconds * float(kHats - 1 - hat);
}

// Asks the running animation, not the plate, so it tells whether the bunny is visible now. A plate
// can hold the bunny under a closed hat.
bool SecretHatPlayAreaPopUp::ShowsBunny(int hat) const {
  const Track* const track = hatSpine[hat]->Current(0);
  return track && (track->Name() == _IdleRabbit || track->Name() == _OpenRabbit);
}

void SecretHatPlayAreaPopUp::IdleHat(int plateNo) {
  PlateRewardItemImages.at(plateNo - 1)->Clear();
  hatButton.at(plateNo - 1)->SetInteractable(true);
}

void SecretHatPlayAreaPopUp::DownHat(int plateNo) {
  PlateRewardItemImages.at(plateNo - 1)->Object().SetActive(false);
  PlayHatAnimation(plateNo - 1, _Close);
  SetHatsInteractable(true);
}

void SecretHatPlayAreaPopUp::OpenHatClick(int plateNo) {
  // Pick indexes the arrays with plateNo - 1 unchecked, so numbers outside 1 to 4 must stop here.
  if (state != State::Ready || IsClosing() || plateNo < 1 || plateNo > kHats) return;
  // The player lifts a hat. If the game ends after this, the player gets back neither the coins that they have paid
  // here nor the free run.
  UnusedPayment::Forget();
  SecretHat::CommitFreeRun();
  state = State::Picking;
  // Forgets an exit press from before this lift, such as one made after the bunny was found.
  // Otherwise the question would follow this prize.
  wantsToLeave = false;
  SetHatsInteractable(false);
  // If the old rewards are used, the plates keep what they hold and the bunny stays in its place.
  // OnRetry relies on that when it locks only the bunny's hat.
  if (!SecretHatRewardGenerator::Instance->UseOldRewards()) DealRewards(plateNo - 1);
  Run(Pick(plateNo - 1));
}

// The picked hat gets the picked item, and the rest go to the other hats in order. If hat 2 is
// picked, hats 0, 1 and 3 take remaining items 0, 1 and 2, so the draw must bring at least three.
void SecretHatPlayAreaPopUp::DealRewards(int picked) {
  const SecretHatRewardGenerator::Draw draw = SecretHatRewardGenerator::Instance->GetReward();
  auto other = draw.remaining.begin();
  for (int hat = 0; hat < kHats; ++hat)
    PlateRewardItemImages[hat]->SetRewardItem(hat == picked ? draw.picked : *other++);
}

Routine SecretHatPlayAreaPopUp::Pick(int picked) {
  const Ref<PickPlateItem> plate = PlateRewardItemImages[picked];
  // The prize is stored before the animation, so that it is not lost if the game ends while it is
  // still on its way to the box.
  if (!plate->IsBunny()) SecretHatRewardGenerator::Instance->SavePrizesWith(plate->collectedReward);
  PlayHatAnimation(picked, plate->IsBunny() ? _OpenRabbit : _Open);
  co_await Seconds(kLiftSeconds);
  if (!plate->IsBunny()) {
    plate->Object().SetActive(true);
    glory->SetPosition(plate->Object().Position());
    glory->SetActive(true);
    AudioManager::Play(UIAudioClipEnum::PlaceTaskComplete);
  }
  co_await Seconds(kSuspenseSeconds);
  if (plate->IsBunny()) {
    ShowCaptions(false);
    PopupManager->Show<SecretHatGameOverPopUp>();
    // The state stays Picking, so neither a hat nor the exit button works until OnRetry.
    co_return;
  }
  RevealOthers(picked);
  co_await UnscaledSeconds(kRevealSeconds);
  co_await FlyIntoBox(picked);
  CloseHats();
  NextRung();
  co_await Seconds(kRestSeconds);
  // After the last rung, the win window opens and EndRun can set Over during this rest. Going back
  // to Ready would let the player lift hats again.
  if (state == State::Over) co_return;
  state = State::Ready;
  SetHatsInteractable(true);
  // This must follow the change to Ready. In Picking, ExitButttonClick would only note the wish
  // again.
  if (wantsToLeave) ExitButttonClick();
}

void SecretHatPlayAreaPopUp::RevealOthers(int picked) {
  for (int hat = 0; hat < kHats; ++hat) {
    // After a retry, the bunny's hat is still up, so it is not opened a second time.
    if (hat == picked || ShowsBunny(hat)) continue;
    const Ref<PickPlateItem> plate = PlateRewardItemImages[hat];
    PlayHatAnimation(hat, plate->IsBunny() ? _OpenRabbit : _Open);
    if (plate->IsBunny()) continue;
    reports.Add({hat, plate->collectedReward});
    Tween::After(this, kLiftSeconds, [plate] { plate->Object().SetActive(true); });
  }
}

Routine SecretHatPlayAreaPopUp::FlyIntoBox(int picked) {
  constexpr float kGrownScale = 1.1f, kGrowSeconds = 0.2f;
  constexpr float kLandedScale = 0.5f, kJumpSeconds = 0.4f, kJumpHeight = -200;
  const Ref<PickPlateItem> plate = PlateRewardItemImages[picked];
  const Ref<PickPlateItem> slot = &rewardBox->SlotFor(plate->collectedReward.itemType);
  const Ref<GameObject> flyer = &tweenMovementTemplate->Object();
  // The flyer is put on the slot for a moment, only to read that place in its own local
  // coordinates, which JumpLocal needs. Then it goes to the plate, where the flight starts.
  flyer->SetPosition(slot->Object().Position());
  const Vec3 goal = flyer->LocalPosition();
  flyer->SetPosition(plate->Object().Position());
  flyer->SetLocalScale(0);
  flyer->SetActive(true);
  tweenMovementTemplate->SetRewardItem(plate->collectedReward);
  plate->Object().SetActive(false);
  AudioManager::Play(UIAudioClipEnum::BoosterMoveStart);
  const Tween flight = Tween::Sequence(this)
                           .Append(Tween::Scale(flyer, kGrownScale, kGrowSeconds))
                           .Append(Tween::Scale(flyer, kLandedScale, kJumpSeconds))
                           .Join(Tween::JumpLocal(flyer, goal, kJumpHeight, 1, kJumpSeconds))
                           .SetUnscaled();
  co_await flight;

  SecretHatRewardGenerator::Instance->StoreWonReward(plate->collectedReward);
  // Switch the slot off first. When SetRewardsInRewardBox switches it on again, the slot plays its pop animation.
  slot->Clear();
  rewardBox->SetRewardsInRewardBox();
  AudioManager::Play(UIAudioClipEnum::BoosterHit);
  tweenMovementTemplate->Clear();
  takeButton->SetActive(true);
}

void SecretHatPlayAreaPopUp::CloseBehindCurtain() {
  constexpr float kFallSeconds = 1;
  constexpr float kOpenSeconds = 0.7f;
  Tween::After(this, kFallSeconds, [this] { ClosePlayAreaPopup(); });
  const Ref<GameObject> curtain = GameObject::Spawn("secrethat/curtain", PopupManager->DefaultCanvas());
  // These two tweens belong to the curtain, not to this window, which closes after 1 second. The
  // curtain opens at that moment and is destroyed at 1.7 seconds.
  Tween::After(curtain, kFallSeconds, [curtain] { curtain->GetFirstBelow<SkeletonView>()->Play(0, "Exit"); });
  Tween::After(curtain, kFallSeconds + kOpenSeconds, [curtain] { curtain->Destroy(); });
}

void SecretHatPlayAreaPopUp::CloseHats() {
  glory->SetActive(false);
  for (int hat = 0; hat < kHats; ++hat) {
    PlayHatAnimation(hat, ShowsBunny(hat) ? _CloseRabbit : _Close);
    PlateRewardItemImages[hat]->Object().SetActive(false);
  }
}

void SecretHatPlayAreaPopUp::NextRung() {
  SecretHatData& run = SecretHatData::Instance();
  // On the last rung the counter is not raised, so it does not point past the ladder.
  if (run.LevelCounter >= int(LevelCounterAr.size())) {
    SecretHatReports::EventComplete();
    PopupManager->Show<SecretHatWinPopUp>();
    return;
  }
  ++run.LevelCounter;
  run.isPlayAgain = false;
  ShowBunnyWarning(!SecretHatRewardGenerator::IsSafe(run.LevelCounter));
  ShowLadder(kRungSeconds);
}

void SecretHatPlayAreaPopUp::ShowLadder(float seconds) {
  constexpr float kPlaceInView = 0.6f;
  const int played = SecretHatData::Instance().LevelCounter;
  for (int n = 1; n <= played; ++n) LevelCounterAr[n - 1]->SetCounter(n);
  GameObject& rung = LevelCounterAr[played - 1]->Object();
  LevelCounterScrollView->Show(*rung.Get<Rect>(), kPlaceInView, seconds);
  // Make the marker a child of the rung, so that it scrolls with the ladder.
  SelectedLevelIndicator->SetParent(&rung, SelectedLevelIndicator->IsActive() ? Keep::World : Keep::Local);
  SelectedLevelIndicator->SetActive(true);
  // A marker that was already visible has kept its place on the screen, so it glides from the old
  // rung to the new one.
  Tween::MoveAnchored(SelectedLevelIndicator, {}, kRungSeconds).SetEase(Ease::OutBack);
}

void SecretHatPlayAreaPopUp::OnRetry() {
  ShowCaptions(true);
  state = State::Ready;
  // All hats are off since OpenHatClick. Every hat but the bunny's comes back, so the same bunny
  // can't be lifted twice.
  for (int hat = 0; hat < kHats; ++hat) hatButton[hat]->SetInteractable(!PlateRewardItemImages[hat]->IsBunny());
}

void SecretHatPlayAreaPopUp::EndRun() {
  state = State::Over;
  ShowCaptions(false);
  wallet->SetActive(false);
}

void SecretHatPlayAreaPopUp::ShowCaptions(bool shown) {
  heading->SetActive(shown);
  takeButton->SetActive(shown);
}

void SecretHatPlayAreaPopUp::ShowBunnyWarning(bool hides) { sentence->SetTerm(hides ? "hat.pick" : "hat.pick.safe"); }

void SecretHatPlayAreaPopUp::ExitButttonClick() {
  wantsToLeave = state == State::Picking;
  if (state != State::Ready || IsClosing()) return;
  if (SecretHatRewardGenerator::Instance->GetWonRewardList().empty()) {
    PopupManager->Show<SecretHatExitPopup>();
  } else {
    PopupManager->Show<SecretHatExitAndClaimPopup>();
  }
}

void SecretHatPlayAreaPopUp::OnEscapePressed() {
  // The back key first closes an open hint page; only without one does it ask about leaving.
  if (!TempHintContainer || !TempHintContainer->Object().IsActive()) return ExitButttonClick();
  TempHintContainer->Object().SetActive(false);
}

void SecretHatPlayAreaPopUp::LoadHuntHintOn_i_ButtonPress() {
  if (!TempHintContainer) {
    GameObject* const page = GameObject::Spawn("PickPlate/PickPlateHint", &Object());
    // Without a page, the handle stays empty and the next press tries again. Once made, the page
    // is kept and shown again.
    if (!page) return;
    TempHintContainer = page->Get<HintInfo>();
  }
  TempHintContainer->ShowHint();
}

void SecretHatPlayAreaPopUp::OnDestroyed() {
  reports.SendEntries();
  GamePopup::OnDestroyed();
}
