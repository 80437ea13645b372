#include "game/meta/makeover/episodes/MakeOverUIButtonsManager.h"

#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/makeover/characters/CameraController.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/Drawer.h"

REGISTER(MakeOverUIButtonsManager);

void MakeOverUIButtonViewClass::Describe(Description<MakeOverUIButtonViewClass>& type) {
  type.Field("lockedImage", &MakeOverUIButtonViewClass::lockedImage)
      .Field("ButtonImage", &MakeOverUIButtonViewClass::ButtonImage)
      .Field("ButtonBackImage", &MakeOverUIButtonViewClass::ButtonBackImage)
      .Field("button", &MakeOverUIButtonViewClass::button)
      .Field("buttonText", &MakeOverUIButtonViewClass::buttonText)
      .Field("LockedMsg", &MakeOverUIButtonViewClass::LockedMsg);
}

void MakeOverUIButtonsManager::Describe(Description<MakeOverUIButtonsManager>& type) {
  type.Field("UnlockedButtonSprite", &MakeOverUIButtonsManager::UnlockedButtonSprite)
      .Field("LockedButtonSprite", &MakeOverUIButtonsManager::LockedButtonSprite)
      .Field("FirstIndication", &MakeOverUIButtonsManager::FirstIndication)
      .Field("SalonButtonView", &MakeOverUIButtonsManager::SalonButtonView)
      .Field("DressUpButtonView", &MakeOverUIButtonsManager::DressUpButtonView)
      .Field("RoomButtonView", &MakeOverUIButtonsManager::RoomButtonView)
      .Call("SalonButtonClick", &MakeOverUIButtonsManager::SalonButtonClick)
      .Call("DressUpButtonClick", &MakeOverUIButtonsManager::DressUpButtonClick)
      .Call("RoomButtonClicked", &MakeOverUIButtonsManager::RoomButtonClicked)
      .Call("MakeSalonUnlocked", &MakeOverUIButtonsManager::MakeSalonUnlocked)
      .Call("MakeSalonLocked", &MakeOverUIButtonsManager::MakeSalonLocked)
      .Call("MakeRoomUnlockedForTest", &MakeOverUIButtonsManager::MakeRoomUnlockedForTest)
      .Call("MakeRoomLockedForTest", &MakeOverUIButtonsManager::MakeRoomLockedForTest);
}

bool MakeOverUIButtonsManager::IsActiveEpisodeIsLatest() {
  const Ref<MakeoverEpisodeController> episode = MakeoverEpisodeController::Instance;
  return !episode || episode->EpisodeID == MyDB::GetIntData(DBKeys::ActiveEpisodeNo);
}

bool MakeOverUIButtonsManager::IsSaloonHintShowen() { return MyDB::GetIntData(DBKeys::isSaloonHintShowen) == 1; }

void MakeOverUIButtonsManager::InitializeUIButtons() {
  SetButtonUIView(SalonButtonView, IsSalonUnlocked());
  SetButtonUIView(DressUpButtonView, IsDressupUnlocked());
  SetButtonUIView(RoomButtonView, IsRoomUnlocked());
  const bool isAnyUnlocked = IsSalonUnlocked() || IsDressupUnlocked() || IsRoomUnlocked();
  if (isAnyUnlocked || !Object().Get<Drawer>()->IsOpen()) {
    Object().Get<Animator>()->Play(isAnyUnlocked ? "Unlocked" : "Locked");
  }
  CanShowSaloonIndication();
}

void MakeOverUIButtonsManager::SetAndPaint(bool& flag, bool value) {
  flag = value;
  InitializeUIButtons();
}

void MakeOverUIButtonsManager::SetButtonUIView(const MakeOverUIButtonViewClass& View, bool isUnlocked) const {
  const Color color = isUnlocked ? PurpleColor : DullColor;
  View.lockedImage->SetEnabled(!isUnlocked);
  if (View.buttonText) View.buttonText->SetColor(color);
  View.ButtonImage->SetColor(color);
  View.ButtonBackImage->SetSprite(isUnlocked ? UnlockedButtonSprite : LockedButtonSprite);
}

void MakeOverUIButtonsManager::ShowLockedMsg(const MakeOverUIButtonViewClass& View) {
  GameObject& message = *View.LockedMsg;
  if (message.IsActive()) return;
  message.SetActive(true);
  Tween::After(message, kLockedMessageSeconds, [&message] { message.SetActive(false); });
}

void MakeOverUIButtonsManager::CanShowSaloonIndication() {
  const bool isOnlyOne = IsActiveEpisodeIsLatest() && isSalonUnlocked && !isDressUpUnlocked && !isDecorationUnlocked;
  FirstIndication->SetActive(isOnlyOne && !IsSaloonHintShowen());
}

void MakeOverUIButtonsManager::SalonButtonClick() {
  if (!IsSalonUnlocked()) return ShowLockedMsg(SalonButtonView);
  const MainTask* const task = TaskToOpen(&MakeoverEpisodeController::GetSaloonChoiceTaskID);
  if (!task) return;
  FirstIndication->SetActive(false);
  MyDB::SETDATA(DBKeys::isSaloonHintShowen, 1);
  EnterView(*task);
  OpenScroll(*task, task->MainTaskID);
  DebugClass::DebugErrorMessage("OpenSalonView");
}

void MakeOverUIButtonsManager::DressUpButtonClick() {
  if (!IsDressupUnlocked()) return ShowLockedMsg(DressUpButtonView);
  const MainTask* const task = TaskToOpen(&MakeoverEpisodeController::GetDressUpChoiceTaskID);
  if (!task) return;
  EnterView(*task);
  // Open the choice panel with its tabs only. No task is selected yet.
  OpenScroll(*task, -1);
  DebugClass::DebugErrorMessage("OpenDressUpView");
}

void MakeOverUIButtonsManager::RoomButtonClicked() {
  if (!IsRoomUnlocked()) return ShowLockedMsg(RoomButtonView);
  if (CanOpenView()) OpenRoomTask(MakeoverEpisodeController::Instance->GetDecorationChoiceTaskID());
}

void MakeOverUIButtonsManager::OpenRoomTask(int MainTaskID) {
  if (!CanOpenView()) return;
  const MainTask* const task =
      MakeoverEpisodeController::Instance->AllMainTasksHolder->GetDecorationTaskByID(MainTaskID);
  if (!task) return;
  EnterView(*task);
  if (CameraController::instance) CameraController::instance->LookAt(task->MapObjectTask, 0);
  OpenScroll(*task, task->MainTaskID);
  DebugClass::DebugErrorMessage("OpenRoomView");
}

bool MakeOverUIButtonsManager::CanOpenView() {
  const MakeoverEpisodeController* const episode = MakeoverEpisodeController::Instance;
  if (!episode || !episode->IsRestored()) return false;
  // The buttons can still be tapped while they slide out of the screen.
  if (HudHideShowController::Instance && HudHideShowController::Instance->IsAllUIButtonHidden()) return false;
  return !PopupManager::Instance || !PopupManager::Instance->IsAnyPopupOpen();
}

const MainTask* MakeOverUIButtonsManager::TaskToOpen(int (MakeoverEpisodeController::*firstOpen)() const) {
  if (!CanOpenView()) return nullptr;
  const MakeoverEpisodeController* const episode = MakeoverEpisodeController::Instance;
  const int id = (episode->*firstOpen)();
  return id < 0 ? nullptr : episode->AllMainTasksHolder->GetMainTaskByID(id);
}

void MakeOverUIButtonsManager::EnterView(const MainTask& task) {
  HudHideShowController::Hide.Raise({});
  MakeOverChoiceScrollGenerator::Instance->SetSpineAndView(&task);
}

void MakeOverUIButtonsManager::OpenScroll(const MainTask& task, int selectedTaskId) {
  MakeOverChoiceScrollGenerator::Instance->PlayView(MakeoverEpisodeController::Instance->EpisodeID, selectedTaskId,
                                                    &task, {});
}
