#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/liveops/contests/scores/CommonEventController.h"

class InputField;

// Opens the staff panel after six taps and the code from DevSettings. The code can be entered once. After that, the
// scene must be loaded again.
class TestForStaff final : public Component {
 public:
  static void Describe(Description<TestForStaff>& type);

  void IncreaseTapCount();
  void StartCheck();
  void CheckForCorrectPassword();
  void TurnOnOffDebugModule(bool state);

  std::optional<int> CorrectPassword;

 private:
  Ref<GameObject> DebugUI;
  Ref<InputField> PasswordField;
  int TapCount = 0;
};

// Lets the staff add keys to the Café Pass and delete the data of the passes. The component disables its own object,
// but buttons can still call it.
class SeasonPassCheatInputPanel final : public Component {
 public:
  static void Describe(Description<SeasonPassCheatInputPanel>& type);

  void OnButtonClick_TogglePanel();
  void OnButtonClick_AddKeys();
  void OnButtonClick_ClearPassData();
  void OnButtonClick_CloseCheatPanel();

  void OnEnabled() override;

 private:
  Ref<GameObject> panelParentTransform;
  Ref<InputField> keysCount;
};

// Buttons for testing the spring season and the blast fever. They are on the screens of these contests, change the
// player's score, and end the contest.
class CommonEventTestModule final : public Component {
 public:
  static void Describe(Description<CommonEventTestModule>& type);

  void TestAddScore() { ChangeScore(EventScoreAddAmount); }
  void TestRemoveScore() { ChangeScore(-EventScoreRemoveAmount); }
  void TestFinishedEvent();

  void OnStart() override;

  Calls<> OnScoreChange;
  Calls<bool> OnTestFinishEvent;
  bool IsTestFinishedClosed = false;

 private:
  void ChangeScore(int amount);

  Ref<::CommonEventController> CommonEventController;
  ::CommonEventController::EventType EventType{};
  std::string EventScoreKey;
  int EventScoreAddAmount = 0;
  int EventScoreRemoveAmount = 0;
};
