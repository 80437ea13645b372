/*
 * Shows a speaker's name on a ribbon, either translated or as it stands, and switches the ribbon
 * and its pin on and off.
 */
#include "game/meta/cutscenes/dialogue/NameBanner.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"

REGISTER(NameBanner);

void NameBanner::Describe(Description<NameBanner>& type) {
  type.Field("text", &NameBanner::text).Field("PinImage", &NameBanner::PinImage);
}

void NameBanner::SetText(std::string_view name) {
  // A text that consists only of spaces counts as missing too. The pin comes back with each new
  // name, so TurnOffPin only lasts until the next SetText.
  Strings::Trim(Terms::Get(name)).empty() ? text->SetPlain(name) : text->SetTerm(name);
  TurnOnPin();
}

void NameBanner::Show() {
  Object().SetActive(true);
  IsCharacterNameBannerActive = true;
}

void NameBanner::Hide() {
  Object().SetActive(false);
  IsCharacterNameBannerActive = false;
}

void NameBanner::TurnOnPin() { PinImage->SetEnabled(true); }

void NameBanner::TurnOffPin() { PinImage->SetEnabled(false); }
