#include "game/social/friends/sharing/SetCurrentCountry.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"

REGISTER(SetCurrentCountry);

void SetCurrentCountry::SetCountry() {
  if (Text* const label = Object().Get<Text>()) label->SetPlain(Terms::Get(GameUtilities::GetCurrentCountry()));
}
