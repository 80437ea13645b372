#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/ports/EventOffersPort.h"
#include "game/ports/SeasonPassPort.h"

class IFirebaseDataSave;

// The passes' side that lasts as long as the process: it answers the lower floors, takes the store's deliveries, and
// shows the key among a level's earnings. Field: CafePassCollectSprite.
class SeasonPassProvider final : public Component,
                                 public SeasonPassPort,
                                 public EventOffersPort,
                                 public I_LevelEarnings {
 public:
  static void Describe(Description<SeasonPassProvider>& type);
  // Purchases, claims and keys, where there is a cloud copy.
  static void SaveToCloud();
  // Those that were won since the stored period had ended, once the next one has begun.
  static int TakeKeysOfNextPeriod();
  // An event is on offer while its button on the main screen lets the player in.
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
