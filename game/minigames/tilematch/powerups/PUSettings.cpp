#include "game/minigames/tilematch/powerups/PUSettings.h"

#include <algorithm>

#include "game/core/store/SPrefs.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"

namespace tilematch {

namespace {

struct OldStock final : ISaveObject {
  static constexpr int kFresh = -1;

  static void Describe(Description<OldStock>& type) { type.Field("Amount", &OldStock::Amount); }

  int Amount = kFresh;
};

}  // namespace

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
  if (!SPrefs::HasKey(SaveName())) SetAmount(defaultAmount);
}

int PUSettings::Stock() const { return SPrefs::GetInt(SaveName()); }

void PUSettings::SetAmount(int amount) { SPrefs::SetInt(SaveName(), std::max(amount, 0)); }

void PUSettings::UseOne() { lent ? void(--*lent) : Add(-1); }

void PUSettings::TakeOverStock() {
  const int kept = SaveController::GetSaveObject<OldStock>(SaveName())->Amount;
  if (kept == OldStock::kFresh) return;
  // The store may already have the pieces of the player's other device. In that case, don't add the default amount
  // again, because every device began with it.
  if (!SPrefs::HasKey(SaveName())) SetAmount(std::min(kept, defaultAmount));
  BoughtItems::RunDelivery([&] { Add(std::max(kept - defaultAmount, 0)); });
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
