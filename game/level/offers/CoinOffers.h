#pragma once

class PopupManager;

// What the offers for coins share.
namespace CoinOffers {

// The term by which a payment for moves that were never used comes back.
inline constexpr char kExtraMovesTerm[] = "Extra moves";

// For a player who is short of coins: the shop, or in a game without one a notice.
void OpenShop(PopupManager& popups);
// After a purchase, when the cloud save may be written.
void SaveToCloud();

}  // namespace CoinOffers
