#include "game/shell/helpers/UntoldReward.h"

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

namespace {

constexpr char kItemsKey[] = "UntoldReward";
constexpr char kNameKey[] = "UntoldRewardName";

}  // namespace

void UntoldReward::Note(const std::vector<ItemAmountPair>& items, std::string_view name) {
  SPrefs::SetString(kItemsKey, Json::Write(items));
  SPrefs::SetString(kNameKey, name);
}

void UntoldReward::Forget() {
  SPrefs::DeleteKey(kItemsKey);
  SPrefs::DeleteKey(kNameKey);
}

bool UntoldReward::IsNoted() { return SPrefs::HasKey(kItemsKey); }

UntoldReward::Reward UntoldReward::Take() {
  const auto items = Json::Read<std::vector<ItemAmountPair>>(SPrefs::GetString(kItemsKey));
  Reward reward{items.value_or(std::vector<ItemAmountPair>()), SPrefs::GetString(kNameKey)};
  Forget();
  return reward;
}
