#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "engine/time/TimeSpan.h"

class Text;
struct ClockLeap;
struct DeliveryWishes;

// The pass as it is stored.
struct VipDataClass {
  static void Describe(Description<VipDataClass>& type);

  bool IsActive = false;
  std::string DailyRewardDate;
  std::string EndDate;
};

using VipDataClass2 = VipDataClass;

// The pass that the single VIP offer sells. It is stored apart from the passes of VIPOfferManager. The offer's window
// and its button in a level each have an object of this class. Both read the store before every decision, so they can't
// pay the same day twice.
class SingleVipRecord {
 public:
  static bool IsStoredPassRunning();
  // Whether the main screen must pay the day's rewards. They are normally paid when a level opens. But players who have
  // won all levels can only open the day's extra level, and many don't.
  static bool IsDueAtHome();
  // Call this when the clock was corrected. A pass that was bought by the wrong time starts again now.
  static void Follow(const ClockLeap& leap);

  // Reads the stored pass. Deletes it if it can't be read, and marks it as inactive if it has ended.
  void Initilization();
  void SaveData();
  bool CheckDailyRewardClaimAvailable();
  // These two pay the rewards and store the payment in one step, and then show the rewards.
  void GiveVipDailyRewards(const Callback<>& shown = {});
  void DeliverPass(const DeliveryWishes& wishes);
  // True if no pass is running, so that the player can buy one.
  bool CheckIsActivate() const { return !CurrentData || !CurrentData->IsActive; }
  // Writes the time left into the texts, or "Finished" if the pass has ended. Returns true while it runs.
  bool ShowTime(const std::vector<Ref<Text>>& texts) const;

 protected:
  static bool IsOnlineElseToast();

 private:
  bool Read();
  DateTime StartOfPass() const;
  void Begin();

  std::optional<VipDataClass> CurrentData;
  DateTime dailyrewardDate;
  DateTime endDate;
};
