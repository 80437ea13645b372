#include "game/app/Installers.h"
#include "game/devtools/aids/OffBalanceChecker.h"
#include "game/meta/cutscenes/StoryFilms.h"
#include "game/startup/home/MakeMatch3Conclusion.h"

REGISTER(MainSceneInstaller);

void MainSceneInstaller::Install(Container& container) {
  container.Install<CutsceneInstaller>();
  container.Bind<OffBalanceChecker>().OnNewObject().AtStart();
}

void CutsceneInstaller::Install(Container& container) {
  container.Bind<StoryFilms>();
  container.Bind<MakeMatch3Conclusion>().EachTime().AtStart();
}
