#pragma once

#include <bitset>

// Which play-time boxes have been claimed in this run of the game.
class PlaytimeRewards {
 public:
  static constexpr int kBoxCount = 18;

  // Past the pot's limit too.
  static void IncreasePiggyBankAmount(int val);
  // Keeps the longest session, in seconds.
  static void SetPlayTimeDataOnGameClose(int timeTillGameStart);
  static void ForgetClaims() { m_playtimeRewards.reset(); }

  void SetPlayTimeRewardClaimStatus(int boxNumber);
  bool GetPlayTimeRewardClaimStatus(int boxNumber) const { return m_playtimeRewards.test(size_t(boxNumber)); }
  int LastClaimedPlaytimeRewardIndex() const { return int(m_playtimeRewards.count()) - 1; }

 private:
  // The claimed boxes outlive a restart within the process, as the play time does.
  static inline std::bitset<kBoxCount> m_playtimeRewards;
};
