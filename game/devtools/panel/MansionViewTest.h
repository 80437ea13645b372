#pragma once

#include "engine/objects/Component.h"
#include "game/devtools/cheats/MansionTestArgumentHelper.h"

class Button;
class ITestArgumentView;
class MyCheatManager;
class Template;
class Text;

// The right side of the cheat panel. Shows the name of the selected cheat, a widget for each of its arguments, and the
// button that applies it.
class MansionViewTest final : public Component, public I_CheatView {
 public:
  static void Describe(Description<MansionViewTest>& type);

  void SetCheat(CheatBase& cheat);
  // Applies the selected cheat. If the cheat throws an exception, the panel shows no error.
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
