#include "engine/objects/SceneLoad.h"

#include <chrono>
#include <optional>

#include "engine/inject/Container.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/objects/TemplateBuilder.h"
#include "engine/run/Workers.h"

namespace {

constexpr int kNormalMilliseconds = 4;
constexpr int kHighMilliseconds = 12;
constexpr int kStepsPerMillisecond = 100;

// Limits how long loading may take in one frame. Without worker threads it counts steps instead of time, so that every
// run does the same.
class Budget {
 public:
  explicit Budget(int milliseconds)
      : steps(milliseconds * kStepsPerMillisecond),
        end(std::chrono::steady_clock::now() + std::chrono::milliseconds(milliseconds)) {}

  // Call this after each step. Returns false if loading must stop for this frame.
  bool Spend() { return Workers::AreThreaded() ? std::chrono::steady_clock::now() < end : --steps > 0; }

 private:
  int steps;
  std::chrono::steady_clock::time_point end;
};

struct State {
  std::vector<std::shared_ptr<SceneLoader>> loaders;
  Scenes::Priority priority = Scenes::Normal;
};

PerApp<State> state;

TemplatePtr FindScene(std::string_view name) {
  if (TemplatePtr source = Template::LoadScene(name)) return source;
  const detail::AssetType type{&Template::kSceneAsset, nullptr};
  if (!detail::AssetExists(type, name)) {
    Fault::Report(Concat("no such scene \"", name, "\"", Strings::Suggestion(name, detail::AssetPaths(type, ""))));
  }
  return nullptr;
}

}  // namespace

// Builds one scene while nobody sees it, then adds it to the loaded scenes.
class SceneLoader {
 public:
  // Says when Activate is called. Inside a frame, the scenes that are replaced can't be freed yet, because their code
  // may be running.
  enum Moment { InsideFrame, BetweenFrames };

  SceneLoader(TemplatePtr source, SceneMode mode)
      : source(std::move(source)),
        mode(mode),
        hidden(std::make_unique<Scene>(this->source->Name())),
        builder(this->source->Plan(false), *hidden) {}

  // Returns false if the budget ran out before the scene was built.
  bool Build(Budget& budget) {
    while (!builder.IsDone()) {
      builder.Step();
      if (!budget.Spend()) return false;
    }
    return true;
  }

  void Activate(Moment moment) {
    builder.Finish();
    const Ref<Scene> entered = hidden.get();
    const std::optional<std::string> former = Scenes::Enter(std::move(hidden), mode);
    if (moment == BetweenFrames) {
      Lifecycle::FinishDoomed();
      Scenes::FreeUnloaded();
    }
    if (entered) Wake(*entered);
    if (entered && former) Scenes::OnActiveChanged.Raise(*former, source->Name());
    if (entered) Scenes::OnLoaded.Raise(source->Name());
    scene = entered;
    done = true;
    waiters.Release();
  }

  float Progress() const { return done ? 1 : builder.Progress() * SceneLoad::kBuilt; }

  Ref<Scene> scene;
  Waiters waiters;
  bool held = false;
  bool done = false;

 private:
  void Wake(Scene& entered) const {
    Container::Process();
    Ref<Container> container;
    if (!source->Installers().empty()) container = &Container::Open(entered, source->Installers());
    Lifecycle::Wake(entered);
    if (container) container->Initialize();
  }

  TemplatePtr source;
  SceneMode mode;
  std::unique_ptr<Scene> hidden;
  TemplateBuilder builder;
};

float SceneLoad::Progress() const { return loader ? loader->Progress() : 1; }

bool SceneLoad::IsDone() const { return !loader || loader->done; }

Scene* SceneLoad::GetScene() const { return loader ? loader->scene.Get() : nullptr; }

void SceneLoad::HoldActivation(bool held) const {
  if (loader) loader->held = held;
}

void SceneLoad::AddWaiter(Callback<> waiter) const { IsDone() ? waiter() : loader->waiters.Add(std::move(waiter)); }

Wait SceneLoad::operator co_await() const { return IsDone() ? Wait() : Wait(loader->waiters, "SceneLoad"); }

SceneLoad Scenes::Load(std::string_view name, SceneMode mode) {
  TemplatePtr source = FindScene(name);
  if (!source) return {};
  return SceneLoad(state->loaders.emplace_back(std::make_shared<SceneLoader>(std::move(source), mode)));
}

Scene* Scenes::LoadNow(std::string_view name, SceneMode mode) {
  TemplatePtr source = FindScene(name);
  if (!source) return nullptr;
  SceneLoader loader(std::move(source), mode);
  loader.Activate(SceneLoader::InsideFrame);
  return loader.scene;
}

bool Scenes::IsLoading() { return !state->loaders.empty(); }

void Scenes::SetPriority(Priority priority) { state->priority = priority; }

void Scenes::AdvanceLoads() {
  if (!IsLoading()) return;
  Budget budget(state->priority == High ? kHighMilliseconds : kNormalMilliseconds);
  for (auto next = state->loaders.begin(); next != state->loaders.end() && (*next)->Build(budget); ++next) {
    if ((*next)->held && next->use_count() > 1) continue;
    // Activate only one scene in a frame, because that alone takes long.
    const std::shared_ptr<SceneLoader> loader = *next;
    state->loaders.erase(next);
    return loader->Activate(SceneLoader::BetweenFrames);
  }
}
