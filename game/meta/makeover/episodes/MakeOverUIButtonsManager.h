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

// One of the three buttons that open a view: salon, dressing room or room.
struct MakeOverUIButtonViewClass {
  static void Describe(Description<MakeOverUIButtonViewClass>& type);

  Ref<Image> lockedImage;
  Ref<Image> ButtonImage;
  Ref<Image> ButtonBackImage;
  Ref<Button> button;
  Ref<Text> buttonText;
  Ref<GameObject> LockedMsg;
};

// The three buttons on the main screen that open the salon, the dressing room and the room. There the player can change
// earlier choices. In the story's present episode, a button is locked until the first choice of its view has been made.
class MakeOverUIButtonsManager final : public Component {
 public:
  static constexpr Color PurpleColor{0.9686275f, 0.4235294f, 0.254902f, 1};
  static constexpr Color DullColor{0.58f, 0.61f, 0.74f, 1};

  static inline Ref<MakeOverUIButtonsManager> instance;

  static void Describe(Description<MakeOverUIButtonsManager>& type);
  static bool IsActiveEpisodeIsLatest();
  static bool IsSaloonHintShowen();
  // False while the HUD is hidden, while a popup is open, and until the episode shows its saved look.
  static bool CanOpenView();
  // Opens the room view with the choices of this task.
  static void OpenRoomTask(int MainTaskID);

  void InitializeUIButtons();
  void SetButtonUIView(const MakeOverUIButtonViewClass& View, bool isUnlocked) const;
  void ShowLockedMsg(const MakeOverUIButtonViewClass& View);
  // Shows a hint on the salon button while it is the only unlocked one, until the player has pressed it.
  void CanShowSaloonIndication();

  bool IsSalonUnlocked() const { return isSalonUnlocked || !IsActiveEpisodeIsLatest(); }
  bool IsDressupUnlocked() const { return isDressUpUnlocked || !IsActiveEpisodeIsLatest(); }
  bool IsRoomUnlocked() const { return isDecorationUnlocked || !IsActiveEpisodeIsLatest(); }

  void SalonButtonClick();
  void DressUpButtonClick();
  void RoomButtonClicked();

  // These three only store the state. Call InitializeUIButtons to show it on the buttons.
  void SetSalonButtonState(bool value) { isSalonUnlocked = value; }
  void SetDressupButtonState(bool value) { isDressUpUnlocked = value; }
  void SetDecorationButtonState(bool value) { isDecorationUnlocked = value; }

  // These four are for developers.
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
