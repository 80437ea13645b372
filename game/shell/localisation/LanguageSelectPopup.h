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

// Lets the player pick a language, which takes effect when it is confirmed. It has two layouts, each with a button
// for every language; the second leaves room for a banner.
class LanguageSelectPopup final : public GamePopup {
 public:
  static void Describe(Description<LanguageSelectPopup>& type);

  void OnBannerAdShow(bool value);
  void ChangeButtonSpriteToSelected(LanguageButton& button);
  void ConfirmLanguageClick();
  // Goes back to the settings, but for in the preloader.
  void Close();

  void OnStart() override;
  void OnEnabled() override;

  // None until a button is pressed.
  std::optional<LanguageData> Language;

 private:
  SpritePtr PictureOf(const LanguageData& language) const;
  // The window's own words. Who cannot read the present language understands what his press will do.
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
