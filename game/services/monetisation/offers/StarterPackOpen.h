#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class PopupManager;
class Text;

// One offer of the rotation. What it gives stands in the catalogue.
struct OfferPackData {
  static void Describe(Description<OfferPackData>& type);

  std::vector<ItemAmountPair> giveRewards() const;

  std::string product;
  bool IsLastOffer = false;
};

struct StarterPackUnlocks {
  static void Describe(Description<StarterPackUnlocks>& type);

  // The offer is there above this level.
  int UnlockAtLevel = 0;
  int LevelIntervals = 0;
  // In minutes.
  int TimeIntervals = 0;
};

// content/collections/StarterOffers.json.
struct StarterOffers {
  static void Describe(Description<StarterOffers>& type);
  static const StarterOffers& Get();

  // Offers count from 1; none for any other number.
  const OfferPackData* Offer(int number) const;

  std::vector<OfferPackData> AllOffersSO;
  StarterPackUnlocks _StarterPackUnlock;
};

// The rotating starter offers and their button on the main screen. The next one comes when the current is bought or its
// time is up, and after the last the first. What is stored of them is static, as a purchase may arrive in any scene.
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
  // The turn goes to the next.
  static void UpdateCurentSelected();
  static void ResetTime();
  static void SetAutoOpenOdEven();
  static bool AutoOpenReady() { return IsAutoOpen || IsMaxLevelAutoOpenReady(); }
  static bool IsMaxLevelAutoOpenReady();
  static bool OddEventAutoOpenReady() { return IsAutoOpen; }
  static void ResetStarterPackData();
  // "14 : 05".
  static std::string TimeLeftText();

  void SetButtonState();
  void OpenCurrentStarterPack();
  // If it is unlocked; answers whether. The list ends with it, unless `then` goes on.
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
