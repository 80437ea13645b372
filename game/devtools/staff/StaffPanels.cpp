/*
 * Runs three panels for the staff: one behind taps and a code, one for the season pass, and one
 * for contests. Text from input fields goes through TypedNumber, and input that gives no number
 * changes no data. The steps that open a panel or change stored data check for the development
 * build themselves, since buttons may call them in other builds too.
 */
#include "game/devtools/staff/StaffPanels.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/InputField.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/devtools/DevSettings.h"
#include "game/devtools/cheats/TypedNumber.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/accounts/players/UserManager.h"

REGISTER(TestForStaff);
REGISTER(SeasonPassCheatInputPanel);
REGISTER(CommonEventTestModule);

void TestForStaff::Describe(Description<TestForStaff>& type) {
  type.Field("DebugUI", &TestForStaff::DebugUI)
      .Field("PasswordField", &TestForStaff::PasswordField)
      .Call("IncreaseTapCount", &TestForStaff::IncreaseTapCount)
      .Call("CheckForCorrectPassword", &TestForStaff::CheckForCorrectPassword)
      .Call("TurnOnOffDebugModule", &TestForStaff::TurnOnOffDebugModule);
}

void TestForStaff::IncreaseTapCount() {
  constexpr int kIdleTaps = 5;
  // Taps don't count while the code field is showing. Otherwise taps 1 to 5 return here, and the
  // sixth goes on to StartCheck.
  if (PasswordField->Object().IsActive() || ++TapCount <= kIdleTaps) return;
  StartCheck();
  TapCount = 0;
}

void TestForStaff::StartCheck() {
  // In other builds the tap area disappears at the sixth tap, and no code is asked for.
  if (!System::IsDevelopmentBuild()) return Object().SetActive(false);
  CorrectPassword = DevSettings::Get().staffCode;
  PasswordField->Object().SetActive(true);
}

void TestForStaff::CheckForCorrectPassword() {
  // A wrong number hides the panel, while text without a number leaves it as it is. If StartCheck
  // hasn't set a code, CorrectPassword is empty and no number equals it.
  if (const auto typed = TypedNumber<int>(PasswordField->GetText())) TurnOnOffDebugModule(typed == CorrectPassword);
  Object().SetActive(false);
}

// Hiding works in any build, showing only in the development build.
void TestForStaff::TurnOnOffDebugModule(bool state) { DebugUI->SetActive(state && System::IsDevelopmentBuild()); }

void SeasonPassCheatInputPanel::Describe(Description<SeasonPassCheatInputPanel>& type) {
  using Panel = SeasonPassCheatInputPanel;
  type.Field("panelParentTransform", &Panel::panelParentTransform)
      .Field("keysCount", &Panel::keysCount)
      .Call("OnButtonClick_TogglePanel", &Panel::OnButtonClick_TogglePanel)
      .Call("OnButtonClick_AddKeys", &Panel::OnButtonClick_AddKeys)
      .Call("OnButtonClick_ClearPassData", &Panel::OnButtonClick_ClearPassData)
      .Call("OnButtonClick_CloseCheatPanel", &Panel::OnButtonClick_CloseCheatPanel);
}

void SeasonPassCheatInputPanel::OnEnabled() { Object().SetActive(false); }

void SeasonPassCheatInputPanel::OnButtonClick_TogglePanel() {
  // A second press doesn't hide the panel again. OnButtonClick_CloseCheatPanel does that.
  panelParentTransform->SetActive(System::IsDevelopmentBuild());
}

void SeasonPassCheatInputPanel::OnButtonClick_CloseCheatPanel() { panelParentTransform->SetActive(false); }

void SeasonPassCheatInputPanel::OnButtonClick_AddKeys() {
  const std::optional<int> keys = TypedNumber<int>(keysCount->GetText());
  if (!keys || !System::IsDevelopmentBuild() || !SeasonPassController::instance) return;
  // AddSeasonPassKeys is given only the kind of pass, so the amount must be put here before the
  // call.
  SeasonPassController::instance->keysToAdd = *keys;
  SeasonPassController::instance->AddSeasonPassKeys(SeasonPassType::Cafe);
}

void SeasonPassCheatInputPanel::OnButtonClick_ClearPassData() {
  if (System::IsDevelopmentBuild() && SeasonPassController::instance)
    SeasonPassController::instance->ClearSeasonPassPlayerData();
}

void CommonEventTestModule::Describe(Description<CommonEventTestModule>& type) {
  using Module = CommonEventTestModule;
  type.Field("EventType", &Module::EventType)
      .Field("EventScoreKey", &Module::EventScoreKey)
      .Field("EventScoreAddAmount", &Module::EventScoreAddAmount)
      .Field("EventScoreRemoveAmount", &Module::EventScoreRemoveAmount)
      .Field("OnScoreChange", &Module::OnScoreChange)
      .Field("OnTestFinishEvent", &Module::OnTestFinishEvent)
      .Call("TestAddScore", &Module::TestAddScore)
      .Call("TestRemoveScore", &Module::TestRemoveScore)
      .Call("TestFinishedEvent", &Module::TestFinishedEvent);
}

void CommonEventTestModule::OnStart() {
  // The member has the same name as its class and hides it, so the class needs the leading `::`.
  CommonEventController = &::CommonEventController::Of(EventType);
  // A key set by an author wins over the one from the controller.
  if (EventScoreKey.empty()) EventScoreKey = CommonEventController->EventScoreKey;
}

void CommonEventTestModule::ChangeScore(int amount) {
  if (!System::IsDevelopmentBuild() || !CommonEventController->HasDataKey()) return;
  // TestRemoveScore passes a negative amount: with a score of 100 and 30 to remove, 70 is stored.
  // The score is stored before the user is updated and the listeners are called, so both find the
  // new value.
  SPrefs::SetInt(EventScoreKey, SPrefs::GetInt(EventScoreKey) + amount);
  UserManager::UpdatedUserIfRequire();
  OnScoreChange.Raise();
}

void CommonEventTestModule::TestFinishedEvent() {
  constexpr int kDaysBack = 8;
  IsTestFinishedClosed = System::IsDevelopmentBuild();
  // A contest is over when its group was made in an earlier round. So pretend that the player's group was made 8 days
  // ago.
  if (IsTestFinishedClosed && CommonEventController->_EventClass && CommonEventController->HasDataKey()) {
    CommonEventController->_EventClass->StartDate = GameUtilities::Now().AddDays(-kDaysBack).Ticks();
    // The new date must be saved, or it would change only the group in memory.
    CommonEventController->SaveDataKey();
  }
  // Listeners are called even if there was no group to change.
  OnTestFinishEvent.Raise(true);
}
