/*
 * Switches the shop's tabs by turning objects on and off. OnTab casts the number it gets to a
 * TabType and passes it to ChangeScreen, which stores the tab and sets the marks and screens to
 * match.
 */
#include "game/services/monetisation/shop/ShopScreenTabHandler.h"

#include "engine/objects/GameObject.h"

REGISTER(ShopScreenTabHandler);

void ShopScreenTabHandler::Describe(Description<ShopScreenTabHandler>& type) {
  using Self = ShopScreenTabHandler;
  type.Field("m_madeForYouSelected", &Self::m_madeForYouSelected)
      .Field("m_bundlesSelected", &Self::m_bundlesSelected)
      .Field("m_boostersSelected", &Self::m_boostersSelected)
      .Field("m_boosterScreen", &Self::m_boosterScreen)
      .Field("packScreen", &Self::packScreen)
      .Call("OnTab", &Self::OnTab);
}

void ShopScreenTabHandler::ChangeScreen(TabType tab) {
  m_currentTabType = tab;
  m_madeForYouSelected->SetActive(tab == TabType::MadeForYou);
  m_bundlesSelected->SetActive(tab == TabType::Bundles);
  m_boostersSelected->SetActive(tab == TabType::Boosters);
  m_boosterScreen->SetActive(tab == TabType::Boosters);
  // Compared with != so that both pack tabs keep this screen. Going from MadeForYou to Bundles
  // changes only the marks, while Boosters swaps the screens.
  packScreen->SetActive(tab != TabType::Boosters);
}

void ShopScreenTabHandler::CheckForTabChange(Vec2 position) {
  if (m_currentTabType == TabType::Bundles && position.x < TabChangePosition())
    return ChangeScreen(TabType::MadeForYou);
  if (m_currentTabType == TabType::MadeForYou && position.x > TabChangePosition()) ChangeScreen(TabType::Bundles);
}
