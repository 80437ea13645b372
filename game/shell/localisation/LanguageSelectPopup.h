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
};

// Lets the player choose a language. The game changes to it when the player confirms. The popup has two layouts, each
// with a button for every language. The second layout leaves room for an ad banner.
class LanguageSelectPopup final : public GamePopup {
 public:
  static void Describe(Description<LanguageSelectPopup>& type);

  void OnBannerAdShow(bool value);
  void ChangeButtonSpriteToSelected(LanguageButton& button);
  void ConfirmLanguageClick();
  // Goes back to the settings. On the start screen, only closes this popup.
  void Close();

  void OnStart() override;
  void OnEnabled() override;

  // Empty until the player presses a language.
  std::optional<LanguageData> Language;

 private:
  SpritePtr PictureOf(const LanguageData& language) const;
  // Shows the popup's own texts in the language that was pressed. So players who can't read the present language see
  // what they will get.
  void Speak(const std::string& languageCode);

  Ref<GameObject> _mainObject;
  Ref<GameObject> _secondMainObject;
  std::vector<Ref<Text>> titles;
  std::vector<Ref<Text>> confirmLabels;
  Ref<MyLocalizationManager> _localizationManager;
  std::vector<LanguageImages> allLanguageImage;
  Ref<Button> CloseButton;
  Ref<Button> SecondCloseButton;
  Ref<GameObject> LanguagesList;
  Ref<GameObject> SecondLanguagesList;
  TemplatePtr LanguageButtonTemplate;
  std::vector<Ref<LanguageButton>> LanguageButtons;
};
