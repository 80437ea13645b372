/*
 * Starts loading the start screen and fills in the text that is visible meanwhile. The frame rate
 * and the loading priority are set before the load is requested.
 */
#include "game/startup/boot/WelcomeScene.h"

#include "engine/device/System.h"
#include "engine/objects/SceneLoad.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/app/GameSettings.h"
#include "game/core/app/SceneNames.h"

REGISTER(WelcomeSceneLoader);
REGISTER(WelcomeSceneLoadingText);

void WelcomeSceneLoader::OnStart() {
  System::Current().SetFrameRate(GameSettings::kFrameRate);
  Scenes::SetPriority(Scenes::High);
  Scenes::Load(SceneNames::kPreloader);
}

void WelcomeSceneLoadingText::Describe(Description<WelcomeSceneLoadingText>& type) {
  type.Field("Text", &WelcomeSceneLoadingText::Text)
      .Field("LanguageKeysToLoadingTexts", &WelcomeSceneLoadingText::LanguageKeysToLoadingTexts);
}

void WelcomeSceneLoadingText::OnStart() {
  // Find gives null for a language without an entry, and the English text below takes its place.
  const std::string* const text = LanguageKeysToLoadingTexts.Find(Terms::Language());
  Text->SetPlain(text ? *text : "Loading...");
}
