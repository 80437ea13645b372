#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Lock.h"
#include "engine/time/Wait.h"

class Control;

// What the main screen says by itself, in the order in which it is said.
NAMED_ENUM(TurnOf, Landing, Kept, Gift, List, Remark, NewTasks, Window);

// A place in the line of what the main screen says by itself. Whoever holds it speaks until it goes: keep it in the
// routine that speaks, and it comes back however that ends.
class [[nodiscard]] Turn {
 public:
  Turn() = default;
  Turn(Turn&&) noexcept = default;
  Turn& operator=(Turn&& other) noexcept;
  ~Turn() { Leave(); }

  // Waits until everybody before has gone and the screen is free; false when a press has ended the line.
  //   if (!co_await turn.Comes()) co_return;
  class Coming;
  Coming Comes() const;
  // For who cannot wait for it. Also once the line has ended.
  bool HasCome() const { return !place || place->isSpeaking || place->isOver; }
  // A press has ended the line, or something else has taken the screen: go, quickly.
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

// One thing speaks at a time on the main screen: see the README. Queued popups wait for the line too.
class Turns final : public Component {
 public:
  static inline Ref<Turns> Instance;

  // Where there is no line, as in a level, it comes at once.
  static Turn Join(TurnOf kind);
  static bool IsAnybodySpeaking();
  // Whether something of this kind has its turn now.
  static bool IsSpeaking(TurnOf kind);
  // Whether neither a window, a scene of the story, a lesson nor the choice of a look has the screen.
  static bool IsScreenFree() { return !IsScreenTaken(); }

  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  using PlacePtr = std::shared_ptr<Turn::Place>;

  static bool IsScreenTaken();
  void OnAnyClick(const Control& control);
  static void End(Turn::Place& place);
  // Popups that are only queued wait for whoever is not a window himself.
  void HoldQueuedPopups();
  std::string Report() const;

  // In the order of speaking.
  std::vector<PlacePtr> line;
  Lock queuedPopups;
  // The session's start, or the return from a level, is complete: who has something to say has joined.
  bool isHome = false;
  // On the unscaled clock. Between two scenes of the story the stage is empty for a moment.
  double quietFrom = 0;
};
