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

// What the ribbon and the chest screen share: views that jump into slots, and a button that hands them to the side
// panel. The requester's action runs once, also when the screen is closed from outside.
class RewardScreen : public GamePopup {
 public:
  using Pairs = std::vector<ItemAmountPair>;

  static void Describe(Description<RewardScreen>& type);

  // The player is told of this payment as soon as something has landed.
  void SetReceipt(Payouts::Receipt paid) { receipt = std::move(paid); }
  // The done button.
  void HideScreen();

  void OnEscapePressed() override {}
  void OnCreated() override;
  void OnClose() override;

 protected:
  // False when there is nothing to show: the screen has closed.
  bool Begin(const Pairs& pairs, Callback<> action, std::string_view title);
  ImageTextItem& CreateView(size_t index);
  void JumpToSlot(size_t index, float seconds);
  void RunAction();
  // Leaves the bright screen beneath, with the side panel at its edge. It still takes the touches.
  void ClearStage();
  // For so long, or until a touch. Where no side panel comes out, only until the coins have landed.
  Routine WaitUnlessTapped(double seconds);

  virtual void OnViewLanded() {}
  // The views have left; it runs the action and closes.
  virtual Routine HideCanvas() = 0;

  Ref<GameObject> ribbonGlow;
  // Copies: the requester's own list never changes.
  Pairs m_chestItemContainer;
  std::vector<Ref<ImageTextItem>> m_movablePrefs;
  bool isDismissed = false;

 private:
  // Rewards beyond the last slot begin at the first again.
  std::vector<Ref<Rect>> m_rewardMovePositions;
  Ref<Button> m_doneButton;
  Ref<GameObject> m_imageParent;
  std::shared_ptr<const Template> m_movableItem;
  std::shared_ptr<RewardableItemCollection> m_imageCollection;
  Ref<Text> m_title;
  Callback<> m_actionHolder;
  Payouts::Receipt receipt;
};
