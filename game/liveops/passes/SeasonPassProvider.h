#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/ports/EventOffersPort.h"
#include "game/ports/SeasonPassPort.h"

class IFirebaseDataSave;

// The part of the passes that lives as long as the process. Lets lower layers ask about the passes and other events,
// delivers purchased passes, and shows the won key among a level's earnings.
class SeasonPassProvider final : public Component,
                                 public SeasonPassPort,
                                 public EventOffersPort,
                                 public I_LevelEarnings {
 public:
  static void Describe(Description<SeasonPassProvider>& type);
  // Writes purchases, claims and keys to the cloud save, if that is possible now.
  static void SaveToCloud();
  // Returns the keys that the player has won since the end of the stored period, and forgets them. Call this once the
  // next period has begun.
  static int TakeKeysOfNextPeriod();
  // True if the event with this popup has a button on the main screen that lets the player in now.
  static bool CanOpenPopup(std::string_view popup);

  bool IsSeasonPassPurchased() const override;
  bool CanPurchaseSeasonPass() const override;

  bool CanOpenEvent(std::string_view popup) const override { return CanOpenPopup(popup); }
  bool IsSeasonPassRunning() const override;
  void OpenSeasonPass() override;

  int PendingProgress() const override;
  std::optional<DropItemType> CountedPiece() const override { return std::nullopt; }
  std::shared_ptr<const Sprite> ProgressIcon() const override { return GetCafePassImage(); }
  std::shared_ptr<const Sprite> GetCafePassImage() const { return CafePassCollectSprite; }

  void OnCreated() override;
  void OnStart() override;

 private:
  void MoveKeyIfPeriodIsOver();

  static inline Ref<SeasonPassProvider> instance;

  Ref<IFirebaseDataSave> FirebaseData;
  std::shared_ptr<const Sprite> CafePassCollectSprite;
};
