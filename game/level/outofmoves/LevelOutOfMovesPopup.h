#pragma once

#include <memory>

#include "game/ports/IAdRewardProvider.h"
#include "game/shell/popups/GamePopup.h"

class CandyLevelOutOfMovesOfferMaster;
class OutOfMovesOfferLayoutsController;
class Template;
class Text;
struct CandyLevelOutOfMovesOffersInfo;

// A simpler popup for a level that has run out of moves, with the goals and a single offer. Levels open OutOfMovePopUp
// instead; this one opens only if its name is passed to PopupManager.
class LevelOutOfMovesPopup final : public GamePopup, public IAdRewardProvider {
 public:
  static void Describe(Description<LevelOutOfMovesPopup>& type);

  void PlayButtonClicked();
  void CloseButtonClicked() { CompleteClose(); }
  void WatchAds() override;
  void GiveAdWatchReward() override;

  void OnStart() override;
  void OnClose() override;

 private:
  void ChooseOffer();
  void CompleteClose();
  void LetAutoPlayerBuy();

  Ref<CandyLevelOutOfMovesOfferMaster> _outOfMovesOfferManager;
  Ref<GameObject> PlayOnButton;
  Ref<GameObject> m_adButton;
  Ref<GameObject> RemainPanel;
  std::shared_ptr<const Template> remainItemTemplate;
  Ref<Text> priceText;
  Ref<OutOfMovesOfferLayoutsController> offerLayoutsController;
  const CandyLevelOutOfMovesOffersInfo* offerInfo = nullptr;
  bool playClicked = false;
};
