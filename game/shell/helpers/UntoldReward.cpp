/*
 * Keeps a stored record of rewards until the player has been told of them. Hold stores an entry
 * under a number and returns a handle, NoteTold deletes the entry, and the destructor merely
 * releases the number. Held numbers exist in memory alone, so after a restart the stored entries
 * count as left over, and TakeLeft hands them out.
 */
#include "game/shell/helpers/UntoldReward.h"

#include <algorithm>
#include <set>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/store/SPrefs.h"

namespace {

constexpr char kUntoldKey[] = "UntoldRewards";
// What earlier games have left: one reward.
constexpr char kOldItemsKey[] = "UntoldReward";
constexpr char kOldNameKey[] = "UntoldRewardName";

struct Untold {
  static void Describe(Description<Untold>& type) {
    type.Field("number", &Untold::number).Field("items", &Untold::items).Field("name", &Untold::name);
  }

  int number = 0;
  std::vector<ItemAmountPair> items;
  std::string name;
};

std::vector<Untold> StoredUntold() {
  if (!SPrefs::HasKey(kUntoldKey)) return {};
  // Text that can't be read counts as no rewards.
  return Json::Read<std::vector<Untold>>(SPrefs::GetString(kUntoldKey)).value_or(std::vector<Untold>());
}

void StoreUntold(const std::vector<Untold>& rewards) {
  rewards.empty() ? SPrefs::DeleteKey(kUntoldKey) : SPrefs::SetString(kUntoldKey, Json::Write(rewards));
}

// By their ceremonies, some of which end with the process.
std::set<int>& HeldNumbers() {
  // Never deleted, so that a handle destroyed while the process ends still finds the set.
  static auto* const numbers = new std::set<int>();
  return *numbers;
}

}  // namespace

UntoldReward::Held UntoldReward::Hold(const std::vector<ItemAmountPair>& items, std::string_view name) {
  std::vector<Untold> rewards = StoredUntold();
  // Looks at held numbers too, because a handle can outlive its entry. If its number were used
  // again, its destructor would release the new reward. With 3 held and 1 and 5 stored, the result
  // is 6.
  int number = HeldNumbers().empty() ? 1 : *HeldNumbers().rbegin() + 1;
  for (const Untold& reward : rewards) number = std::max(number, reward.number + 1);
  rewards.push_back({number, items, std::string(name)});
  StoreUntold(rewards);
  HeldNumbers().insert(number);
  return std::make_shared<UntoldReward>(number);
}

UntoldReward::~UntoldReward() { HeldNumbers().erase(number); }

void UntoldReward::NoteTold() {
  std::vector<Untold> rewards = StoredUntold();
  // A second call finds no entry and writes nothing.
  if (std::erase_if(rewards, [this](const Untold& reward) { return reward.number == number; }) > 0)
    StoreUntold(rewards);
}

bool UntoldReward::IsAnyLeft() {
  return SPrefs::HasKey(kOldItemsKey) || std::ranges::any_of(StoredUntold(), [](const Untold& reward) {
           return !HeldNumbers().contains(reward.number);
         });
}

std::vector<UntoldReward::Reward> UntoldReward::TakeLeft() {
  std::vector<Reward> left;
  std::vector<Untold> held;
  for (Untold& reward : StoredUntold()) {
    // A ceremony still holds this reward and will tell of it, so it stays stored.
    if (HeldNumbers().contains(reward.number)) {
      held.push_back(std::move(reward));
    } else {
      left.push_back({std::move(reward.items), std::move(reward.name)});
    }
  }
  // If nothing was left over, the stored list is already right.
  if (!left.empty()) StoreUntold(held);
  if (SPrefs::HasKey(kOldItemsKey)) {
    const auto items = Json::Read<std::vector<ItemAmountPair>>(SPrefs::GetString(kOldItemsKey));
    if (items) left.push_back({*items, SPrefs::GetString(kOldNameKey)});
    // Deleted even if the items couldn't be read. Otherwise IsAnyLeft would stay true for good.
    SPrefs::DeleteKey(kOldItemsKey);
    SPrefs::DeleteKey(kOldNameKey);
  }
  return left;
}
