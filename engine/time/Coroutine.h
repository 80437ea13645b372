#pragma once

#include <coroutine>
#include <optional>
#include <string>

#include "engine/time/Routine.h"
#include "engine/time/Routines.h"

class GameObject;

// The state of one call of a routine; private to this folder. Its Routine owns it until it starts, from then on it
// deletes itself when it ends. That never happens while it, or a routine nested in it, is being executed.
class Coroutine final : public Tracked {
 public:
  Coroutine(std::coroutine_handle<> frame, const Tracked* self) : frame(frame), self(self), hasSelf(self) {}
  ~Coroutine() override;

  // Without a living host nothing starts. `needsActive` is the host's object, for a routine that ends with its
  // activity.
  static Running Start(Routine routine, const Tracked* host, const GameObject* needsActive);
  static Wait Nested(Routine& inner);
  static void StopHostedBy(Handle host);

  void SetSignature(const char* signature) { this->signature = signature; }
  void Await(const Wait& wait) { this->wait = wait; }
  // For use in a catch block: reports the exception and ends the routines that this one is nested in, too.
  void Fail();

  void Stop();
  // Stop, in two steps for who ends many at once and wants none of them resumed by the end of another.
  void MarkStopped();
  bool IsStopped() const { return stopped; }
  Wait UntilEnd() { return Wait(waiters, "Routine"); }

  void ResumeIfDue(int64_t frameNumber);
  void ResumeIfAtEndOfFrame();
  // None while it is being executed or waits for a nested routine.
  std::optional<Routines::Waiting> Report() const;

 private:
  class Tie final : public Dependent {
   public:
    explicit Tie(Coroutine& coroutine) : coroutine(coroutine) {}

   private:
    void OnOwnerEnded(Ending why) override { coroutine.OnTieEnded(*this, why); }
    Coroutine& coroutine;
  };

  void Begin();
  void Resume();
  bool BeginWait();
  bool BeginNested();
  bool AskTest();
  void End();
  void OnTieEnded(Tie& tie, Ending why);
  bool MustEnd() const;
  bool HasLostHost() const;
  bool IsBusy() const { return executing || (inner && inner->IsBusy()); }
  std::string Function() const;

  std::coroutine_handle<> frame;
  const char* signature = "";
  Handle host;
  uint32_t hostUse = 0;
  const GameObject* needsActive = nullptr;
  Handle self;
  bool hasSelf;
  Tie hostTie{*this};
  Tie selfTie{*this};
  Coroutine* outer = nullptr;
  Coroutine* inner = nullptr;
  Waiters waiters;

  Wait wait;
  double due = 0;
  double waitBegan = 0;
  int64_t waitFrame = 0;
  bool executing = false;
  bool stopped = false;
};
