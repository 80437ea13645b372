/*
 * Lets the developer pick a minigame by its number. Prepare creates the arguments, and ApplyCheat
 * reads the selected action and calls the method for it.
 */
#include "game/devtools/cheats/MinigameCheat.h"

#include "game/core/services/DebugClass.h"
#include "game/devtools/cheats/PanelCheat.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/popups/ToastMessageController.h"

using namespace MansionTestArgumentHelper;

REGISTER_CHEAT(MinigameCheat);

void MinigameCheat::Describe(Description<MinigameCheat>& type) { type.Inject(&MinigameCheat::FirebaseData); }

// Selecting the cheat again puts the number back to 1 and the action back to "Play".
void MinigameCheat::Prepare() {
  SetIntArgument(*this, "Minigame", 1);
  SetDropdownArgument(*this, "Action", {"Play", "UpdateData"}, 0);
}

void MinigameCheat::ApplyCheat() {
  // The text must match the option in Prepare exactly, since any other option leads to
  // SetMinigameData.
  GetDropdownArgument(*this, "Action").value() == "Play" ? PlayMinigame() : SetMinigameData();
}

// An emptied field keeps the earlier choice, which is 0 at first.
void MinigameCheat::PlayMinigame() { wantToPlay = GetIntArgument(*this, "Minigame").value_or(wantToPlay); }

void MinigameCheat::SetMinigameData() {
  for (const char* const field : {"minigamePlayTry", "lastMinigameIndex", "nextMinigameIndex", "maxMinigameIndex"}) {
    if (!GetIntArgument(*this, field)) ShowWarningToast(field);
  }
  ToastMessageController::Show("Minigame Data Updated !", false);
  if (!FirebaseData->CanWriteToServer()) return;
  FirebaseData->WriteOtherStringDataToServer(
      {this, [] { DebugClass::DebugMessageWithColor("Minigame Data saved online", "yellow"); }});
}

void MinigameCheat::ShowWarningToast(std::string_view field) {
  ToastMessageController::Show(Concat("Please Enter Value For ", field), false);
}
