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

// One card of the episode list: the guest, and the one button that fits how far story and download have come. Its
// number is that of its area. Template: mansion/episode-card.
class MansionEpisodeAbout final : public Component, public I_EpisodeCard {
 public:
  enum class ButtonState { Help, Download, Finished, Locked, SideButtonDownload, DownloadRunning };

  static void Describe(Description<MansionEpisodeAbout>& type);
  static bool IsEpisodeCompleted(int number);
  static bool IsEpisodeUnlockedInData(int number);
  static bool IsEpisodeTaskUnlockedInData(int number);
  static bool IsAreaLocallyCached(int number);

  // `IsLockedTask` hears whether the card ended locked; not while its download runs.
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

  // For developers.
  void TestIncreaseArea();
  void TestDecreaseArea();
  // Only writes a log line.
  void OpenDownload();

 private:
  void ShowDetails(const CharactersInfoHolder::EpisodeDetails& details);
  // Before or after the guest's make-over.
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
