#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class PopupManager;
class Text;

// One of the starter offers, which take turns. Its items are in content/collections/Products.json.
struct OfferPackData {
  static void Describe(Description<OfferPackData>& type);

  std::vector<ItemAmountPair> giveRewards() const;

  std::string product;
  bool IsLastOffer = false;
};

struct StarterPackUnlocks {
  static void Describe(Description<StarterPackUnlocks>& type);

  // Players above this level get the offers.
  int UnlockAtLevel = 0;
  int LevelIntervals = 0;
  // How long each offer lasts, in minutes.
  int TimeIntervals = 0;
};

// The content of content/collections/StarterOffers.json.
struct StarterOffers {
  static void Describe(Description<StarterOffers>& type);
  static const StarterOffers& Get();

  // Returns null if there is no such offer. The first one has the number 1.
  const OfferPackData* Offer(int number) const;

  std::vector<OfferPackData> AllOffersSO;
  StarterPackUnlocks _StarterPackUnlock;
};

// The starter offers, which take turns, and their button on the main screen. The next offer comes when the player has
// bought the current one or when its time is up. After the last one comes the first again.
// Functions that change the stored offer are static, because a purchase may arrive in any scene.
class StarterPackOpen final : public Component {
 public:
  static inline Ref<StarterPackOpen> Instance;
  static inline bool IsOpenedFirstTime = false;
  static inline bool IsAutoOpen = false;

  static void Describe(Description<StarterPackOpen>& type);
  static bool IsUnlocked();
  static bool IsStarterPackPopupOpen();
  static void SetStarterPackPopupOpen(bool shown);
  static void SetLevelReachVal();
  // Moves on to the next offer.
  static void UpdateCurentSelected();
  static void ResetTime();
  static void SetAutoOpenOdEven();
  static bool AutoOpenReady() { return IsAutoOpen || IsMaxLevelAutoOpenReady(); }
  static bool IsMaxLevelAutoOpenReady();
  static bool OddEventAutoOpenReady() { return IsAutoOpen; }
  static void ResetStarterPackData();
  // Returns how long the current offer still lasts, in minutes and seconds: "14 : 05".
  static std::string TimeLeftText();

  void SetButtonState();
  void OpenCurrentStarterPack();
  // Adds the offer to the list of windows that open by themselves on the main screen. Returns false if the offer isn't
  // unlocked. `then` is called when the window closes, and must open the next window of the list. Without `then` the
  // list ends here.
  static bool AddToAutoOpenList(const Callback<>& then = {});

  void OnCreated() override;
  void OnStart() override;

 private:
  void Open(const Callback<>& then);
  Routine SetTimeInButton();
  void OfferFirstTime();

  Ref<GameObject> ButtonObject;
  Ref<Text> TimerText;
  Ref<PopupManager> _popupManager;
};
