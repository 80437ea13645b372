/*
 * Binds configuration, time and language, and then the quests.
 */
#include "game/app/Installers.h"
#include "game/core/time/MyTimeManager.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/settings/GameConfigManager.h"

void KovrinGameInstaller::Install(Container& container) {
  container.Bind<GameConfigManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<MyTimeManager>().AsInterfaces().OnNewObject().AtStart();
  container.Signal<ChangedLanguageSignal>();
  container.Bind<MyLocalizationManager>().AsInterfaces().OnNewObject().AtStart();
  // Stays last, so that the quests are created after the configuration, the time and the language.
  container.Install<QuestEngineInstaller>();
}
