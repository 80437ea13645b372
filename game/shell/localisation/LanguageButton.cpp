/*
 * Shows a language in the popup and passes a press on to it. SetLanguage has to run before the
 * button is used, because it supplies the language and the popup that the other methods rely on. A
 * press only records the choice in the popup. Once the active language really changes, the signal
 * makes the button compare its code again.
 */
#include "game/shell/localisation/LanguageButton.h"

#include "engine/inject/Signals.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/shell/localisation/LanguageSelectPopup.h"
#include "game/shell/localisation/MyLocalizationManager.h"

REGISTER(LanguageButton);

void LanguageButton::Describe(Description<LanguageButton>& type) {
  type.Field("SelectedIcon", &LanguageButton::SelectedIcon)
      .Field("UnSelectedIcon", &LanguageButton::UnSelectedIcon)
      .Field("ButtonImage", &LanguageButton::ButtonImage)
      .Field("LanguageImage", &LanguageButton::LanguageImage)
      .Field("nameLabel", &LanguageButton::nameLabel)
      .Field("tick", &LanguageButton::tick)
      .Field("_button", &LanguageButton::_button)
      .Field("selectedColor", &LanguageButton::selectedColor)
      .Field("unSelectedColor", &LanguageButton::unSelectedColor)
      .Inject(&LanguageButton::_localizationManager)
      .Inject(&LanguageButton::_signalBus);
}

void LanguageButton::SetLanguage(const LanguageData& language, LanguageSelectPopup& popup, SpritePtr picture) {
  _language = language;
  MyPop = &popup;
  // `picture` may be null, which turns the image off. This test must come before the move in the
  // next step, which leaves `picture` empty.
  LanguageImage->SetEnabled(picture != nullptr);
  LanguageImage->SetSprite(std::move(picture));
  nameLabel->SetPlain(language.Name);
}

void LanguageButton::Refresh() { ShowSelected(_language.LanguageCode == _localizationManager->ActiveLanguage()); }

void LanguageButton::OnButtonClicked() {
  // Must come first, because ChangeButtonSpriteToSelected reads this language to translate the
  // popup's texts.
  MyPop->Language = _language;
  MyPop->ChangeButtonSpriteToSelected(*this);
}

void LanguageButton::OnStart() {
  // Sets the first mark here, since the signal only reports later changes.
  Refresh();
  _button->OnClick.Add(this, &LanguageButton::OnButtonClicked);
  _signalBus->Subscribe(this, &LanguageButton::OnLanguageChanged);
}

void LanguageButton::ShowSelected(bool selected) {
  ButtonImage->SetSprite(selected ? SelectedIcon : UnSelectedIcon);
  LanguageImage->SetColor(selected ? selectedColor : unSelectedColor);
  tick->SetActive(selected);
}
