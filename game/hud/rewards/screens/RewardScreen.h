#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/time/Routine.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class ImageTextItem;
class Rect;
class Template;
class Text;
struct RewardableItemCollection;

// Base of the ribbon and the chest screen. Icons of the rewards jump into slots, and the done button lets them fly to
// the side panel. The requester's action runs exactly once, even if the screen is closed from outside.
class RewardScreen : public GamePopup {
 public:
  using Pairs = std::vector<ItemAmountPair>;

  static void Describe(Description<RewardScreen>& type);

  // Call this before showing the rewards that were paid. When the first one has landed, the payment is marked as told.
  // The main screen shows all payments again that aren't marked.
  void SetReceipt(Payouts::Receipt paid) { receipt = std::move(paid); }
  // Does what the done button does: the rewards fly to the side panel, and the screen closes.
  void HideScreen();

  void OnEscapePressed() override {}
  void OnCreated() override;
  void OnClose() override;

 protected:
  // Returns false if there are no rewards. The screen is closing already then.
  bool Begin(const Pairs& pairs, Callback<> action, std::string_view title);
  ImageTextItem& CreateView(size_t index);
  void JumpToSlot(size_t index, float seconds);
  void RunAction();
  // Fades out the screen and its dimming, so that the player sees the main screen with the side panel. Nothing there
  // can be touched until this screen has closed.
  void ClearStage();
  // Waits for so many seconds, or until the player touches the screen. If there are only coins and they fly to a
  // window's own counter, waits at most half a second.
  Routine WaitUnlessTapped(double seconds);

  virtual void OnViewLanded() {}
  // Called when the rewards fly to the side panel. An override must run the action and close the screen.
  virtual Routine HideCanvas() = 0;

  Ref<GameObject> ribbonGlow;
  // A copy, so that changes here don't change the requester's list.
  Pairs m_chestItemContainer;
  std::vector<Ref<ImageTextItem>> m_movablePrefs;
  bool isDismissed = false;

 private:
  // If there are more rewards than slots, the rest uses the first slots again.
  std::vector<Ref<Rect>> m_rewardMovePositions;
  Ref<Button> m_doneButton;
  Ref<GameObject> m_imageParent;
  std::shared_ptr<const Template> m_movableItem;
  std::shared_ptr<RewardableItemCollection> m_imageCollection;
  Ref<Text> m_title;
  Callback<> m_actionHolder;
  Payouts::Receipt receipt;
};
