#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/liveops/contests/scores/CommonEventController.h"

class InputField;

// The hidden way to the staff panel: six taps, then the code of DevSettings. There is one try in a scene.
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

// Hides its own object; the buttons reach it all the same.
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

// Changes the player's score in the spring season or the blast fever, or ends the event. It lies on their screens.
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
