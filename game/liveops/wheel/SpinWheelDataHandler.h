#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"

class Text;

// Lucky is the free spin, WatchAd the second one on the same wheel, Diamond the coin wheel.
NAMED_ENUM(SpinnerType, None, Lucky, Premium, Diamond, Booster, WatchAd);

// What the wheels need while their popup is closed. A spin that is paid for, with money or an ad, is stored as owed
// until its wheel turns, on whichever of his devices.
class SpinWheelDataHandler final : public Component {
 public:
  static constexpr char timerKey[] = "SpinnerTimer";
  static constexpr char kOwedKey[] = "SpinnerOwedSpins";
  static constexpr char kTurnKey[] = "SpinnerTurn";

  static inline Ref<SpinWheelDataHandler> Instance;
  static inline Event<> OnSpinOwed;

  static void Describe(Description<SpinWheelDataHandler>& type);

  static void Owe(SpinnerType kind);
  // NoteOwed and TellOwed are the two halves of Owe: the wheel turns at once when it is told.
  static void NoteOwed(SpinnerType kind);
  static void AnnounceOwed();
  static std::optional<SpinnerType> FirstOwed();
  // Answers which it was: by that name all his devices know it.
  static std::string StrikeFirstOwed();

  bool IsUnlocked() const;
  // A free spin, or one that is owed.
  bool HasSpin() const;

  void OnCreated() override;

 private:
  int SpinWheelUnlockLevel = 0;
};

// Beside the wheel's button on the main screen: the wait for the free spin, and the mark when it ends.
class SpinWheelButton final : public Component {
 public:
  static void Describe(Description<SpinWheelButton>& type);

  void OnStart() override;

 private:
  void Refresh();

  Ref<Text> time;
  bool wasWaiting = false;
};
