/*
 * Declares the component through which game code sends progression, purchase, ad and custom
 * events. Callers reach it through the shared `instance` and pass the event's data as arguments.
 * The private methods take what happens in the game, such as changed balances, used boosters and
 * level results, and can't be called from outside the class.
 */
#pragma once

#include <string_view>

#include "engine/objects/Component.h"
#include "game/ports/EventParameters.h"

// These declarations are enough to pass the enums by value, because a scoped enum without a stated
// base has int underneath. A definition with another base would conflict with them.
enum class AdProvider;
enum class AdType;
enum class ITEMHELP_TYPE;
enum class ProgressionStep;
enum class PUType;
enum class ScoreTypeEnum;

// Passes the events of ByteBrewEvents on to the analytics service, but not in the development build. Also counts what
// happens in the tile games, and reports that when a level ends.
class ByteBrewHandler final : public Component {
 public:
  static inline Ref<ByteBrewHandler> instance;
  static bool IsEditor();

  // The texts are views, so the caller's strings must live at least until the call returns.
  void ByteBrewProgressionEvent(ProgressionStep progressionTypes, std::string_view enviroment, std::string_view stage,
                                float value);
  void ByteBrewCustomEventWithParameters(std::string_view customEvent, const EventParameters& parameters);
  void ByteBrewInAppTrakingEvent(std::string_view store, std::string_view currency, float amount,
                                 std::string_view itemID, std::string_view category, std::string_view receipt,
                                 std::string_view signature);
  void WatchAdTrackEvent(AdType adType, std::string_view adButton, std::string_view AdID, AdProvider adsProvider);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void GameDelegates_OnCurrencyChange(ScoreTypeEnum currencyType, int value);
  void OnUseWatchAD();
  void ButtonClickedIAP();
  void PurchaseSuccessIAP();
  void PurchaseFailedIAP();
  void GameDelegates_OnTileMatchBoosterChange(ITEMHELP_TYPE boosterType, int amount);
  void GameDelegates_OnNewTileMatchBoosterChange(PUType boosterType, int amount);
  void TilemMatchUseSecondChance(int LevelNo, bool useADs);
  void TileMatchLevelStart(int LevelNo);
  void TileMatchLevelWin(int LevelNo);
  void TileMatchLevelFailed(int LevelNo);
};
