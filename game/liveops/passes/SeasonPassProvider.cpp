#include "game/liveops/passes/SeasonPassProvider.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/shell/screens/PopupButton.h"

REGISTER(SeasonPassProvider);

namespace {

constexpr char kKeysOfNextPeriod[] = "PassKeysOfNextPeriod";

bool IsTimerOf(const WeekMonthlyEventTimer& timer, std::string_view popup) {
  const PopupButton* const button = timer.Object().Get<PopupButton>();
  return button && button->Popup() == popup;
}

}  // namespace

void SeasonPassProvider::Describe(Description<SeasonPassProvider>& type) {
  type.Inject(&SeasonPassProvider::FirebaseData)
      .Field("CafePassCollectSprite", &SeasonPassProvider::CafePassCollectSprite);
}

void SeasonPassProvider::OnCreated() {
  instance = this;
  SeasonPassPort::Provide(this);
  GameDelegates::onLevelWin.Add(this, &SeasonPassProvider::MoveKeyIfPeriodIsOver);
  EventOffersPort::Provide(this);
  for (const SeasonPassType type : kSeasonPassTypes) {
    const auto deliver = [type](const DeliveryWishes& wishes) {
      SeasonPassController::OnSeasonPassPurchased(type, wishes);
    };
    const std::string& product = SeasonPassData::Of(type)->product;
    RegisterDelivery(product, {this, deliver});
    const auto isBought = [type] {
      SeasonPassData pass = *SeasonPassData::Of(type);
      pass.SetCurrentPassStartAndEndDate();
      return SeasonPassPlayerData::Stored().HasBought(pass.SeasonPassTypeID());
    };
    RegisterSoldOnce(product, isBought, [type] { return SeasonPassController::GetSeasonPassCollectedKeyCount(type); });
  }
}

// Runs after each won level. If the stored period is over, takes the new key back and keeps it for the next period,
// which begins only on the main screen.
void SeasonPassProvider::MoveKeyIfPeriodIsOver() {
  const std::string running = SeasonPassData::Of(SeasonPassType::Cafe)->TypeIDAt(SeasonPassData::GetCurrentUTCTime());
  const std::optional<DateTime> stored = SeasonPassData::PeriodStartIn(SPrefs::GetString(DBKeys::SeasonPassActiveID));
  if (!stored || stored >= SeasonPassData::PeriodStartIn(running)) return;
  SeasonPassController::AddKeys(-1);
  SPrefs::SetInt(kKeysOfNextPeriod, SPrefs::GetInt(kKeysOfNextPeriod) + 1);
}

int SeasonPassProvider::TakeKeysOfNextPeriod() {
  const int keys = SPrefs::GetInt(kKeysOfNextPeriod);
  SPrefs::DeleteKey(kKeysOfNextPeriod);
  return keys;
}

void SeasonPassProvider::OnStart() { InGameEventsHandler::Instance->AddEarningsSource(AllEvents::Cafe_Pass, this); }

void SeasonPassProvider::SaveToCloud() {
  IFirebaseDataSave* const cloud = instance ? instance->FirebaseData.Get() : nullptr;
  if (!cloud || !cloud->CanWriteToServer()) return;
  const auto log = [](bool isWritten) {
    if (isWritten) DebugClass::DebugMessageWithColor("WriteOtherStringDataToServer", "green");
  };
  cloud->WriteOtherStringDataToServer({instance, log});
  cloud->WriteOtherIntDataToServer();
}

bool SeasonPassProvider::IsSeasonPassPurchased() const { return SeasonPassController::IsSeasonPassPurchaseAny(); }

bool SeasonPassProvider::CanPurchaseSeasonPass() const {
  return SeasonPassController::instance && SeasonPassController::instance->CanPurchaseSeasonPass();
}

bool SeasonPassProvider::CanOpenPopup(std::string_view popup) {
  for (const WeekMonthlyEventTimer* const timer : Scenes::FindAll<WeekMonthlyEventTimer>(true)) {
    if (IsTimerOf(*timer, popup)) return timer->CanOpen();
  }
  return std::ranges::any_of(Scenes::FindAll<PopupButton>(),
                             [&](const PopupButton* button) { return button->Popup() == popup; });
}

bool SeasonPassProvider::IsSeasonPassRunning() const {
  const SeasonPassController* const passes = SeasonPassController::instance;
  return passes && passes->IsUnlocked() && passes->IsSeasonPassPeriodActive();
}

void SeasonPassProvider::OpenSeasonPass() {
  if (SeasonPassController::instance) SeasonPassController::instance->OnSeasonPassButtonClick();
}

int SeasonPassProvider::PendingProgress() const { return GlobalVariable::IsSeasonPassOnGoing ? 1 : 0; }
