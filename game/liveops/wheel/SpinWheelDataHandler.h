#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"

class Text;

// The kinds of spins:
//   Lucky: the free spin of the day.
//   WatchAd: a second spin on the same wheel, for a video.
//   Premium, Diamond, Booster: bought spins on the premium wheel, the coin wheel and the booster wheel.
NAMED_ENUM(SpinnerType, None, Lucky, Premium, Diamond, Booster, WatchAd);

// Does what the wheels need even while their window is closed: it delivers bought spins and remembers the owed ones. A
// spin that was paid for, with money or by watching a video, is owed until its wheel turns. The wheel can turn on any
// of the player's devices.
class SpinWheelDataHandler final : public Component {
 public:
  static constexpr char timerKey[] = "SpinnerTimer";
  static constexpr char kOwedKey[] = "SpinnerOwedSpins";
  static constexpr char kTurnKey[] = "SpinnerTurn";

  static inline Ref<SpinWheelDataHandler> Instance;
  static inline Event<> OnSpinOwed;

  static void Describe(Description<SpinWheelDataHandler>& type);

  static void Owe(SpinnerType kind);
  // These two are the halves of Owe. NoteOwed stores the spin. AnnounceOwed tells the wheels' window, if it is open,
  // and the wheel turns at once.
  static void NoteOwed(SpinnerType kind);
  static void AnnounceOwed();
  static std::optional<SpinnerType> FirstOwed();
  // Removes the oldest owed spin, and returns its digit and name. All devices of the player know the spin by that name.
  static std::string StrikeFirstOwed();

  bool IsUnlocked() const;
  // True if the player has a free spin or an owed one.
  bool HasSpin() const;

  void OnCreated() override;

 private:
  int SpinWheelUnlockLevel = 0;
};

// Shows the time until the next free spin at the wheels' button on the main screen. When the time is over, updates the
// button's exclamation mark.
class SpinWheelButton final : public Component {
 public:
  static void Describe(Description<SpinWheelButton>& type);

  void OnStart() override;

 private:
  void Refresh();

  Ref<Text> time;
  bool wasWaiting = false;
};
