#pragma once

class PopupManager;

// Used by everything that players buy with coins, such as more moves or new lives.
namespace CoinOffers {

// A text key. Names the payment to players who get their coins back, because the moves never arrived.
inline constexpr char kExtraMovesTerm[] = "Extra moves";

// Call this when the player has too few coins. Opens the shop, or NotEnoughCoinPopUp if there is no shop.
void OpenShop(PopupManager& popups);
// Call this after a purchase. Writes the cloud save if that is possible now.
void SaveToCloud();

}  // namespace CoinOffers
