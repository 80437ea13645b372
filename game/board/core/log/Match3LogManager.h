#pragma once

#include <map>
#include <string>
#include <variant>

#include "engine/objects/Ordered.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/BoardManager.h"

enum class Match3BoosterType;
enum class Match3TargetItemEnum;
struct Match3TargetItemBaseModel;

// Counts what happens while a level is played once.
struct PlayCounters {
  int m_shuffleAmount = 0;
  int m_extraMovesTakenAmount = 0;
  int m_movesMadeAmount = 0;
  int m_createdPowerUpAmount = 0;
  int m_usedComboAmount = 0;
  int m_usedMultiColorBoosterAmount = 0;
  // How often a multi-colour booster was combined with another power-up: the sum of the four numbers below.
  int m_usedMultiColorBoosterComboAmount = 0;
  int m_usedMultiColorBoosterBombAmount = 0;
  int m_usedMultiColorBoosterRocketAmount = 0;
  int m_usedMultiColorBoosterPropellerAmount = 0;
  int m_usedMultiColorBoosterMultiColorBoosterAmount = 0;
  // How often a multi-colour booster was combined with a FourSideRocket.
  int m_usedCrossBoosterAmount = 0;
  int m_streakAmount = 0;
  // The order number of the last offer of more moves that the player took. 0 if the player took no offer, kOfferOfAnAd
  // after an ad.
  int SpecialOfferIndex = 0;
};

// Counts what is reported at a level's end. The counts are not stored.
class Match3LogManager final : public BoardManager<Match3LogManager>, public PlayCounters {
 public:
  using BoosterTable = OrderedMap<Match3BoosterType, int>;
  using Extras = OrderedMap<std::string, std::variant<bool, int, float, std::string, BoosterTable>>;

  // The SpecialOfferIndex after the player has watched an ad for more moves.
  static constexpr int kOfferOfAnAd = 100;

  void Initilized();
  void ClearData();

  void SaveMove() { ++m_movesMadeAmount; }
  void SaveShuffle() { ++m_shuffleAmount; }
  void SaveCreatedPowerUp() { ++m_createdPowerUpAmount; }
  void SaveComboUse() { ++m_usedComboAmount; }
  void SaveExtraMovePurchase() { ++m_extraMovesTakenAmount; }
  void SaveOfferIndex(int offerIndex) { SpecialOfferIndex = offerIndex; }
  // If two power-ups fire as a pair, call this once for each of them.
  void SavePowerUpUse(DropItemType powerUp) { ++m_usedPoweredUpAmountList[powerUp]; }
  void SaveBoosterUse(Match3BoosterType booster);
  // `selectedbooster` is the power-up with which the multi-colour booster was combined.
  void SaveMultiColorBoosterUse(DropItemType selectedbooster);

  int GetTotalUsedBoosterAmount() const;
  int GetUsedBooster(Match3BoosterType type) const;
  // These two count the used boosters: the first the tools beside the board, the second the boosters that the player
  // took into the level.
  int GetInUsedBooster() const;
  int GetOutUsedBooster() const;
  int GetUsedPowerUpAmount() const;
  int GetUsedBombAmount() const;
  int GetUsedPropellerAmount() const;
  int GetUsedRocketAmount() const;
  int GetExtraMovePurchaseAmount() const { return m_extraMovesTakenAmount; }
  int GetSpecialOfferIndex() const { return SpecialOfferIndex; }
  int GetMadePowerupAmount() const { return m_createdPowerUpAmount; }
  int GetUsedMultiColorBoosterAmount() const { return m_usedMultiColorBoosterAmount; }
  int GetUsedMultiColorBoosterComboAmount() const { return m_usedMultiColorBoosterComboAmount; }
  int GetUsedMultiColorBoosterBombAmount() const { return m_usedMultiColorBoosterBombAmount; }
  int GetUsedMultiColorBoosterRocketAmount() const { return m_usedMultiColorBoosterRocketAmount; }
  int GetUsedMultiColorBoosterPropellerAmount() const { return m_usedMultiColorBoosterPropellerAmount; }
  int GetUsedMultiColorBoosterMultiColorBoosterAmount() const { return m_usedMultiColorBoosterMultiColorBoosterAmount; }
  // The seconds since the level began. Time in which a window stops the board counts too.
  float GetLevelPlayTime() const;
  // Returns how much of the goal is done: 1 is all of it, also for a goal that asks for nothing. For some goals, such
  // as boxes, every removed layer counts (see `kScores` in Match3LogSummary.cpp). For all others, only what has been
  // collected counts.
  float GetTargetDoneRatio(const Match3TargetItemBaseModel& target) const;
  Extras GenerateLogExtras() const;
  Extras GenerateTipDebugExtras() const;

  // Of these reports, only SendLevelFailDebug sends anything.
  void SendLevelFailDebug();
  void SendLevelCompleteDebugs() {}
  void SendLevelDebugs() {}
  void SendLevelQuitDebug() {}
  void SendTipLevelCompleteDebug() {}
  void SendTipLevelQuitDebug() {}
  void SendBoosterUseDebugLog(Match3BoosterType /*booster*/) {}

  void Clear() override { ClearData(); }
  void InitLevel(CandyLevelModelData& /*level*/) override { Initilized(); }
  void RegisterMove() override { SaveMove(); }

 private:
  void PrepareInitialTargetAmountList();
  int UsesOf(DropItemType powerUp) const;

  std::map<DropItemType, int> m_usedPoweredUpAmountList;
  BoosterTable m_usedBoosterAmountList;
  std::map<Match3TargetItemEnum, int> m_startingDurabilityScoreList;
  float LevelStartTime = 0;
};
