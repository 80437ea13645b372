#pragma once

#include <array>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/hud/rewards/screens/ChestBoxColor.h"
#include "game/hud/rewards/sidepanel/SidePanelItemContainer.h"
#include "game/shell/payouts/Payouts.h"

class CartAnimationPopUp;
class ImageTextItem;
class PopupManager;
class Template;
class WindowPurse;
struct RewardableItemCollection;

// Grants rewards and shows them. A reward is in the wallet when the call returns. The screens and flying icons only
// show it, also while the game is paused. `action` runs exactly once, when the reward has been shown. If there is no
// side panel or nothing to show, it runs at once.
//
//   SidePanelPopUp::MoveItemInScreen({{RewardableItemEnum::Coin, 500}}, {this, &Wheel::OnClaimed});
class SidePanelPopUp final : public Component {
 public:
  using Pairs = std::vector<ItemAmountPair>;
  using Views = std::vector<Ref<ImageTextItem>>;

  static void Describe(Description<SidePanelPopUp>& type);

  // These three grant rewards and show them in a cart, under a ribbon or in a chest. If the screen still shows earlier
  // rewards, the new ones wait. `title` is a text key; if it is empty, the screen keeps its own title.
  static void MoveItemsInCart(const Pairs& pairs, Callback<> action);
  static void MoveItemInScreen(const Pairs& pairs, Callback<> action, std::string_view title = {},
                               bool CanShowWatchAd = false);
  static void MoveItemInChest(const Pairs& pairs, Callback<> action, std::string_view title = {},
                              ChestBoxColor color = ChestBoxColor::RedWood);
  // Like MoveItemInChest, but only shows rewards that are in the wallet already. `note` is a text that is shown below
  // them.
  static void ShowGrantedInChest(const Pairs& pairs, Callback<> action, std::string_view title, ChestBoxColor color,
                                 std::string_view note = {}, Payouts::Receipt receipt = {});
  // Grants the reward a second time, after the player has watched an ad.
  static void WatchAdDoubleReward(const ItemAmountPair& pair);

  // Grants the reward and lets its icon fly from `origin`, a point in world coordinates, to the side panel. When the
  // icon has landed, the payment of `receipt` is marked as told, so that the main screen doesn't show it again.
  static void MoveItemInSidePanel(const ItemAmountPair& pair, Vec3 origin, float scale = 1,
                                  const Payouts::Receipt& receipt = {});
  // Takes a price from the wallet: the amount of `pair` is negative. Its icon flies from the side panel to `end`.
  // `action` runs when the icon has landed, or when its flight is cut short.
  static void MoveItemOutSidePanel(const ItemAmountPair& pair, Vec3 end, float scale, Callback<> action);
  // Only shows rewards that are in the wallet already. Their icons leave the screen on which they are, fly to the side
  // panel and are destroyed there. `views[i]` is the icon of `pairs[i]`.
  static void MoveItemAnimationFromChestAndCart(const Pairs& pairs, const Views& views);

  // Changes how the next item flies. Each `hide` keeps that panel from sliding in. Each `show` replaces the counter to
  // which the item flies: by the main screen's coin or heart counter, or, for coins only, by `customPosition`.
  static void SetDataForAnimation(bool hideCoinPanel, bool hideMainPanel, bool hideHeartPanel, bool hideAddLife,
                                  bool showDefaultCoin, bool showDefaultHeart, bool showCustomCoinPosition,
                                  GameObject* customPosition);

  // Returns true while the booster panel is at the left edge of the screen. It stays until shortly after the last
  // booster has landed.
  static bool IsBoosterPanelOut();

  void OnEnabled() override { enabledPanels.push_back(this); }
  void OnDisabled() override;

 private:
  enum PanelKind { kMain, kCoin, kStar, kHeart, kAddLife, kPanelCount };

  struct Panel {
    // True while the panel is out. SetDataForAnimation sets it too, so that the panel doesn't slide in.
    bool isOpened = false;
    bool isOnScreen = false;
    Tween slide;
    Running closeRoutine;
  };

  // The requests that wait for one screen. `show` opens the screen, and returns a function that tells whether it is
  // still open.
  struct RequestQueue {
    using IsOpen = std::function<bool()>;
    struct Request {
      std::function<IsOpen(Callback<>)> show;
      Callback<> action;
    };

    std::deque<Request> waiting;
    bool isServed = false;
  };

  // Returns the side panel that was enabled last, or null. While one scene replaces another, there are two.
  static SidePanelPopUp* NewestEnabled();
  static SidePanelPopUp* PrepareShow(const Pairs& pairs, const Callback<>& action);
  static PanelKind PanelOf(RewardableItemEnum kind);

  template <class Screen, class Begin>
  void Present(RequestQueue& queue, Callback<> action, Begin begin);
  void Enqueue(RequestQueue& queue, RequestQueue::Request request);
  Routine Serve(RequestQueue* queue);

  void UpdateSidePanel(const Pairs& pairs);
  void UpdateSidePanel(const ItemAmountPair& pair, bool isDoubled = false);
  bool AwaitsLanding(RewardableItemEnum kind) const;
  const SidePanelItemContainer* CounterOf(RewardableItemEnum kind) const;
  // Returns the counter to which the next item flies, or null if it flies to `customPosition`. Resets what
  // SetDataForAnimation has set for this item.
  const SidePanelItemContainer* ChooseCounter(RewardableItemEnum kind);
  Vec3 PlaceOf(const SidePanelItemContainer* counter) const;
  // Returns the window's own coin counter if items of this kind fly there instead of to the side panel. Returns null
  // otherwise.
  Ref<WindowPurse> PurseFor(PanelKind kind) const;
  void Arrive(const ItemAmountPair& pair, const SidePanelItemContainer* chosen);

  GameObject& CreateView(const ItemAmountPair& pair, Vec3 position, float scale);
  // Makes the icon grow, and slides the panel in if needed. Returns the seconds until the icon may jump.
  float BeginFlight(PanelKind kind, GameObject& view, bool needsPanel);
  Tween Jump(GameObject& view, Vec3 to, float scale) const;
  Routine MoveItem(ItemAmountPair pair, Ref<GameObject> view, Payouts::Receipt receipt = {});
  Routine MoveOutSideItem(ItemAmountPair pair, Ref<GameObject> view, Vec3 end, int flight);

  GameObject* ObjectOf(PanelKind kind) const;
  float SlideInPosition(PanelKind kind) const;
  void OpenPanel(PanelKind kind);
  void StartClose(PanelKind kind) { panels[kind].closeRoutine = Run(ClosePanel(kind)); }
  Routine ClosePanel(PanelKind kind);
  void PutAway(PanelKind kind);

  static inline std::vector<Ref<SidePanelPopUp>> enabledPanels;

  Ref<PopupManager> popupManager;
  float m_jumpoffset = 1;
  std::shared_ptr<const Template> m_movableItem;
  Ref<GameObject> m_boosterStoragePanel;
  std::vector<SidePanelItemContainer> m_sidePanelItem;
  std::shared_ptr<RewardableItemCollection> m_imageCollection;
  Ref<GameObject> m_imageParent;
  Ref<GameObject> m_canvas;
  Ref<GameObject> m_coinStoragePanel;
  Ref<GameObject> m_StarStoragePanel;
  Ref<GameObject> m_heartStoragePanel;
  Ref<GameObject> m_heartAddStoragePanel;
  Ref<CartAnimationPopUp> m_cartScreen;
  SidePanelItemContainer defaultCoinPanel;
  SidePanelItemContainer defaultHeartPanel;
  Ref<GameObject> customPosition;
  bool canShowDefaultCoin = false;
  bool canShowDefaultHeart = false;
  bool canShowCustomCoinLocation = false;
  float _closeWaitTime = 2;

  std::array<Panel, kPanelCount> panels;
  RequestQueue cartQueue;
  RequestQueue ribbonQueue;
  RequestQueue chestQueue;
  // The kinds of items that are flying in. Until they land, their counters show the old amounts.
  std::multiset<RewardableItemEnum> arriving;
  // What to call when an item that flies out has landed, by the number of its flight.
  std::map<int, Callback<>> deductEffectCompleteActions;
  int lastFlight = 0;
};
