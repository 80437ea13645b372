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

// What happens in one play of a level, in numbers.
struct PlayCounters {
  int m_shuffleAmount = 0;
  int m_extraMovesTakenAmount = 0;
  int m_movesMadeAmount = 0;
  int m_createdPowerUpAmount = 0;
  int m_usedComboAmount = 0;
  int m_usedMultiColorBoosterAmount = 0;
  // The sum of the next four.
  int m_usedMultiColorBoosterComboAmount = 0;
  int m_usedMultiColorBoosterBombAmount = 0;
  int m_usedMultiColorBoosterRocketAmount = 0;
  int m_usedMultiColorBoosterPropellerAmount = 0;
  int m_usedMultiColorBoosterMultiColorBoosterAmount = 0;
  // A multi-colour candy with a cross rocket.
  int m_usedCrossBoosterAmount = 0;
  int m_streakAmount = 0;
  // The order number of the offer that was bought last.
  int SpecialOfferIndex = 0;
};

// Counts for the reports at a level's end. It stores and sends nothing itself.
class Match3LogManager final : public BoardManager<Match3LogManager>, public PlayCounters {
 public:
  using BoosterTable = OrderedMap<Match3BoosterType, int>;
  using Extras = OrderedMap<std::string, std::variant<bool, int, float, std::string, BoosterTable>>;

  // The SpecialOfferIndex after moves were taken for an ad.
  static constexpr int kOfferOfAnAd = 100;

  void Initilized();
  void ClearData();

  void SaveMove() { ++m_movesMadeAmount; }
  void SaveShuffle() { ++m_shuffleAmount; }
  void SaveCreatedPowerUp() { ++m_createdPowerUpAmount; }
  void SaveComboUse() { ++m_usedComboAmount; }
  void SaveExtraMovePurchase() { ++m_extraMovesTakenAmount; }
  void SaveOfferIndex(int offerIndex) { SpecialOfferIndex = offerIndex; }
  // For a pair, once for each of the two.
  void SavePowerUpUse(DropItemType powerUp) { ++m_usedPoweredUpAmountList[powerUp]; }
  void SaveBoosterUse(Match3BoosterType booster);
  // With what the multi-colour candy was combined.
  void SaveMultiColorBoosterUse(DropItemType selectedbooster);

  int GetTotalUsedBoosterAmount() const;
  int GetUsedBooster(Match3BoosterType type) const;
  // The tools beside the board, and the boosters taken into the level.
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
  // In the player's own seconds.
  float GetLevelPlayTime() const;
  // Layered obstacles count by their layers. A goal that asks for nothing is done.
  float GetTargetDoneRatio(const Match3TargetItemBaseModel& target) const;
  Extras GenerateLogExtras() const;
  Extras GenerateTipDebugExtras() const;

  // The moments at which a level may be reported; only a failure is.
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
