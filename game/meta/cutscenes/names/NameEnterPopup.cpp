#include "game/meta/cutscenes/names/NameEnterPopup.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Strings.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/meta/cutscenes/names/NameSignals.h"
#include "game/shell/screens/StoredProfile.h"

REGISTER(NameEnterPopup);

namespace {

std::string NameOfTheNameless() { return Terms::Get("names.player-offered"); }

}  // namespace

void NameEnterPopup::OnStart() {
  NamePopupBase::OnStart();
  initialName = SPrefs::GetString(DBKeys::GamePlayerName);
  // Also the story finds the name that he has given himself in his profile before it asks.
  const std::string name = StoredProfile::Name();
  Offer(name.empty() ? NameOfTheNameless() : name);
}

void NameEnterPopup::OnOKClicked() {
  if (std::exchange(isAnswered, true)) return;
  const std::string typed(Strings::Trim(NameField->GetText()));
  const std::string name = typed.empty() ? NameOfTheNameless() : typed;
  if (name != initialName) StorePlayerName(name);
  NameField->Unfocus();
  _signalBus->Fire(NameEnterSignal{name, Data.Parameter<bool>(0).value_or(false)});
  Close();
}
