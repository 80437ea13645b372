#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Lock.h"
#include "engine/time/Wait.h"

class Control;

// What the main screen shows by itself, in the order in which it appears. README.md explains each kind.
NAMED_ENUM(TurnOf, Landing, Kept, Gift, List, Remark, NewTasks, Window);

// A place in the queue of things that the main screen shows by itself. Keep it in a local variable of the routine that
// shows something. When the routine ends, the turn ends too, and the next one can begin.
class [[nodiscard]] Turn {
 public:
  Turn() = default;
  Turn(Turn&&) noexcept = default;
  Turn& operator=(Turn&& other) noexcept;
  ~Turn() { Leave(); }

  // Waits until the turn begins. Returns false if the player has pressed a button on the main screen in the meantime.
  // Then show nothing.
  //   if (!co_await turn.Comes()) co_return;
  class Coming;
  Coming Comes() const;
  // For code that can't wait for Comes. Also returns true after the player has pressed a button on the main screen, so
  // check IsOver too.
  bool HasCome() const { return !place || place->isSpeaking || place->isOver; }
  // If this is true, hide quickly what you show. The player has pressed a button on the main screen, or something else
  // covers the screen.
  bool IsOver() const;
  void Leave();

 private:
  friend class Turns;
  struct Place {
    TurnOf kind{};
    Waiters waiters;
    bool isSpeaking = false;
    bool isOver = false;
    bool hasLeft = false;
  };

  explicit Turn(std::shared_ptr<Place> place) : place(std::move(place)) {}

  std::shared_ptr<Place> place;
};

class Turn::Coming : public Wait {
 public:
  explicit Coming(std::shared_ptr<Place> place);
  bool await_resume() const { return !place || !place->isOver; }

 private:
  std::shared_ptr<Place> place;
};

// Lets only one thing at a time appear on the main screen by itself. See README.md. Popups from PopupManager::Queue
// wait for their turn too.
class Turns final : public Component {
 public:
  static inline Ref<Turns> Instance;

  // Enters the queue. In a scene without one, such as a level, the turn begins at once.
  static Turn Join(TurnOf kind);
  // Whether something has its turn now, or waits for it.
  static bool HasAnyTurn();
  // Whether something of this kind has its turn now.
  static bool IsSpeaking(TurnOf kind);
  // Whether the player can see and use the main screen. False while a popup, a cutscene, a tutorial or the choice of a
  // room's look covers it, and while its buttons are hidden.
  static bool IsScreenFree() { return !IsScreenTaken(); }

  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  using PlacePtr = std::shared_ptr<Turn::Place>;

  static bool IsScreenTaken();
  void OnAnyClick(const Control& control);
  static void End(Turn::Place& place);
  // Stops the queue of the PopupManager until the main screen has loaded, and while something else than a popup has or
  // awaits its turn.
  void HoldQueuedPopups();
  std::string Report() const;

  // Sorted by the order in which the turns begin.
  std::vector<PlacePtr> line;
  Lock queuedPopups;
  // True when the main screen has loaded. By then everything that wants to appear has joined.
  bool isHome = false;
  // On the unscaled clock. No turn begins before this time. Between two cutscenes the screen looks free for a moment,
  // but isn't.
  double quietFrom = 0;
};
