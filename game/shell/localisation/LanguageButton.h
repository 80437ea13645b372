/*
 * Represents one selectable language and shows whether it is selected. The mark has two sources:
 * Refresh derives it from the active language, while the popup sets it directly to follow the
 * player's presses. The two can differ until the choice is confirmed.
 */
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/shell/localisation/I_LocalizationSub.h"
#include "game/shell/localisation/LanguageCollection.h"

class Button;
class Image;
class LanguageSelectPopup;
class MyLocalizationManager;
class Signals;
class Text;

// The button for one language in the LanguageSelectPopup.
class LanguageButton final : public Component {
 public:
  static void Describe(Description<LanguageButton>& type);

  // Call this before OnStart, which compares the code of this language with the active one.
  void SetLanguage(const LanguageData& language, LanguageSelectPopup& popup, SpritePtr picture);
  // Shows the button as selected if its language is the active one.
  void Refresh();
  // Sets the mark without asking for the active language. The next Refresh may undo it.
  void TurnOnImageGreen() { ShowSelected(true); }
  void TurnOffImageGreen() { ShowSelected(false); }
  void OnButtonClicked();

  void OnStart() override;

 private:
  void OnLanguageChanged(const ChangedLanguageSignal&) { Refresh(); }
  void ShowSelected(bool selected);

  Ref<MyLocalizationManager> _localizationManager;
  Ref<Signals> _signalBus;
  SpritePtr SelectedIcon;
  SpritePtr UnSelectedIcon;
  Ref<Image> ButtonImage;
  Ref<Image> LanguageImage;
  Ref<Text> nameLabel;
  Ref<GameObject> tick;
  Ref<Button> _button;
  Color selectedColor;
  Color unSelectedColor;
  LanguageData _language;
  // Set by SetLanguage. OnButtonClicked uses it without a check.
  Ref<LanguageSelectPopup> MyPop;
};
