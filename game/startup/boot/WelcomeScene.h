#pragma once

#include "engine/objects/Component.h"
#include "game/core/helpers/StringStringDictionary.h"

class Text;

// The first scene is only there to be seen while the preloader loads.
class WelcomeSceneLoader final : public Component {
 public:
  void OnStart() override;
};

// The caption of the first scene. It brings its own translations, since the game's may not be loaded yet.
class WelcomeSceneLoadingText final : public Component {
 public:
  static void Describe(Description<WelcomeSceneLoadingText>& type);

  void OnStart() override;

  Ref<::Text> Text;
  StringStringDictionary LanguageKeysToLoadingTexts;
};
