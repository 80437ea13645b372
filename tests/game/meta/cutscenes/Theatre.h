#pragma once

#include "engine/inject/Container.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/cutscenes/dialogue/MansionChatDataManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatSignal.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"
#include "game/meta/cutscenes/dialogue/SpeakerImage.h"
#include "game/meta/cutscenes/engine/CutsceneDataManager.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "tests/driver/Play.h"
#include "tests/driver/Player.h"
#include "tools/driver/GameSteps.h"

namespace Staging {

using Parameters = OrderedMap<std::string, std::string>;
using Commands = std::vector<CutsceneCommandData>;

inline CutsceneCommandData Command(std::string name, Parameters parameters = {}, std::vector<int> needs = {}) {
  return {.commandName = std::move(name), .requirements = std::move(needs), .parameters = std::move(parameters)};
}

inline CutsceneCommandData Waiting(std::string seconds, std::vector<int> needs = {}) {
  return Command("CutsceneWait", {{"Duration", std::move(seconds)}}, std::move(needs));
}

inline CutsceneCommandData Talk(std::string id) { return Command("StartDialog", {{"DialogId", std::move(id)}}); }

inline Speaker At(Side side, const std::string& sprite) {
  return {.spriteName = sprite, .speakerId = sprite.substr(0, 1), .side = side};
}

// A line of a dialogue. The first of `speakers` says it.
inline Speech Line(int order, std::string text, std::vector<Speaker> speakers) {
  return {.order = order, .text = std::move(text), .side = speakers.front().side, .speakersList = speakers};
}

// The main screen, with cutscenes and dialogues that the test has written.
struct Theatre final : Tracked {
  explicit Theatre(Game& game) : game(game) {
    GameSteps::GoHome(game);
    game.Advance(1);
    Signals& bus = Container::Of(&Scenes::Active()).GetSignals();
    bus.Subscribe<CutsceneSignal>(this, [this](const CutsceneSignal& s) { heard += s.IsStarted ? "[" : "]"; });
    bus.Subscribe<MansionChatSignal>(this, [this](const MansionChatSignal& s) { heard += s.IsStarted ? "(" : ")"; });
    bus.Subscribe<SpeechSignal>(this, [this](const SpeechSignal& s) { spoken += s.IsStarted ? s.Speech->text : ","; });
    Log::OnLine.Add(this, [this](LogKind, const std::string& line) { log += line + "\n"; });
  }

  void Write(std::string name, Commands commands) {
    for (size_t i = 0; i < commands.size(); ++i) commands[i].id = int(i) + 1;
    auto& all = game.Get<CutsceneDataManager>()->GetCollection()->Cutscenes;
    all.insert(all.begin(), {.name = std::move(name), .data = std::move(commands)});
  }
  void WriteDialogue(std::string id, std::vector<Speech> lines) {
    MansionChatCollection& all = game.Get<MansionChatDataManager>()->GetCollection();
    all.Dialogs.push_back({std::move(id), std::move(lines)});
    all.AfterLoad();
  }
  Promise<> Start(Commands commands) {
    Write("test", std::move(commands));
    return CutsceneManager::Instance->PlayCutsceneByName("test");
  }
  // Returns a letter for each command of the running cutscene: Idle, Started, Completed.
  static std::string States() {
    std::string letters;
    for (const auto& command : CutsceneManager::Instance->currentCutscene->commandList) {
      letters += EnumName(command->CurrentState).front();
    }
    return letters;
  }
  double RealSecondsUntil(const Promise<>& end) {
    const double start = Clock::Unscaled();
    while (end.IsPending() && Clock::Unscaled() < start + 20) game.Step(1);
    return Clock::Unscaled() - start;
  }
  bool HasLogged(std::string_view text) const { return log.find(text) != std::string::npos; }
  void NextLine() {
    game.Advance(0.7);
    game.Tap("nextSpeech");
  }
  void Enter(const std::string& name) {
    game.Advance(0.5);
    if (!name.empty()) game.Type(name);
    game.Tap("ok");
    game.Advance(0.4);
  }

  Game& game;
  std::string heard;
  std::string spoken;
  std::string log;
};

template <class F>
void InTheatre(F test) {
  Play({.data = Player().Level(5)}, [&](Game& game) {
    Theatre theatre(game);
    test(game, theatre);
  });
}

inline bool IsHudHidden() { return HudHideShowController::Instance->IsAllUIButtonHidden(); }

inline SpeakerImage& Slot(Side side) { return *MansionChatWindow::Instance->speakerDic.at(side); }

}  // namespace Staging
