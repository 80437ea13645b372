#pragma once

#include "engine/objects/Component.h"
#include "game/devtools/cheats/MansionTestArgumentHelper.h"

class Button;
class ITestArgumentView;
class MyCheatManager;
class Template;
class Text;

// The selected cheat: its name, a widget for each argument, and the button that applies it.
class MansionViewTest final : public Component, public I_CheatView {
 public:
  static void Describe(Description<MansionViewTest>& type);

  void SetCheat(CheatBase& cheat);
  // Whatever goes wrong in the cheat ends it without a word.
  void OnApplyCheatClicked();
  void RefreshView();
  void RefreshArguments() override { RefreshView(); }

  void _RemoveCoinAmount();
  void _Cheat_AddunlimitedHeart();

  void OnStart() override { MansionTestArgumentHelper::CurrentCheatView = this; }

 private:
  using TemplatePtr = std::shared_ptr<const Template>;

  template <class View>
  void AddViewIfFits(const TemplatePtr& look, const std::shared_ptr<MansionTestArgumentBase>& argument);

  Ref<MyCheatManager> _cheatManager;
  Ref<Text> CheatName;
  Ref<GameObject> ArgumentParent;
  Ref<Button> ApplyButton;
  TemplatePtr ArgumentIntTemplate;
  TemplatePtr ArgumentFloatTemplate;
  TemplatePtr ArgumentStringTemplate;
  TemplatePtr ArgumentBoolTemplate;
  TemplatePtr ButtonTemplate;
  TemplatePtr DropdownTemplate;
  TemplatePtr InfoTemplate;
  Ref<CheatBase> _cheatInstance;
  std::vector<Ref<ITestArgumentView>> _argumentViews;
  // In minutes.
  int _cheat_AddAmount = 0;
};
