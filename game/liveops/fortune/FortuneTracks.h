#pragma once

#include <memory>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/liveops/fortune/HenryFortuneData.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

// The fortune's three tracks and all that pays from them. It lives as long as the process, so a purchase is booked on
// its own track whatever is on the screen.
class FortuneTracks final : public Component, public I_LevelEarnings {
 public:
  static constexpr char EventStartKey[] = "ChefFortuneStartKey";
  static constexpr char EventCompleteKey[] = "ChefFortuneCompleteKey";

  static inline Ref<FortuneTracks> Instance;
  // A bought track has been paid up to the present level.
  static inline Event<FortuneType> OnTrackClaimed;
  // The player has got on, or bought a track, on his other device.
  static inline Event<> OnTakenFromOtherDevice;

  static void Describe(Description<FortuneTracks>& type);
  // What the present level asks for, on all tracks; 0 past the last one.
  static int CurrentTarget();
  // Full past the last level.
  static float ShareOf(int score);
  static void StartEvent();
  static void CompletEvent(FortuneType panel);
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded(FortuneType panel);
  // Only the free track is reported.
  static void CollectTargetEvent(FortuneType panel, int ChestMainCounter, const std::vector<ItemAmountPair>& rewards);
  static void UpdateExclamationIcon();

  const HenryFortuneData& Of(FortuneType track) const { return *tracks[int(track)]; }
  void SetABTestingData();
  // Pays the free track's chest that has been reached.
  void ClaimReward(Callback<> shown) const;
  // Records the track as bought and pays all its chests that have been reached.
  void ClaimAllPendingReward(FortuneType track, Callback<> shown = {}) const;

  int PendingProgress() const override;
  bool OutlastsALoss() const override { return true; }
  std::optional<DropItemType> CountedPiece() const override { return HenryFortune::GetTargetType(); }
  std::shared_ptr<const Sprite> ProgressIcon() const override { return icon; }

  void OnCreated() override;
  void OnStart() override;

 private:
  static void AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& data, int level);

  // In the order of FortuneType.
  std::vector<std::shared_ptr<HenryFortuneData>> tracks;
  std::shared_ptr<const Sprite> icon;
  bool IsABTestingDataLoaded = false;
};
