#pragma once

#include <vector>

#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"

enum class ITEMHELP_TYPE;
struct ConfigItemShopData;

// Keeps what the tray game must remember when its scene is loaded again. Also stores the boosters, the level reached,
// and which tutorials are done.
class Config {
 public:
  // The picture of a tile, from 1 to 20.
  enum class ITEM_TYPE {
    ITEM_1 = 1,
    ITEM_2,
    ITEM_3,
    ITEM_4,
    ITEM_5,
    ITEM_6,
    ITEM_7,
    ITEM_8,
    ITEM_9,
    ITEM_10,
    ITEM_11,
    ITEM_12,
    ITEM_13,
    ITEM_14,
    ITEM_15,
    ITEM_16,
    ITEM_17,
    ITEM_18,
    ITEM_19,
    ITEM_20
  };
  enum class ITEMTILE_STATE { START, START_TO_FLOOR, FLOOR, HOVER, MOVE_TO_SLOT, SLOT, TempSlot };
  enum class GAME_STATE { START, PLAYING, SHOP, PAUSE, END, WIN, LOSE, REWARD };
  NAMED_ENUM_IN_CLASS(SHOPITEM, COIN, UNDO, SUGGEST, SHUFFLE, Energy, Extractor, AddOneSlot);
  NAMED_ENUM_IN_CLASS(TUT, TUT_NEXTLEVEL_LEVEL1, TUT_TOUCHSPIN_LEVEL5);

  static constexpr int MAX_LEVEL = 1000;
  static constexpr int AddSlotBoosterUnlockLevel = 5;
  static constexpr float AUTO_TIME_TO_SUGGEST_SHUFFLE = 10;
  static constexpr char TUT_1[] = "tut_1", TUT_2[] = "tut_2", TUT_3[] = "tut_3", TUT_4[] = "tut_4";

  static inline GAME_STATE gameState = GAME_STATE::START;
  // If true, the next play scene loads `currSelectLevel` instead of the stored level.
  static inline bool isSelectLevel = false;
  static inline int currSelectLevel = 1;
  // The highest level that the player has reached. It decides which boosters are unlocked.
  static inline int currLevel = 1;
  static inline bool isShowTut2 = false, isShowTut3 = false, isShowTut4 = false;
  // The level in the play scene. It decides which tutorial is shown.
  static inline int playedLevel = 0;
  // Raised when BuySucces_ItemShop has given the player an item.
  static inline Event<> OnGranted;

  static bool IsPlaying() { return gameState == GAME_STATE::PLAYING; }
  static bool IsBoosterTutorialShown() { return isShowTut2 || isShowTut3 || isShowTut4; }

  static int GetCount_ItemHelp(ITEMHELP_TYPE itemHelpType);
  // Adds `count` to the player's boosters. A negative count takes some away.
  static void SetCount_ItemHelp(ITEMHELP_TYPE itemHelpType, int count);
  static void BuySucces_ItemShop(const ConfigItemShopData& item);
  static SHOPITEM ConvertItemHelpTypeToShopItem(ITEMHELP_TYPE itemHelpType);

  // Stores the level that the player has reached, but only if it is higher than the stored one.
  static void SetCurrLevel(int level);
  // Reads the stored level into currLevel.
  static void GetCurrLevel();

  static void SetTut_1_Finished() { MarkDone(TUT_1); }
  static void SetTut_2_Finished() { MarkDone(TUT_2); }
  static void SetTut_3_Finished() { MarkDone(TUT_3); }
  static void SetTut_4_Finished() { MarkDone(TUT_4); }
  static bool GetTut_1_Finished() { return IsDone(TUT_1); }
  // True even if nothing is stored, so a new player never sees this tutorial.
  static bool GetTut_2_Finished() { return IsDone(TUT_2, true); }
  static bool GetTut_3_Finished() { return IsDone(TUT_3); }
  static bool GetTut_4_Finished() { return IsDone(TUT_4); }
  static bool CheckTutorial_1() { return playedLevel == 1 && !GetTut_1_Finished(); }
  static bool CheckTutorial_2() { return playedLevel == 2 && !GetTut_2_Finished(); }
  static bool CheckTutorial_3() { return playedLevel == 3 && !GetTut_3_Finished(); }
  static bool CheckTutorial_4() { return playedLevel == 4 && !GetTut_4_Finished(); }
  static void SetTut_Finished(TUT tut);
  static bool GetTut_Finished(TUT tut);

 private:
  static void MarkDone(std::string_view key);
  static bool IsDone(std::string_view key, bool otherwise = false);
};

struct ConfigItemShopData {
  Config::SHOPITEM shopItemType{};
  int countItem = 0;
};

struct ConfigPackData {
  std::vector<ConfigItemShopData> configItemShopDatas;
};
