/*
 * Runs one episode's card: it derives a state (locked, download, downloading, running or finished)
 * from the story's progress and from what is on the device, and sets picture, padlock and button
 * to match. InitThisEpisode is the way in, and it runs again after an unlock animation or a
 * finished download, so the state is worked out anew instead of being patched. The card needs
 * EpisodesAvailableInGame::Instance for its details, and shares the set LockedEpisodesIds with it
 * to know which unlock animations are still to be played.
 */
#include "game/meta/mansion/episodes/MansionEpisodeAbout.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/mansion/episodes/EpisodesAvailableInGame.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/helpers/LockUnlockAnimation.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/BundleDownloadPopup.h"

REGISTER(MansionEpisodeAbout);

namespace {

constexpr Vec2 kFinishMask{236, 362};
constexpr float kMaskSeconds = 1;
// Counted from the start of the animation. The mask is fully open after 1 second, so the finished
// picture stands for 2 more before the button changes.
constexpr float kFinishedAfter = 3;
constexpr float kUnlockAfter = 2;
constexpr float kCardBlockSeconds = 2;

void BlockForCardAnimation() {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->BlockUiInteraction(true, kCardBlockSeconds);
}

void ShowAboutLine(Text& line, const std::string& term) {
  // Switches the parent, so an empty line disappears together with whatever else is in its row.
  line.Object().Parent()->SetActive(!term.empty());
  if (!term.empty()) line.SetTerm(term);
}

// True if `episode` is the last one and the story is over. IsEpisodeCompleted recognises all others by the next area
// being active.
bool IsStoryToldAt(int episode) {
  const Ref<QuestTaskController> story = QuestTaskController::Instance;
  return story && story->ActiveEpisodeNo() == episode && story->IsStoryOver();
}

}  // namespace

void MansionEpisodeAbout::Describe(Description<MansionEpisodeAbout>& type) {
  using Self = MansionEpisodeAbout;
  type.Field("ImageRenderersToLock", &Self::ImageRenderersToLock)
      .Field("TextRenderersToLock", &Self::TextRenderersToLock)
      .Field("CharacterName", &Self::CharacterName)
      .Field("EpisodeName", &Self::EpisodeName)
      .Field("CharacterAboutInfoText1", &Self::CharacterAboutInfoText1)
      .Field("CharacterAboutInfoText2", &Self::CharacterAboutInfoText2)
      .Field("CharacterAboutInfoText3", &Self::CharacterAboutInfoText3)
      .Field("finishParticle", &Self::finishParticle)
      .Field("finishMask", &Self::finishMask)
      .Field("WhenTaskNotDoneForEpisodeUnlock", &Self::WhenTaskNotDoneForEpisodeUnlock)
      .Field("HelpButton", &Self::HelpButton)
      .Field("DownloadButton", &Self::DownloadButton)
      .Field("DownloadingButton", &Self::DownloadingButton)
      .Field("FinishButton", &Self::FinishButton)
      .Field("LockedButton", &Self::LockedButton)
      .Field("CharacterImage", &Self::CharacterImage)
      .Field("CharacterFinishImage", &Self::CharacterFinishImage)
      .Field("guestAsChosen", &Self::guestAsChosen)
      .Field("ButtonImage", &Self::ButtonImage)
      .Field("LockImage", &Self::LockImage)
      .Field("LockUnlockAnimation", &Self::LockUnlockAnimation)
      .Field("Dwonloadview", &Self::Dwonloadview)
      .Call("OnHelpButtonClick", &Self::OnHelpButtonClick)
      .Call("OnFinishButtonClicked", &Self::OnFinishButtonClicked)
      .Call("OnLockButtonClick", &Self::OnLockButtonClick)
      .Call("OnDownloadButtonClick", &Self::OnDownloadButtonClick)
      .Call("OnDownloadingButtonClick", &Self::OnDownloadingButtonClick)
      .Call("TestIncreaseArea", &Self::TestIncreaseArea)
      .Call("TestDecreaseArea", &Self::TestDecreaseArea)
      .Call("OpenDownload", &Self::OpenDownload);
}

void MansionEpisodeAbout::OnEnabled() {
  // Success and failure share one handler, because FollowDownload looks up the state itself.
  for (Event<>* const ended : {&GameDelegates::onAnyAreaDownloaded, &GameDelegates::onAnyAreaDownloadFailed}) {
    ended->AddWhileEnabled(this, &MansionEpisodeAbout::FollowDownload);
  }
}

bool MansionEpisodeAbout::IsEpisodeCompleted(int number) {
  // With area 4 active, episodes 1 to 3 are completed. Episode 4 is completed only when the story
  // is over.
  return number < MyAssetBundleManager::ActiveArea() || IsStoryToldAt(number);
}

// Includes the completed episodes: with area 4 active, 1 to 4 are unlocked.
bool MansionEpisodeAbout::IsEpisodeUnlockedInData(int number) { return MyAssetBundleManager::ActiveArea() >= number; }

bool MansionEpisodeAbout::IsEpisodeTaskUnlockedInData(int number) {
  // This number is stored apart from the active area, so an episode can be unlocked before its
  // tasks are. OnHelpButtonClick therefore checks both.
  return MyDB::GetIntData(DBKeys::StoryEpisodeNo) >= number;
}

bool MansionEpisodeAbout::IsAreaLocallyCached(int number) {
  return MyAssetBundleManager::instance->IsAreaLocallyCached(number);
}

void MansionEpisodeAbout::InitThisEpisode(int number, const Callback<bool>& IsLockedTask, bool isCompleteAnimationPlay,
                                          int newAreaIndex) {
  const auto* const details = EpisodesAvailableInGame::Instance->GetEpisodeDetails(number);
  // Leaves the card untouched: EpisodeID is not set and IsLockedTask is not called.
  if (!details) return Log::Error(number - 1, " Is null");
  // Has to come before ShowDetails and ChooseState, which read it.
  EpisodeID = number;
  ShowDetails(*details);
  // Show the finished guest even if the episode isn't on this device yet. The player has done the make-over already.
  ShowFace(IsEpisodeCompleted(number));
  if (IsEpisodeCompleted(number)) MakeoverStage::ShowGuestAsChosen(*guestAsChosen, number);
  // While the download runs, no lock is reported and no unlock animation starts. FollowDownload
  // calls this method again when it has ended.
  if (MyAssetBundleManager::instance->IsEpisodeDownloadRunning(number)) return SetDownloadingRunningState();

  // newAreaIndex is the episode that has just opened, so the finished one is the card before it: a
  // value of 4 animates card 3.
  ChooseState(isCompleteAnimationPlay && newAreaIndex == number + 1);
  // The state methods only enable or disable the LockImage component. If its object is inactive in
  // the tree, the card counts as having no padlock.
  const bool hasPadlock = LockImage->Object().IsActiveInTree();
  // The player has seen this card locked, but ChooseState has just opened it. The padlock is put
  // back so that the animation has something to unlock.
  if (EpisodesAvailableInGame::LockedEpisodesIds.contains(number) && hasPadlock && !LockImage->IsEnabled()) {
    SendOpenEvent();
    SetLockState();
    UnlockIt(number);
  }
  // During the unlock animation this still reports a lock. The id thus stays in the set until the
  // animation is over, and a card rebuilt before then plays it again.
  IsLockedTask(hasPadlock && LockImage->IsEnabled());
}

void MansionEpisodeAbout::ShowDetails(const CharactersInfoHolder::EpisodeDetails& details) {
  CharacterName->SetTerm(details.CharacterName);
  CharacterImage->SetSprite(details.CharacterSprite);
  CharacterFinishImage->SetSprite(details.CharacterFinishSprite);
  EpisodeName->SetTerm(details.EpisodeName, EpisodeID);
  ShowAboutLine(*CharacterAboutInfoText1, details.CharacterAboutInfo1);
  ShowAboutLine(*CharacterAboutInfoText2, details.CharacterAboutInfo2);
  ShowAboutLine(*CharacterAboutInfoText3, details.CharacterAboutInfo3);
}

void MansionEpisodeAbout::ShowFace(bool isFinished) {
  // The mask's width uncovers the finished picture: 0 hides it and 236 shows it whole. The height
  // stays the same.
  finishMask->SetSize({isFinished ? kFinishMask.x : 0, kFinishMask.y});
  CharacterImage->Object().SetActive(!isFinished);
}

// The order of the checks decides. With area 4 active, a cached episode 2 is finished and a cached
// episode 4 is running. If either is not on the device but can be downloaded, it gets the download
// button, even though episode 2 is completed. Episode 5 stays locked, with or without a download.
void MansionEpisodeAbout::ChooseState(bool wasJustFinished) {
  const bool isCached = IsAreaLocallyCached(EpisodeID);
  if (isCached && IsEpisodeCompleted(EpisodeID)) return wasJustFinished ? FinishIt() : SetFinishedState();
  if (isCached && EpisodeID == MyAssetBundleManager::ActiveArea()) return SetRunningState();
  if (!MyAssetBundleManager::instance->IsDownloadableArea(EpisodeID)) return SetLockState();
  // A cached episode that gets this far lies ahead of the active area, because completed and
  // active ones have returned above.
  if (isCached || !IsEpisodeUnlockedInData(EpisodeID)) return SetLockAndDownloadState();
  SendOpenEvent();
  SetDownloadState();
}

void MansionEpisodeAbout::SetDownloadingRunningState() {
  ChangeDownloadButtonState(ButtonState::DownloadRunning);
  // An episode that is downloaded ahead of the story keeps its padlock.
  if (IsEpisodeUnlockedInData(EpisodeID)) LockImage->SetEnabled(false);
}

void MansionEpisodeAbout::SetRunningState() {
  SetOpenState(ButtonState::Help);
  ShowFace(false);
}

void MansionEpisodeAbout::SetFinishedState() {
  SetOpenState(ButtonState::Finished);
  ShowFace(true);
}

void MansionEpisodeAbout::SetDownloadState() { SetOpenState(ButtonState::Download); }

void MansionEpisodeAbout::SetLockState() {
  ChangeButtonToLocked();
  LockImage->SetEnabled(true);
  LockIt();
}

void MansionEpisodeAbout::SetLockAndDownloadState() {
  SetLockState();
  ChangeButtonToDownload();
}

void MansionEpisodeAbout::SetOpenState(ButtonState state) {
  ChangeDownloadButtonState(state);
  LockImage->SetEnabled(false);
  // StartDownload hides this image, so each open state has to show it again.
  ButtonImage->Object().SetActive(true);
}

void MansionEpisodeAbout::ChangeDownloadButtonState(ButtonState state) {
  // Remembered for FollowDownload, which reacts only on cards that show a running download. The
  // comparisons below leave no more than one button visible.
  _ButtonState = state;
  HelpButton->SetActive(state == ButtonState::Help);
  DownloadButton->SetActive(state == ButtonState::Download);
  DownloadingButton->SetActive(state == ButtonState::DownloadRunning);
  FinishButton->SetActive(state == ButtonState::Finished);
  LockedButton->SetActive(state == ButtonState::Locked);
}

void MansionEpisodeAbout::SetGrey(float share) {
  for (const Ref<Image>& image : ImageRenderersToLock) image->SetGrey(share);
  for (const Ref<Text>& text : TextRenderersToLock) text->SetGrey(share);
}

void MansionEpisodeAbout::FinishIt() {
  // Sets the mask's width back to 0, so that the tween below can open it from nothing to 236.
  SetRunningState();
  BlockForCardAnimation();
  Tween::Size(finishMask, kFinishMask, kMaskSeconds);
  finishParticle->SetActive(true);
  // The particles and the running look last for 3 seconds. Only then does the card get its finish
  // button, although touches are blocked for just the first 2.
  Tween::After(this, kFinishedAfter, [this] {
    SetFinishedState();
    finishParticle->SetActive(false);
  });
}

void MansionEpisodeAbout::UnlockIt(int number) {
  BlockForCardAnimation();
  const auto onUnlocked = [this, number] {
    // The id must be removed before InitThisEpisode, which would otherwise find it and start the
    // same animation over and over.
    EpisodesAvailableInGame::LockedEpisodesIds.erase(number);
    InitThisEpisode(number);
  };
  // The padlock stays visible for 2 seconds before it opens, so that the player notices it.
  Tween::After(this, kUnlockAfter, [this, onUnlocked] {
    UnlockIt();
    AudioManager::Play(UIAudioClipEnum::NewItems);
    LockUnlockAnimation->PerformUnlockAnimation({this, onUnlocked});
  });
}

void MansionEpisodeAbout::OnHelpButtonClick() {
  if (!IsEpisodeUnlockedInData(EpisodeID) || !IsAreaLocallyCached(EpisodeID)) return;
  // Listeners are told whether or not the tasks are unlocked. Only opening the episode depends on
  // that.
  WhenTaskNotDoneForEpisodeUnlock.Raise();
  if (IsEpisodeTaskUnlockedInData(EpisodeID)) OpenEpisode(false);
}

void MansionEpisodeAbout::OpenEpisode(bool IsHidePopupManager) {
  if (IsHidePopupManager) EpisodesAvailableInGame::Instance->HideTasksPopup();
  // Without the manager no episode opens, but the popup has already been hidden if that was asked
  // for.
  if (const Ref<MakeoverAllEpisodeManager> episodes = MakeoverAllEpisodeManager::Instance) {
    episodes->OpenEpisode(EpisodeID, MakeOverSceneViewType::Room, false);
  }
}

void MansionEpisodeAbout::GiveLockedMsg() {
  Log::Info("Episode is Locked");
  ToastMessageController::Show("episode.locked.hint");
}

void MansionEpisodeAbout::OnDownloadButtonClick() {
  if (!GameHelpers::IsInternetConnected()) return BundleDownloadPopup::NoInternetToast();
  StartDownload();
}

void MansionEpisodeAbout::OnDownloadingButtonClick() { Log::Info("Downloading...."); }

void MansionEpisodeAbout::StartDownload() {
  // The download view takes the place of the button and its image. SetOpenState brings them back
  // when the download has ended and the card is open.
  DownloadButton->SetActive(false);
  ButtonImage->Object().SetActive(false);
  if (!Dwonloadview) return;
  Dwonloadview->TurnOnDownloadView();
  Dwonloadview->StartDownload({this, &MansionEpisodeAbout::OnDownloadEnded});
}

void MansionEpisodeAbout::OnDownloadEnded(bool hasArrived) {
  if (!hasArrived) {
    // Offers the download again, so the player can retry.
    SetDownloadState();
    Dwonloadview->TurnOffDownloadView();
    return Log::Info("Dwonload Failed");
  }
  Log::Info("DwonloadSuccess");
  // Other cards hear this through FollowDownload. The card that started the download does not
  // react there, since StartDownload leaves _ButtonState unchanged.
  GameDelegates::RaiseOnAnyAreaDownloadedEvent();
  // The list is built again only when the active area has arrived. Any other card must show its new button itself.
  InitThisEpisode(EpisodeID);
}

// Shows the new button when a download has ended that was running before this card was created.
void MansionEpisodeAbout::FollowDownload() {
  // The event may concern any area, so the card checks whether its own download is still running.
  const bool isRunning = MyAssetBundleManager::instance->IsEpisodeDownloadRunning(EpisodeID);
  if (_ButtonState == ButtonState::DownloadRunning && !isRunning) InitThisEpisode(EpisodeID);
}

void MansionEpisodeAbout::SendOpenEvent() {
  // Sends the event once per card, though both ChooseState and the unlock branch of
  // InitThisEpisode can ask for it.
  if (std::exchange(isOpenEventCalled, true)) return;
  ByteBrewEvents::DownloadEvent(
      {{"Pop-up", "Open"}, {"Internet", InternetChecker::IsConnectedtoInternet() ? "True" : "False"}});
  // Replaces the popup's callback. It is bound to the popup and CloseCallBack uses nothing of the
  // card, so it still works after the cards have been rebuilt.
  if (TasksPopup* const popup = Object().GetAbove<TasksPopup>()) popup->Data.Callback = {popup, &CloseCallBack};
}

void MansionEpisodeAbout::CloseCallBack() {
  ByteBrewEvents::DownloadEvent({{"Pop-up", "Close"}, {"Download", "NotDownload"}, {"DownloadMin", "0"}});
}

std::shared_ptr<const Sprite> MansionEpisodeAbout::GetCharacterImage() const { return CharacterImage->GetSprite(); }

// Changes only the stored number; the cards are not built again here.
void MansionEpisodeAbout::TestIncreaseArea() {
  MyDB::SETDATA(DBKeys::ActiveAreaNo, MyAssetBundleManager::ActiveArea() + 1);
}

void MansionEpisodeAbout::TestDecreaseArea() {
  MyDB::SETDATA(DBKeys::ActiveAreaNo, MyAssetBundleManager::ActiveArea() - 1);
}

void MansionEpisodeAbout::OpenDownload() { Log::Info("Open Downlaod Popup"); }
