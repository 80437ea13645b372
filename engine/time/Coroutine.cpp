#include "engine/time/Coroutine.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"

namespace {

struct State {
  ~State();

  // All routines, in the order in which they were started. Those that have ended are removed once in every frame.
  std::vector<Ref<Coroutine>> started;
  std::vector<std::function<void()>> soon;
  int64_t frameEnds = 0;
};

PerApp<State> state;

void StopTogether(const std::vector<Ref<Coroutine>> coroutines) {
  for (Coroutine* const coroutine : coroutines) {
    if (coroutine) coroutine->MarkStopped();
  }
  for (Coroutine* const coroutine : coroutines) {
    if (coroutine) coroutine->Stop();
  }
}

State::~State() { StopTogether(started); }

// Calls `visit` for each routine. Goes by index and leaves out the routines that `visit` starts.
template <class F>
void ForEachStarted(const F& visit) {
  const std::vector<Ref<Coroutine>>& started = state->started;
  for (size_t i = 0, count = started.size(); i < count; ++i) {
    if (Coroutine* const coroutine = started[i]) visit(*coroutine);
  }
}

}  // namespace

Coroutine::~Coroutine() {
  EndLife();
  hostTie.Detach();
  selfTie.Detach();
  frame.destroy();
}

Running Coroutine::Start(Routine routine, const Tracked* host, const GameObject* needsActive) {
  Coroutine* const coroutine = routine.coroutine;
  if (!coroutine) return {};
  if ((needsActive && !needsActive->IsActiveInTree()) || !coroutine->hostTie.AttachTo(host, needsActive != nullptr)) {
    Log::Warning(coroutine->Function(), " was not started: its host is inactive or gone");
    return {};
  }
  routine.coroutine = nullptr;
  coroutine->host = host;
  coroutine->hostUse = coroutine->host.UseNumber();
  coroutine->needsActive = needsActive;
  const Running running{Handle(coroutine)};
  coroutine->Begin();
  return running;
}

Wait Coroutine::Nested(Routine& inner) {
  if (!inner.coroutine) return {};
  Wait wait(Wait::Kind::Nested, "Routine");
  wait.subject = &inner;
  return wait;
}

void Coroutine::StopHostedBy(Handle host) {
  std::vector<Ref<Coroutine>> hosted;
  ForEachStarted([&](Coroutine& coroutine) {
    if (coroutine.host == host) hosted.emplace_back(&coroutine);
  });
  StopTogether(std::move(hosted));
}

void Coroutine::Begin() {
  state->started.emplace_back(this);
  selfTie.AttachTo(self.Get());
  Resume();
}

void Coroutine::Resume() {
  executing = true;
  while (!MustEnd()) {
    wait = {};
    frame.resume();
    if (MustEnd() || BeginWait()) break;
  }
  executing = false;
  if (MustEnd()) End();
}

// True if the routine has ended or must not go on. Checks the owners directly instead of waiting for OnTieEnded. When
// several owners are destroyed together, their routines hear of it one after the other, and the end of one may resume
// another whose owner is gone too.
bool Coroutine::MustEnd() const {
  return stopped || frame.done() || (hasSelf && !self) || (outer ? outer->MustEnd() : HasLostHost());
}

bool Coroutine::HasLostHost() const {
  return !host || host.UseNumber() != hostUse || (needsActive && !needsActive->IsActiveInTree());
}

// Begins the wait for what the routine has just awaited. Returns false if there is nothing to wait for, so that the
// routine goes on at once.
bool Coroutine::BeginWait() {
  waitBegan = Clock::Unscaled();
  waitFrame = Clock::Frame();
  switch (wait.kind) {
    case Wait::Kind::Nothing: return false;
    case Wait::Kind::Test: return !AskTest();
    case Wait::Kind::Nested: return BeginNested();
    case Wait::Kind::Frames: due = double(waitFrame) + wait.amount; break;
    case Wait::Kind::Seconds: due = Clock::Now() + wait.amount - Clock::kTolerance; break;
    case Wait::Kind::UnscaledSeconds: due = Clock::Unscaled() + wait.amount - Clock::kTolerance; break;
    case Wait::Kind::EndOfFrame: due = double(state->frameEnds + 1); break;
    case Wait::Kind::Release: static_cast<Waiters*>(wait.subject)->Add({this, [this] { Resume(); }}); break;
  }
  return true;
}

bool Coroutine::BeginNested() {
  inner = std::exchange(static_cast<Routine*>(wait.subject)->coroutine, nullptr);
  inner->outer = this;
  inner->Begin();
  return inner != nullptr;
}

bool Coroutine::AskTest() {
  try {
    return wait.test(wait.subject);
  } catch (...) {
    Fail();
    return true;
  }
}

void Coroutine::ResumeIfDue(int64_t frameNumber) {
  if (frameNumber == waitFrame) return;
  bool isDue = false;
  switch (wait.kind) {
    case Wait::Kind::Frames: isDue = double(frameNumber) >= due; break;
    case Wait::Kind::Seconds: isDue = Clock::Now() >= due; break;
    case Wait::Kind::UnscaledSeconds: isDue = Clock::Unscaled() >= due; break;
    case Wait::Kind::Test:
      executing = true;
      isDue = AskTest() || MustEnd();
      executing = false;
      break;
    default: break;
  }
  if (isDue) Resume();
}

void Coroutine::ResumeIfAtEndOfFrame() {
  if (wait.kind == Wait::Kind::EndOfFrame && double(state->frameEnds) >= due) Resume();
}

void Coroutine::Fail() {
  Fault::ReportException(Function(), "routine");
  for (Coroutine* failed = this; failed; failed = failed->outer) failed->stopped = true;
}

void Coroutine::MarkStopped() { stopped = true; }

void Coroutine::Stop() {
  stopped = true;
  if (!IsBusy()) End();
}

void Coroutine::End() {
  stopped = true;
  // End the innermost routine first, because it may use local variables of the outer ones. When it has ended, it
  // resumes this one, which then ends too.
  if (inner) return inner->End();

  Coroutine* const waiting = outer;
  const bool resumesOuter = waiting && !std::exchange(waiting->executing, true);
  Waiters released = std::move(waiters);
  if (waiting) waiting->inner = nullptr;
  delete this;
  released.Release();
  if (resumesOuter) waiting->Resume();
}

void Coroutine::OnTieEnded(Tie& tie, Ending why) {
  if (&tie == &selfTie && why != Ending::Destroyed) {
    selfTie.AttachTo(self.Get());
  } else {
    Stop();
  }
}

std::string Coroutine::Function() const {
  std::string name = Strings::Replace(signature, "(anonymous namespace)::", "");
  name.resize(std::min(name.find('('), name.size()));
  return name.substr(name.rfind(' ') + 1);
}

std::optional<Routines::Waiting> Coroutine::Report() const {
  if (executing || inner) return std::nullopt;
  const Coroutine* outermost = this;
  while (outermost->outer) outermost = outermost->outer;
  return Routines::Waiting{Function(), NameOf(outermost->host.Get()), wait.name, Clock::Unscaled() - waitBegan};
}

std::vector<Routines::Waiting> Routines::AllWaiting() {
  std::vector<Waiting> all;
  ForEachStarted([&](const Coroutine& coroutine) {
    if (auto waiting = coroutine.Report()) all.push_back(std::move(*waiting));
  });
  std::ranges::sort(all, std::greater(), &Waiting::age);
  return all;
}

void Routines::CallSoon(std::function<void()> call) {
  if (App::Current()) state->soon.push_back(std::move(call));
}

void Routines::ResumeDue() {
  for (const auto& call : std::exchange(state->soon, {})) Fault::Guard("a waiter", "call", call);
  std::erase_if(state->started, [](const Ref<Coroutine>& coroutine) { return !coroutine.Life(); });
  ForEachStarted([frame = Clock::Frame()](Coroutine& coroutine) { coroutine.ResumeIfDue(frame); });
}

void Routines::ResumeAtEndOfFrame() {
  ++state->frameEnds;
  ForEachStarted([](Coroutine& coroutine) { coroutine.ResumeIfAtEndOfFrame(); });
}

void Routines::StopAll() { StopTogether(state->started); }
