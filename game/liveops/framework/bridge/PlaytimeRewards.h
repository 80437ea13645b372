#pragma once

// Which play-time boxes have been claimed today. They are stored.
class PlaytimeRewards {
 public:
  static constexpr int kBoxCount = 18;
  // One bit for each box.
  static constexpr char ClaimsKey[] = "PlayTimeClaimsOfToday";

  // Past the pot's limit too.
  static void IncreasePiggyBankAmount(int val);
  // Keeps the longest session, in seconds.
  static void SetPlayTimeDataOnGameClose(int timeTillGameStart);
  static void ForgetClaims();

  void SetPlayTimeRewardClaimStatus(int boxNumber);
  bool GetPlayTimeRewardClaimStatus(int boxNumber) const;
  int LastClaimedPlaytimeRewardIndex() const;
};
