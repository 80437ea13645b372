/*
 * Puts together the container of the main scene from smaller installers, two of which stand below.
 * The order of the nested calls is also the order of creation: cutscenes, dialogues, quests, map.
 * OffBalanceChecker follows last, so it is disposed of before the others.
 */
#include "game/app/Installers.h"
#include "game/devtools/aids/OffBalanceChecker.h"
#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/cutscenes/dialogue/MansionChatManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatSignal.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/transitions/BlackFadeImage.h"

REGISTER(MainSceneInstaller);

void MainSceneInstaller::Install(Container& container) {
  container.Signal<SkinSelectionSignal>();
  container.Install<CutsceneInstaller>();
  container.Install<MansionChatInstaller>();
  container.Install<StoryQuestInstaller>();
  container.Install<MansionMapInstaller>();
  container.Bind<OffBalanceChecker>().OnNewObject().AtStart();
}

void CutsceneInstaller::Install(Container& container) {
  // Takes an object that the scene already holds instead of creating one.
  container.Bind<BlackFadeImage>().FromScene();
  container.Bind<CutsceneManager>().AsInterfaces().OnNewObject().AtStart();
}

void MansionChatInstaller::Install(Container& container) {
  container.Signal<MansionChatSignal>();
  container.Signal<SpeechSignal>();
  // Binds the factory and not a window, so that windows can be made on demand.
  container.Bind<MansionChatWindow::Factory>();
  container.Bind<MansionChatManager>().AsInterfaces().OnNewObject().AtStart();
}
