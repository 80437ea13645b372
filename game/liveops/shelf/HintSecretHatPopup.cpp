#include "game/liveops/shelf/HintSecretHatPopup.h"

#include "engine/objects/Description.h"

REGISTER(HintSecretHatPopup);

void HintSecretHatPopup::Describe(Description<HintSecretHatPopup>& type) {
  type.Base<GamePopup>().Call("HidePopUp", &HintSecretHatPopup::HidePopUp);
}
