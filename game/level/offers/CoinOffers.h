#pragma once

class PopupManager;

// What all offers for coins share.
namespace CoinOffers {

// A text key. Names the payment to players who get their coins back, because the moves never arrived.
inline constexpr char kExtraMovesTerm[] = "Extra moves";

// Opens the shop for a player who has too few coins. If there is no shop, opens NotEnoughCoinPopUp.
void OpenShop(PopupManager& popups);
// Call this after a purchase. Writes the cloud save if that is possible now.
void SaveToCloud();

}  // namespace CoinOffers
