#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;
class CheatBase;
class MansionViewTest;
class MyCheatManager;
class Scroll;
class Template;
class Text;

// The cheat panel. It lists all cheats on the left, and shows the selected one on the right. If cheats are not allowed,
// it closes at once, without showing anything.
class MansionPopupTest final : public GamePopup {
 public:
  static void Describe(Description<MansionPopupTest>& type);

  void GenerateCheatList();
  void OnCloseButtonClicked() { Close(); }

  void OnStart() override;

 private:
  Routine GenerateWhenReady();

  Ref<MyCheatManager> _cheatManager;
  Ref<Button> CloseButton;
  Ref<Scroll> ScrollView;
  Ref<MansionViewTest> CheatView;
  std::shared_ptr<const Template> CheatListItemTemplate;
};

// One cheat in the list of the cheat panel.
class MansionTestButtonItem final : public Component {
 public:
  static void Describe(Description<MansionTestButtonItem>& type);

  void SetCheat(CheatBase& cheat, MansionViewTest& viewer);
  void OnCheatSelected();

 private:
  Ref<Text> Label;
  Ref<::Button> Button;
  Ref<CheatBase> _cheatInstance;
  Ref<MansionViewTest> _cheatViewer;
};

// Shows `CheatObj` in the development build, and hides it in any other.
class TurnOnCheat final : public Component {
 public:
  static void Describe(Description<TurnOnCheat>& type);

  void OnStart() override;

 private:
  Ref<GameObject> CheatObj;
};
