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

// As stored.
struct VipDataClass {
  static void Describe(Description<VipDataClass>& type);

  bool IsActive = false;
  std::string DailyRewardDate;
  std::string EndDate;
};

using VipDataClass2 = VipDataClass;

// The pass of the single offer, which has a record of its own beside the manager's. Its popup and its button each hold
// one of these, and it reads the store anew before every decision, so they cannot both pay a day.
class SingleVipRecord {
 public:
  static bool IsStoredPassRunning();
  // A pass that was bought by the old time begins anew.
  static void Follow(const ClockLeap& leap);

  // A record that cannot be read is discarded; one that is over becomes inactive.
  void Initilization();
  void SaveData();
  bool CheckDailyRewardClaimAvailable();
  // GiveVipDailyRewards and DeliverPass grant and record in one step, and show afterwards.
  void GiveVipDailyRewards(const Callback<>& shown = {});
  void DeliverPass(const DeliveryWishes& wishes);
  // Whether the pass can be bought.
  bool CheckIsActivate() const { return !CurrentData || !CurrentData->IsActive; }
  // Writes the time left, or "Finished"; false once it is that.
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
