#pragma once

#include <coroutine>
#include <optional>
#include <string>

#include "engine/time/Routine.h"
#include "engine/time/Routines.h"

class GameObject;

// The state of one call of a routine; private to this folder. Until the routine is started, its Routine owns this
// object. From then on the object deletes itself when the routine ends, but never while this routine or one nested in
// it is running code.
class Coroutine final : public Tracked {
 public:
  Coroutine(std::coroutine_handle<> frame, const Tracked* self) : frame(frame), self(self), hasSelf(self) {}
  ~Coroutine() override;

  // Starts the routine on `host`, unless the host has been destroyed. If the routine must end when the host is
  // deactivated, pass the host's object as `needsActive`, otherwise null.
  static Running Start(Routine routine, const Tracked* host, const GameObject* needsActive);
  static Wait Nested(Routine& inner);
  static void StopHostedBy(Handle host);

  void SetSignature(const char* signature) { this->signature = signature; }
  void Await(const Wait& wait) { this->wait = wait; }
  // Call this in a catch block. Reports the exception as a fault, and ends this routine and all routines in which it is
  // nested.
  void Fail();

  void Stop();
  // To stop several routines at once, call this for all of them before you call Stop for each. Otherwise the end of one
  // could resume another.
  void MarkStopped();
  bool IsStopped() const { return stopped; }
  Wait UntilEnd() { return Wait(waiters, "Routine"); }

  void ResumeIfDue(int64_t frameNumber);
  void ResumeIfAtEndOfFrame();
  // Returns nullopt while the routine is running code, and while it waits for a nested routine.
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
