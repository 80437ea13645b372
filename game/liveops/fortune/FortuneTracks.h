#pragma once

#include <memory>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/liveops/fortune/HenryFortuneData.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

// Holds the three tracks of Henry's fortune, and pays their chests. It lives as long as the process. So a purchase
// always counts for the right track, whatever the screen shows by then.
class FortuneTracks final : public Component, public I_LevelEarnings {
 public:
  static constexpr char EventStartKey[] = "ChefFortuneStartKey";
  static constexpr char EventCompleteKey[] = "ChefFortuneCompleteKey";

  static inline Ref<FortuneTracks> Instance;
  // Raised when a bought track has paid all chests that the player has reached.
  static inline Event<FortuneType> OnTrackClaimed;
  // Raised when this device learns that the player has got further, or has bought a track, on another device.
  static inline Event<> OnSyncedProgress;

  static void Describe(Description<FortuneTracks>& type);
  // Returns how many candies the next chest needs, or 0 if all chests are open. The number is the same for all tracks.
  static int CurrentTarget();
  // Returns how full the bar is with `score` candies, from 0 to 1. Always 1 if all chests are open.
  static float ShareOf(int score);
  static void StartEvent();
  static void CompletEvent(FortuneType panel);
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded(FortuneType panel);
  // Reports an opened chest to the analytics, but only for the free track.
  static void CollectTargetEvent(FortuneType panel, int ChestMainCounter, const std::vector<ItemAmountPair>& rewards);
  static void UpdateExclamationIcon();

  const HenryFortuneData& Of(FortuneType track) const { return *tracks[int(track)]; }
  void SetABTestingData();
  // If the player has enough candies for the next chest, pays the free track's chest, and goes on to the one after it.
  void ClaimReward(Callback<> shown) const;
  // Marks the track as bought, and pays its chests that the player has reached, except those that were paid before.
  void ClaimAllPendingReward(FortuneType track, Callback<> shown = {}) const;

  int PendingProgress() const override;
  bool OutlastsALoss() const override { return true; }
  std::optional<DropItemType> CountedPiece() const override { return HenryFortune::GetTargetType(); }
  std::shared_ptr<const Sprite> ProgressIcon() const override { return icon; }

  void OnCreated() override;
  void OnStart() override;

 private:
  static void AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& data, int level);

  // Indexed by FortuneType.
  std::vector<std::shared_ptr<HenryFortuneData>> tracks;
  std::shared_ptr<const Sprite> icon;
  bool IsABTestingDataLoaded = false;
};
