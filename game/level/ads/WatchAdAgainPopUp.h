#pragma once

#include <optional>

#include "game/ports/IAdRewardProvider.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/GamePopup.h"

class Text;

// Pays the reward of WatchAdPopUp exactly once, no matter how the player closes this popup. For a second ad, it pays
// another reward too.
class WatchAdAgainPopUp final : public GamePopup, public IAdRewardProvider {
 public:
  static void Describe(Description<WatchAdAgainPopUp>& type);

  void Init(const ItemAmountPair& originalReward);
  void ClaimButtonClicked();
  void CloseButtonClicked() { ClaimButtonClicked(); }
  void WatchAdAgainClicked() { WatchAds(); }
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

  void OnPopupOpen() override;
  void OnClose() override;

 private:
  void PayAndLeave(std::vector<ItemAmountPair> rewards);

  ItemAmountPair m_extraReward;
  Ref<GameObject> m_itemOriginPoint;
  Ref<Text> amountText;
  Ref<Text> extraText;
  std::optional<ItemAmountPair> m_originalReward;
  bool IsClaimClicked = false;
};
