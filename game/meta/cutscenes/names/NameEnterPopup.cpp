#include "game/meta/cutscenes/names/NameEnterPopup.h"

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/inject/Signals.h"
#include "engine/objects/Strings.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/meta/cutscenes/names/NameSignals.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/shell/screens/StoredProfile.h"

REGISTER(NameEnterPopup);

namespace {

std::string NameOfTheNameless() { return Terms::Get("names.player-offered"); }

}  // namespace

void NameEnterPopup::OnStart() {
  NamePopupBase::OnStart();
  // Offer the name that the player already has. But if the story asks for the first time, don't offer a name that the
  // game has invented at the sign-in.
  const std::string name = StoredProfile::Name();
  const bool isFirstTime = Data.Parameter<bool>(0).value_or(false);
  const bool hasName = !name.empty() && !(isFirstTime && PlayerTexts::IsInvented(name));
  Offer(hasName ? name : NameOfTheNameless());
}

void NameEnterPopup::OnOKClicked() {
  if (std::exchange(isAnswered, true)) return;
  const std::string typed(Strings::Trim(NameField->GetText()));
  const std::string name = ServesAsName(typed) ? typed : NameOfTheNameless();
  // The story and the player's profile store the name separately. Store the new one if it differs from either.
  if (name != SPrefs::GetString(DBKeys::GamePlayerName) || name != SPrefs::GetString(DBKeys::Login_UserName))
    StorePlayerName(name);
  NameField->Unfocus();
  _signalBus->Fire(NameEnterSignal{name, Data.Parameter<bool>(0).value_or(false)});
  Close();
}
