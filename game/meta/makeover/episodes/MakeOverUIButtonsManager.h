#pragma once

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Button;
class Image;
class MakeoverEpisodeController;
class Text;
struct MainTask;

// One of the three view buttons.
struct MakeOverUIButtonViewClass {
  static void Describe(Description<MakeOverUIButtonViewClass>& type);

  Ref<Image> lockedImage;
  Ref<Image> ButtonImage;
  Ref<Image> ButtonBackImage;
  Ref<Button> button;
  Ref<Text> buttonText;
  Ref<GameObject> LockedMsg;
};

// The buttons to salon, dressing room and room, where the player changes what he has chosen. In the story's own episode
// each stays locked until its first choice has been made.
class MakeOverUIButtonsManager final : public Component {
 public:
  static constexpr Color PurpleColor{0.9686275f, 0.4235294f, 0.254902f, 1};
  static constexpr Color DullColor{0.58f, 0.61f, 0.74f, 1};

  static inline Ref<MakeOverUIButtonsManager> instance;

  static void Describe(Description<MakeOverUIButtonsManager>& type);
  static bool IsActiveEpisodeIsLatest();
  static bool IsSaloonHintShowen();
  // Not while the HUD is away or a popup is open.
  static bool CanOpenView();
  // The room view, with this thing selected.
  static void OpenRoomTask(int MainTaskID);

  void InitializeUIButtons();
  void SetButtonUIView(const MakeOverUIButtonViewClass& View, bool isUnlocked) const;
  void ShowLockedMsg(const MakeOverUIButtonViewClass& View);
  // Points at the parlour, once, while it is the only room that is open.
  void CanShowSaloonIndication();

  bool IsSalonUnlocked() const { return isSalonUnlocked || !IsActiveEpisodeIsLatest(); }
  bool IsDressupUnlocked() const { return isDressUpUnlocked || !IsActiveEpisodeIsLatest(); }
  bool IsRoomUnlocked() const { return isDecorationUnlocked || !IsActiveEpisodeIsLatest(); }

  void SalonButtonClick();
  void DressUpButtonClick();
  void RoomButtonClicked();

  // Setting the state of a button does not paint it.
  void SetSalonButtonState(bool value) { isSalonUnlocked = value; }
  void SetDressupButtonState(bool value) { isDressUpUnlocked = value; }
  void SetDecorationButtonState(bool value) { isDecorationUnlocked = value; }

  // For developers.
  void MakeSalonUnlocked() { SetAndPaint(isSalonUnlocked, true); }
  void MakeSalonLocked() { SetAndPaint(isSalonUnlocked, false); }
  void MakeRoomUnlockedForTest() { SetAndPaint(isDecorationUnlocked, true); }
  void MakeRoomLockedForTest() { SetAndPaint(isDecorationUnlocked, false); }

  void OnCreated() override { instance = this; }
  void OnStart() override { InitializeUIButtons(); }

 private:
  static constexpr float kLockedMessageSeconds = 2;

  static const MainTask* TaskToOpen(int (MakeoverEpisodeController::*firstOpen)() const);
  static void EnterView(const MainTask& task);
  static void OpenScroll(const MainTask& task, int selectedTaskId);
  void SetAndPaint(bool& flag, bool value);

  SpritePtr UnlockedButtonSprite;
  SpritePtr LockedButtonSprite;
  Ref<GameObject> FirstIndication;
  MakeOverUIButtonViewClass SalonButtonView;
  MakeOverUIButtonViewClass DressUpButtonView;
  MakeOverUIButtonViewClass RoomButtonView;
  bool isDecorationUnlocked = false;
  bool isDressUpUnlocked = false;
  bool isSalonUnlocked = false;
};
