#include "game/minigames/tilematch/powerups/PUSettings.h"

#include <algorithm>

#include "game/minigames/kit/save/SaveController.h"

namespace tilematch {

REGISTER(PUUndoSettings);
REGISTER(PUShuffleSettings);
REGISTER(PUHintSettings);
REGISTER(PUExtraSlotSettings);

void PUSettings::Describe(Description<PUSettings>& description) {
  using Self = PUSettings;
  description.Field("type", &Self::type)
      .Field("icon", &Self::icon)
      .Field("behaviorTemplate", &Self::behaviorTemplate)
      .Field("defaultAmount", &Self::defaultAmount)
      .Field("title", &Self::title)
      .Field("description", &Self::description)
      .Field("requiredLevel", &Self::requiredLevel)
      .Field("visualiseActiveState", &Self::visualiseActiveState)
      .Field("backgroundColor", &Self::backgroundColor)
      .Field("currencyType", &Self::currencyType)
      .Field("price", &Self::price)
      .Field("purchaseAmount", &Self::purchaseAmount)
      .Field("floatingMessage", &Self::floatingMessage);
}

void PUSettings::InitialiseSave() {
  save = SaveController::GetSaveObject<PUSave>(SaveName());
  if (Amount() == -1) SetAmount(defaultAmount);
}

void PUSettings::SetAmount(int amount) {
  save->Amount = std::max(amount, 0);
  SaveController::MarkAsSaveIsRequired();
}

void PUUndoSettings::Describe(Description<PUUndoSettings>& description) {
  description.Base<PUSettings>().Field("revertElementsCount", &PUUndoSettings::revertElementsCount);
}

void PUShuffleSettings::Describe(Description<PUShuffleSettings>& description) {
  using Self = PUShuffleSettings;
  description.Base<PUSettings>()
      .Field("scaleTime", &Self::scaleTime)
      .Field("scaleMinDelay", &Self::scaleMinDelay)
      .Field("scaleMaxDelay", &Self::scaleMaxDelay)
      .Field("scaleEasingType", &Self::scaleEasingType);
}

}  // namespace tilematch
