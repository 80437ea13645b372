/*
 * Reads and writes the tray game's lasting values: booster counts and tutorial marks go to
 * Preferences, the level reached to MyDB. Boosters are stored under their enum names, so renaming
 * an enumerator would lose its count.
 */
#include "game/minigames/tray/Config.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

// Read in both directions: from a bought item to its booster, and from a booster to its shop item.
constexpr std::pair<ITEMHELP_TYPE, Config::SHOPITEM> kShopItemOfBooster[] = {
    {ITEMHELP_TYPE::UNDO, Config::SHOPITEM::UNDO},
    {ITEMHELP_TYPE::SUGGEST, Config::SHOPITEM::SUGGEST},
    {ITEMHELP_TYPE::SHUFFLE, Config::SHOPITEM::SHUFFLE},
    {ITEMHELP_TYPE::Extractor, Config::SHOPITEM::Extractor},
    {ITEMHELP_TYPE::AddOneSlot, Config::SHOPITEM::AddOneSlot}};

}  // namespace

int Config::GetCount_ItemHelp(ITEMHELP_TYPE itemHelpType) {
  const std::string name = EnumName(itemHelpType);
  // Until a count is stored, the player has the start amount for this booster.
  return Preferences::GetInt(name, SavedValues::StartAmountOf(name));
}

void Config::SetCount_ItemHelp(ITEMHELP_TYPE itemHelpType, int count) {
  // Listeners get the change, not the new total, and they run before it is stored. With 3 boosters
  // and a count of -1, they receive -1 while GetCount_ItemHelp still returns 3; then 2 is stored.
  GameDelegates::RaiseOnTileMatchBoosterChange(itemHelpType, count);
  Preferences::SetInt(EnumName(itemHelpType), GetCount_ItemHelp(itemHelpType) + count);
}

void Config::BuySucces_ItemShop(const ConfigItemShopData& item) {
  if (item.shopItemType == SHOPITEM::COIN) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, item.countItem);
  for (const auto& [booster, shopItem] : kShopItemOfBooster) {
    if (shopItem == item.shopItemType) SetCount_ItemHelp(booster, item.countItem);
  }
  OnGranted.Raise();
}

Config::SHOPITEM Config::ConvertItemHelpTypeToShopItem(ITEMHELP_TYPE itemHelpType) {
  for (const auto& [booster, shopItem] : kShopItemOfBooster) {
    if (booster == itemHelpType) return shopItem;
  }
  // The answer for a booster without a row in the table.
  return SHOPITEM::SHUFFLE;
}

void Config::SetCurrLevel(int level) {
  // Compares with the copy in memory, so GetCurrLevel must have run before. With 12 stored but
  // currLevel still 1, a call with 5 would overwrite the 12.
  if (level <= currLevel) return;
  currLevel = level;
  MyDB::SETDATA(DBKeys::TileMatchLevel, level);
}

void Config::GetCurrLevel() { currLevel = MyDB::GetIntData(DBKeys::TileMatchLevel); }

void Config::SetTut_Finished(TUT tut) { MarkDone(EnumName(tut)); }

bool Config::GetTut_Finished(TUT tut) { return IsDone(EnumName(tut)); }

void Config::MarkDone(std::string_view key) { Preferences::SetInt(key, 1); }

// `otherwise` becomes 0 or 1, so with true a missing key counts as done.
bool Config::IsDone(std::string_view key, bool otherwise) { return Preferences::GetInt(key, otherwise) == 1; }
