/*
 * Sets up the kit's services, with one module class for each. Describe binds a module's fields to
 * names, and CreateComponent passes their values to the service. ProjectInitSettings calls the
 * modules in list order while the Initialiser is being created, which is before loading starts.
 */
#include "game/minigames/kit/start/InitModule.h"

#include <optional>
#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/core/store/Switches.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/audio/AudioSettings.h"
#include "game/minigames/kit/save/PrefsSettings.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/kit/start/FloatingMessage.h"
#include "game/minigames/kit/start/GameLoading.h"
#include "game/minigames/kit/start/Initialiser.h"
#include "game/minigames/kit/start/LoadingGraphics.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"

namespace tilematch {

// Puts the Tween component on the Initialiser's object, so that tweens end together with the kit.
class TweenInitModule final : public InitModule {
 public:
  static void Describe(Description<TweenInitModule>& type) {
    using Self = TweenInitModule;
    type.Field("easingSettings", &Self::easingSettings)
        .Field("tweensUpdateCount", &Self::tweensUpdateCount)
        .Field("tweensFixedUpdateCount", &Self::tweensFixedUpdateCount)
        .Field("tweensLateUpdateCount", &Self::tweensLateUpdateCount)
        .Field("verboseLogging", &Self::verboseLogging);
  }

  std::string_view ModuleName() const override { return "Tween"; }
  void CreateComponent(Initialiser& initialiser) override {
    initialiser.Object().Add<Tween>().Initialise(tweensUpdateCount, tweensFixedUpdateCount, tweensLateUpdateCount,
                                                 verboseLogging);
    // This replaces the whole table of custom easings. The list is copied, so the module keeps its
    // own.
    Ease::Initialise(easingSettings);
  }

 private:
  std::vector<CustomEasingFunction> easingSettings;
  int tweensUpdateCount = 300;
  int tweensFixedUpdateCount = 30;
  int tweensLateUpdateCount = 0;
  bool verboseLogging = false;
};
REGISTER(TweenInitModule);

// Loads the save at the start of the kit. As clearSave keeps its default of false, a save that is
// still in memory from an earlier run is used again.
class SaveControllerInitModule final : public InitModule {
 public:
  static void Describe(Description<SaveControllerInitModule>& type) {
    type.Field("autoSave", &SaveControllerInitModule::autoSave);
  }

  std::string_view ModuleName() const override { return "Save Controller Settings"; }
  void CreateComponent(Initialiser&) override { SaveController::Initialise(autoSave); }

 private:
  // If this is off, the save is still written when the game loses focus or quits, and when other
  // code calls Save.
  bool autoSave = false;
};
REGISTER(SaveControllerInitModule);

class AudioControllerInitModule final : public InitModule {
 public:
  static void Describe(Description<AudioControllerInitModule>& type) {
    type.Field("audioSettings", &AudioControllerInitModule::audioSettings)
        .Field("playRandomMusic", &AudioControllerInitModule::playRandomMusic);
  }

  std::string_view ModuleName() const override { return "Audio Controller"; }
  void CreateComponent(Initialiser& initialiser) override {
    AudioController::Initialise(audioSettings, initialiser.Object());
    // Without settings, the controller is still initialised, but no music starts, whatever
    // playRandomMusic says.
    if (audioSettings && playRandomMusic) AudioController::PlayRandomMusic();
  }

 private:
  std::optional<AudioSettings> audioSettings;
  bool playRandomMusic = true;
};
REGISTER(AudioControllerInitModule);

// Creates the loading screen and chooses whether it waits for MarkAsReadyToHide.
class GameLoadingInitModule final : public InitModule {
 public:
  static void Describe(Description<GameLoadingInitModule>& type) {
    type.Field("manualControlMode", &GameLoadingInitModule::manualControlMode)
        .Field("loadingCanvasObject", &GameLoadingInitModule::loadingCanvasObject);
  }

  std::string_view ModuleName() const override { return "Game Loading"; }
  void CreateComponent(Initialiser&) override {
    // The screen subscribes to GameLoading's events when it is enabled, so it has to exist before
    // the Initialiser's OnStart begins the loading.
    loadingCanvasObject->Spawn<LoadingGraphics>()->Initialise();
    // This needs the GameLoading component, which the Initialiser adds before it runs the modules.
    // False leaves the mode as it is.
    if (manualControlMode) GameLoading::EnableManualControlMode();
  }

 private:
  bool manualControlMode = false;
  TemplatePtr loadingCanvasObject;
};
REGISTER(GameLoadingInitModule);

// Creates the object behind FloatingMessage::ShowMessage. Until this has run, ShowMessage only
// logs the text and an error.
class FloatingMessageInitModule final : public InitModule {
 public:
  static void Describe(Description<FloatingMessageInitModule>& type) {
    type.Field("canvas", &FloatingMessageInitModule::canvas);
  }

  std::string_view ModuleName() const override { return "Floating Message"; }
  void CreateComponent(Initialiser& initialiser) override {
    canvas->Spawn<FloatingMessage>(&initialiser.Object())->Initialise();
  }

 private:
  TemplatePtr canvas;
};
REGISTER(FloatingMessageInitModule);

// Registers the default values of the settings, which also fix the type of each key.
class PrefsInitModule final : public InitModule {
 public:
  static void Describe(Description<PrefsInitModule>& type) { type.Field("Volume", &PrefsInitModule::volume); }

  std::string_view ModuleName() const override { return "Prefs Settings"; }
  void CreateComponent(Initialiser&) override {
    // The C++ type matters here. Since volume is a float, the Volume key must be used with
    // GetFloat and SetFloat, and GetDouble would throw. The default for Vibration is taken from
    // the switch's state at this moment.
    PrefsSettings::Initialise(
        {{PrefsSettings::Key::Vibration, DBKeys::Vibration.IsOn()}, {PrefsSettings::Key::Volume, volume}});
  }

 private:
  // The default volume, until another one is stored.
  float volume = 1;
};
REGISTER(PrefsInitModule);

}  // namespace tilematch
