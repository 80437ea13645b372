/*
 * Builds the language buttons, keeps the player's choice and applies it on confirmation. OnStart
 * creates the buttons for both layouts. A press sets `Language` and then calls
 * ChangeButtonSpriteToSelected, which moves the mark and translates the popup's own texts as a
 * preview. Only ConfirmLanguageClick passes the choice to the localisation manager. The banner
 * state decides which layout is visible.
 */
#include "game/shell/localisation/LanguageSelectPopup.h"

#include <algorithm>

#include "engine/objects/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/GameDelegates.h"
#include "game/shell/localisation/LanguageButton.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/localisation/TermStore.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(LanguageSelectPopup);

namespace {

constexpr char kSettingsPopup[] = "SettingsPopup";
constexpr int kBannerLoaded = 1;

}  // namespace

void LanguageImages::Describe(Description<LanguageImages>& type) {
  type.Field("languageName", &LanguageImages::languageName).Field("languageSprite", &LanguageImages::languageSprite);
}

void LanguageSelectPopup::Describe(Description<LanguageSelectPopup>& type) {
  type.Base<GamePopup>()
      .Field("_mainObject", &LanguageSelectPopup::_mainObject)
      .Field("_secondMainObject", &LanguageSelectPopup::_secondMainObject)
      .Field("titles", &LanguageSelectPopup::titles)
      .Field("confirmLabels", &LanguageSelectPopup::confirmLabels)
      .Field("allLanguageImage", &LanguageSelectPopup::allLanguageImage)
      .Field("CloseButton", &LanguageSelectPopup::CloseButton)
      .Field("SecondCloseButton", &LanguageSelectPopup::SecondCloseButton)
      .Field("LanguagesList", &LanguageSelectPopup::LanguagesList)
      .Field("SecondLanguagesList", &LanguageSelectPopup::SecondLanguagesList)
      .Field("LanguageButtonTemplate", &LanguageSelectPopup::LanguageButtonTemplate)
      .Inject(&LanguageSelectPopup::_localizationManager)
      .Call("OnBannerAdShow", &LanguageSelectPopup::OnBannerAdShow)
      .Call("ConfirmLanguageClick", &LanguageSelectPopup::ConfirmLanguageClick);
}

// Exactly one layout is active after this call: the second one with a banner, the first one
// without.
void LanguageSelectPopup::OnBannerAdShow(bool value) {
  _mainObject->SetActive(!value);
  _secondMainObject->SetActive(value);
}

void LanguageSelectPopup::ChangeButtonSpriteToSelected(LanguageButton& button) {
  // Clears the buttons of both layouts first, so that neither the active language nor an earlier
  // press keeps its mark.
  for (const Ref<LanguageButton>& other : LanguageButtons) other->TurnOffImageGreen();
  button.TurnOnImageGreen();
  if (Language) Speak(Language->LanguageCode);
}

void LanguageSelectPopup::Speak(const std::string& languageCode) {
  const std::pair<const std::vector<Ref<Text>>&, const char*> words[] = {{titles, "language.title"},
                                                                         {confirmLabels, "language.confirm"}};
  for (const auto& [labels, term] : words) {
    // Null if that language lacks the term. The label then gets the text from Terms::Get instead
    // of staying in the language pressed before.
    const std::string* const word = TermStore::Get(languageCode).Find(term);
    for (const Ref<Text>& label : labels) label->SetPlain(word ? *word : Terms::Get(term));
  }
}

void LanguageSelectPopup::ConfirmLanguageClick() {
  // If no language was pressed, nothing changes and the popup just closes.
  if (Language) _localizationManager->ChangeLanguage(Language->LanguageCode);
  Close();
}

void LanguageSelectPopup::Close() {
  // A second press while the popup is closing must not open the settings again.
  if (IsClosing()) return;
  // While the preloader scene exists, there are no settings to go back to.
  if (Scenes::Get(SceneNames::kPreloader)) return GamePopup::Close();
  PopupManager->Show(kSettingsPopup, {.IsHidePreviousPopup = true});
}

void LanguageSelectPopup::OnStart() {
  CloseButton->OnClick.Add(this, &LanguageSelectPopup::Close);
  SecondCloseButton->OnClick.Add(this, &LanguageSelectPopup::Close);
  for (const LanguageData& language : _localizationManager->GetLanguages()) {
    // Each language gets one button per layout, so 10 languages make 20 entries in
    // LanguageButtons. The order follows GetLanguages.
    for (const Ref<GameObject>& list : {LanguagesList, SecondLanguagesList}) {
      LanguageButtons.emplace_back(LanguageButtonTemplate->Spawn<LanguageButton>(list))
          ->SetLanguage(language, *this, PictureOf(language));
    }
  }
}

void LanguageSelectPopup::OnEnabled() {
  GameDelegates::onBannerAdShow.AddWhileEnabled(this, &LanguageSelectPopup::OnBannerAdShow);
  // The listener only works while the popup is enabled, so a change of the banner before that is
  // picked up from the stored status.
  OnBannerAdShow(GlobalVariable::LanguageBannerAdStatus == kBannerLoaded);
}

// Matches by the language's name, not its code, so `languageName` must equal `Name` exactly, for
// example "Deutsch". Without a match the result is null, and SetLanguage turns the button's image
// off.
SpritePtr LanguageSelectPopup::PictureOf(const LanguageData& language) const {
  const auto entry = std::ranges::find(allLanguageImage, language.Name, &LanguageImages::languageName);
  return entry == allLanguageImage.end() ? nullptr : entry->languageSprite;
}
