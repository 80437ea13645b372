/*
 * Fills the cheat panel and connects its list to the view beside it. OnStart first checks the
 * permission, then starts a routine that waits for the cheat manager and spawns one item for each
 * cheat. All items share the same view: a click on an item hands its cheat to that view, which
 * replaces what was shown before.
 */
#include "game/devtools/panel/MansionPopupTest.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/devtools/cheats/CheatBase.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/panel/MansionViewTest.h"

REGISTER(MansionPopupTest);
REGISTER(MansionTestButtonItem);
REGISTER(TurnOnCheat);

void MansionPopupTest::Describe(Description<MansionPopupTest>& type) {
  type.Base<GamePopup>()
      .Inject(&MansionPopupTest::_cheatManager)
      .Field("CloseButton", &MansionPopupTest::CloseButton)
      .Field("ScrollView", &MansionPopupTest::ScrollView)
      .Field("CheatView", &MansionPopupTest::CheatView)
      .Field("CheatListItemTemplate", &MansionPopupTest::CheatListItemTemplate);
}

void MansionPopupTest::OnStart() {
  if (!_cheatManager->CanCheat()) {
    // The parts are hidden before Close, so that they don't show while the popup goes away.
    for (GameObject* const part : Object().Children()) part->SetActive(false);
    return Close();
  }
  CloseButton->OnClick.Add(this, &MansionPopupTest::OnCloseButtonClicked);
  // The close button is connected before this, so it already has its handler while the routine
  // waits for the manager.
  Run(GenerateWhenReady());
}

Routine MansionPopupTest::GenerateWhenReady() {
  co_await Until([&] { return _cheatManager->IsReady(); });
  GenerateCheatList();
}

// Only adds items and removes none, so a second call would list the cheats again.
void MansionPopupTest::GenerateCheatList() {
  for (const std::shared_ptr<CheatBase>& cheat : _cheatManager->GetCheatList()) {
    CheatListItemTemplate->Spawn<MansionTestButtonItem>(&ScrollView->Content()->Object())->SetCheat(*cheat, *CheatView);
  }
}

void MansionTestButtonItem::Describe(Description<MansionTestButtonItem>& type) {
  type.Field("Label", &MansionTestButtonItem::Label).Field("Button", &MansionTestButtonItem::Button);
}

void MansionTestButtonItem::SetCheat(CheatBase& cheat, MansionViewTest& viewer) {
  _cheatInstance = &cheat;
  _cheatViewer = &viewer;
  Object().SetName(cheat.GetCheatName());
  Label->SetPlain(cheat.GetCheatName());
  // An item that gets another cheat must not keep its earlier handler, or one click would select
  // twice.
  Button->OnClick.Clear();
  Button->OnClick.Add(this, &MansionTestButtonItem::OnCheatSelected);
}

void MansionTestButtonItem::OnCheatSelected() {
  Log::Info("active cheat changed ", _cheatInstance->GetCheatName());
  _cheatViewer->SetCheat(*_cheatInstance);
}

void TurnOnCheat::Describe(Description<TurnOnCheat>& type) { type.Field("CheatObj", &TurnOnCheat::CheatObj); }

// The choice is made once, at the start, and sets the state in both directions.
void TurnOnCheat::OnStart() { CheatObj->SetActive(System::IsDevelopmentBuild()); }
