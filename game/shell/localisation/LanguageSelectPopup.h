#pragma once

#include <optional>

#include "engine/draw/Sprite.h"
#include "engine/objects/Template.h"
#include "game/shell/localisation/LanguageCollection.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class LanguageButton;
class MyLocalizationManager;
class Text;

struct LanguageImages {
  static void Describe(Description<LanguageImages>& type);

  std::string languageName;
  SpritePtr languageSprite;
  // The window's own two words in that language, which is not read yet.
  std::string title;
  std::string confirm;
};

// Lets the player pick a language, which takes effect when it is confirmed; the window speaks it at once, for who
// cannot read the old one. It has two layouts, each with a button for every language; the second leaves room for a
// banner.
class LanguageSelectPopup final : public GamePopup {
 public:
  static void Describe(Description<LanguageSelectPopup>& type);

  void OnBannerAdShow(bool value);
  void ChangeButtonSpriteToSelected(LanguageButton& button);
  void Pick(const LanguageData& language);
  void ConfirmLanguageClick();
  // Goes back to the settings, but for in the preloader.
  void Close();

  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // None until a button is pressed.
  std::optional<LanguageData> Language;

 private:
  LanguageImages EntryOf(const LanguageData& language) const;

  Ref<GameObject> _mainObject;
  Ref<GameObject> _secondMainObject;
  Ref<MyLocalizationManager> _localizationManager;
  std::vector<LanguageImages> allLanguageImage;
  std::vector<Ref<Text>> Titles;
  std::vector<Ref<Text>> ConfirmLabels;
  Ref<Button> CloseButton;
  Ref<Button> SecondCloseButton;
  Ref<GameObject> LanguagesList;
  Ref<GameObject> SecondLanguagesList;
  TemplatePtr LanguageButtonTemplate;
  std::vector<Ref<LanguageButton>> LanguageButtons;
};
