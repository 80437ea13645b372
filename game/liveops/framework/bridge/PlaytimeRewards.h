#pragma once

#include <bitset>

// The player gets boxes with prizes for time spent in the game. Remembers which boxes were claimed since the game was
// started.
class PlaytimeRewards {
 public:
  static constexpr int kBoxCount = 18;

  // Adds coins to the piggy bank, even beyond its limit.
  static void IncreasePiggyBankAmount(int val);
  // Stores the length of this session, in seconds, if it is the longest so far.
  static void SetPlayTimeDataOnGameClose(int timeTillGameStart);
  static void ForgetClaims() { m_playtimeRewards.reset(); }

  void SetPlayTimeRewardClaimStatus(int boxNumber);
  bool GetPlayTimeRewardClaimStatus(int boxNumber) const { return m_playtimeRewards.test(size_t(boxNumber)); }
  int LastClaimedPlaytimeRewardIndex() const { return int(m_playtimeRewards.count()) - 1; }

 private:
  // Static, because the game can restart without ending its process. The play time goes on then, so the claimed boxes
  // must stay claimed.
  static inline std::bitset<kBoxCount> m_playtimeRewards;
};
