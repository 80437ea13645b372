#include "game/services/accounts/cloudsave/BoughtGoods.h"

#include <map>

#include "engine/json/Json.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

constexpr char kBoughtGoodsKey[] = "BoughtSinceCloudCopy";

using Goods = std::map<std::string, int>;

Goods LoadGoods() { return Json::Read<Goods>(SPrefs::GetString(kBoughtGoodsKey)).value_or(Goods()); }

void SaveGoods(const Goods& goods) {
  goods.empty() ? SPrefs::DeleteKey(kBoughtGoodsKey) : SPrefs::SetString(kBoughtGoodsKey, Json::Write(goods));
}

}  // namespace

void BoughtGoods::CountWhile(const std::function<void()>& deliver) {
  const Goods boughtBefore = LoadGoods();
  Goods before;
  for (const SavedValues::Value& balance : SavedValues::Balances()) before[balance.key] = balance.Own().Int();
  deliver();
  // From what it was before, as a delivery within this one has counted already.
  Goods bought = boughtBefore;
  for (const auto& [key, amount] : before) {
    if (const int added = MyDB::GetIntData(key) - amount; added > 0) bought[key] += added;
  }
  SaveGoods(bought);
}

int BoughtGoods::Amount(const std::string& key) {
  const Goods bought = LoadGoods();
  const auto amount = bought.find(key);
  return amount == bought.end() ? 0 : amount->second;
}

void BoughtGoods::SettleIn(const Fields& content) {
  Goods bought = LoadGoods();
  if (bought.empty()) return;
  for (const SavedValues::Value& balance : SavedValues::Balances()) {
    if (content.contains(balance.Field())) bought.erase(balance.key);
  }
  SaveGoods(bought);
}
