#include "game/shell/guards/OutOfMemoryPopup.h"

REGISTER(OutOfMemoryPopup);

void OutOfMemoryPopup::Describe(Description<OutOfMemoryPopup>& type) {
  type.Base<GamePopup>().Call("ClosePopup", &OutOfMemoryPopup::ClosePopup);
}
