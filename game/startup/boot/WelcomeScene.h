#pragma once

#include "engine/objects/Component.h"
#include "game/core/helpers/StringStringDictionary.h"

class Text;

// Loads the start screen. The first scene has no other purpose than to be visible meanwhile.
class WelcomeSceneLoader final : public Component {
 public:
  void OnStart() override;
};

// The text in the first scene. It has its own translations, because the game's may not be loaded yet.
class WelcomeSceneLoadingText final : public Component {
 public:
  static void Describe(Description<WelcomeSceneLoadingText>& type);

  void OnStart() override;

  Ref<::Text> Text;
  StringStringDictionary LanguageKeysToLoadingTexts;
};
