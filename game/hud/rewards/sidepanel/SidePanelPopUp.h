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

// The one way to grant rewards outside the board. A grant is in the wallet when the call returns; what follows only
// shows it, in real time. Every action runs once: at once where there is no side panel or nothing to show.
//
//   SidePanelPopUp::MoveItemInScreen({{RewardableItemEnum::Coin, 500}}, {this, &Wheel::OnClaimed});
class SidePanelPopUp final : public Component {
 public:
  using Pairs = std::vector<ItemAmountPair>;
  using Views = std::vector<Ref<ImageTextItem>>;

  static void Describe(Description<SidePanelPopUp>& type);

  // A request waits while its screen shows an earlier one. A title is a term; empty is the screen's own.
  static void MoveItemsInCart(const Pairs& pairs, Callback<> action);
  static void MoveItemInScreen(const Pairs& pairs, Callback<> action, std::string_view title = {},
                               bool CanShowWatchAd = false);
  static void MoveItemInChest(const Pairs& pairs, Callback<> action, std::string_view title = {},
                              ChestBoxColor color = ChestBoxColor::RedWood);
  // The chest screen alone, for what is in the wallet already. A note is a text, and stands below.
  static void ShowGrantedInChest(const Pairs& pairs, Callback<> action, std::string_view title, ChestBoxColor color,
                                 std::string_view note = {}, Payouts::Receipt receipt = {});
  // Grants the pair once more.
  static void WatchAdDoubleReward(const ItemAmountPair& pair);

  // Points are in the world. A spend has a negative amount; its action runs when it lands or is cut short. What was
  // paid for comes with a receipt, of which the player is told when it lands.
  static void MoveItemInSidePanel(const ItemAmountPair& pair, Vec3 origin, float scale = 1,
                                  const Payouts::Receipt& receipt = {});
  static void MoveItemOutSidePanel(const ItemAmountPair& pair, Vec3 end, float scale, Callback<> action);
  // Grants nothing. A screen's views, index for index, fly into their counters and are destroyed there.
  static void MoveItemAnimationFromChestAndCart(const Pairs& pairs, const Views& views);

  // A hidden panel does not slide in for the next flight. Each `show` turns one flight to another end.
  static void SetDataForAnimation(bool hideCoinPanel, bool hideMainPanel, bool hideHeartPanel, bool hideAddLife,
                                  bool showDefaultCoin, bool showDefaultHeart, bool showCustomCoinPosition,
                                  GameObject* customPosition);

  // Whether the booster panel covers the left edge; it does until the last booster has been counted.
  static bool IsBoosterPanelOut();

  void OnEnabled() override { enabledPanels.push_back(this); }
  void OnDisabled() override;

 private:
  enum PanelKind { kMain, kCoin, kStar, kHeart, kAddLife, kPanelCount };

  struct Panel {
    // The panel is out, or is to be treated so.
    bool isOpened = false;
    bool isOnScreen = false;
    Tween slide;
    Running closeRoutine;
  };

  // The requests for one screen. `show` answers a test of whether the screen is still open.
  struct RequestQueue {
    using IsOpen = std::function<bool()>;
    struct Request {
      std::function<IsOpen(Callback<>)> show;
      Callback<> action;
    };

    std::deque<Request> waiting;
    bool isServed = false;
  };

  // The newest that is enabled, or none.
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
  // Uses up the one-shot overrides.
  const SidePanelItemContainer* ChooseCounter(RewardableItemEnum kind);
  Vec3 PlaceOf(const SidePanelItemContainer* counter) const;
  // Where a flight of that kind begins or ends instead of here, if anywhere.
  Ref<WindowPurse> PurseFor(PanelKind kind) const;
  void Arrive(const ItemAmountPair& pair, const SidePanelItemContainer* chosen);

  GameObject& CreateView(const ItemAmountPair& pair, Vec3 position, float scale);
  // Answers the seconds until the jump.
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
  // The kinds that fly in: their counters show what there was before, until the landing.
  std::multiset<RewardableItemEnum> arriving;
  // Of the outward flights that are under way.
  std::map<int, Callback<>> deductEffectCompleteActions;
  int lastFlight = 0;
};
