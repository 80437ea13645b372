#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/meta/mansion/episodes/CharactersInfoHolder.h"
#include "game/startup/delivery/screens/EpsiodeDownloadInsideTaskPopup.h"

class Image;
class LockUnlockAnimation;
class Rect;
class Text;
struct Sprite;

// One card of the episode list. Shows the guest, and the button that fits the progress of the story and of the
// download. Episode and area have the same number. Template: mansion/episode-card.
class MansionEpisodeAbout final : public Component, public I_EpisodeCard {
 public:
  enum class ButtonState { Help, Download, Finished, Locked, SideButtonDownload, DownloadRunning };

  static void Describe(Description<MansionEpisodeAbout>& type);
  static bool IsEpisodeCompleted(int number);
  static bool IsEpisodeUnlockedInData(int number);
  static bool IsEpisodeTaskUnlockedInData(int number);
  static bool IsAreaLocallyCached(int number);

  // Fills the card. Tells `IsLockedTask` whether the card is locked, but not while the episode is being downloaded. If
  // `isCompleteAnimationPlay` is true, the card before `newAreaIndex` shows how it is finished.
  void InitThisEpisode(int EpisodeID, const Callback<bool>& IsLockedTask = {}, bool isCompleteAnimationPlay = false,
                       int newAreaIndex = 0);
  int GetEpisodeID() const override { return EpisodeID; }
  ButtonState State() const { return _ButtonState; }
  std::shared_ptr<const Sprite> GetCharacterImage() const;

  void OnHelpButtonClick();
  void OnFinishButtonClicked() { OpenEpisode(true); }
  void OnLockButtonClick() { GiveLockedMsg(); }
  void OnDownloadButtonClick();
  void OnDownloadingButtonClick();

  void ChangeButtonToDownload() { _ButtonState = ButtonState::SideButtonDownload; }
  void ChangeButtonToLocked() { ChangeDownloadButtonState(ButtonState::Locked); }

  // For developers: these two change the active area.
  void TestIncreaseArea();
  void TestDecreaseArea();
  // Only writes a log line.
  void OpenDownload();

  void OnEnabled() override;

 private:
  void ShowDetails(const CharactersInfoHolder::EpisodeDetails& details);
  // Shows the guest as before the make-over, or as after it if `isFinished` is true.
  void ShowFace(bool isFinished);
  void ChooseState(bool wasJustFinished);
  void SetDownloadingRunningState();
  void SetRunningState();
  void SetFinishedState();
  void SetDownloadState();
  void SetLockState();
  void SetLockAndDownloadState();
  void SetOpenState(ButtonState state);
  void ChangeDownloadButtonState(ButtonState state);
  void LockIt() { SetGrey(1); }
  void UnlockIt() { SetGrey(0); }
  void SetGrey(float share);
  void UnlockIt(int number);
  void FinishIt();
  void OpenEpisode(bool IsHidePopupManager);
  void GiveLockedMsg();
  void StartDownload();
  void OnDownloadEnded(bool hasArrived);
  void FollowDownload();
  void SendOpenEvent();
  static void CloseCallBack();

  std::vector<Ref<Image>> ImageRenderersToLock;
  std::vector<Ref<Text>> TextRenderersToLock;
  Ref<Text> CharacterName;
  Ref<Text> EpisodeName;
  Ref<Text> CharacterAboutInfoText1;
  Ref<Text> CharacterAboutInfoText2;
  Ref<Text> CharacterAboutInfoText3;
  Ref<GameObject> finishParticle;
  Ref<Rect> finishMask;
  Calls<> WhenTaskNotDoneForEpisodeUnlock;
  Ref<GameObject> HelpButton;
  Ref<GameObject> DownloadButton;
  Ref<GameObject> DownloadingButton;
  Ref<GameObject> FinishButton;
  Ref<GameObject> LockedButton;
  Ref<Image> CharacterImage;
  Ref<Image> CharacterFinishImage;
  Ref<GameObject> guestAsChosen;
  Ref<Image> ButtonImage;
  Ref<Image> LockImage;
  Ref<::LockUnlockAnimation> LockUnlockAnimation;
  Ref<EpsiodeDownloadInsideTaskPopup> Dwonloadview;
  int EpisodeID = 0;
  ButtonState _ButtonState = ButtonState::Help;
  bool isOpenEventCalled = false;
};
