#include "game/devtools/aids/DebugComponents.h"

#include <ranges>
#include "engine/draw/text/Markup.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Text.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"

namespace {

// Returns a line of the log as LogView shows it. DebugClass::DebugMessageWithColor marks lines as yellow, green, blue
// or red. LogView needs darker tones of these colours, because its window is light.
std::string Inked(std::string_view line) {
  constexpr std::pair<std::string_view, std::string_view> kInks[] = {
      {"yellow", "#96660a"}, {"green", "green-lip"}, {"blue", "blue-lip"}, {"red", "red"}};
  constexpr std::string_view kEnd = "</color>";
  for (const auto& [color, ink] : kInks) {
    const std::string start = Concat("<color=", color, ">");
    if (!line.starts_with(start) || !line.ends_with(kEnd)) continue;
    const std::string_view message = line.substr(start.size(), line.size() - start.size() - kEnd.size());
    return Concat("<color=", ink, ">", Markup::Literal(message), kEnd);
  }
  return Markup::Literal(line);
}

}  // namespace

REGISTER(MansionChatDebugTitle);
REGISTER(TestCheckForCommadStuck);
REGISTER(LogView);

void MansionChatDebugTitle::Describe(Description<MansionChatDebugTitle>& type) {
  type.Inject(&MansionChatDebugTitle::_cheatManager)
      .Field("Text", &MansionChatDebugTitle::Text)
      .Call("SetText", &MansionChatDebugTitle::SetText);
}

void MansionChatDebugTitle::SetText(std::string_view text) {
  Text->SetText(std::string(text));
  ShowIfActive();
}

void MansionChatDebugTitle::ShowIfActive() {
  if (_cheatManager && _cheatManager->CanCheat()) Object().SetActive(Active);
}

void TestCheckForCommadStuck::OnCreated() {
  if (!Instance) Instance = this;
  CutsceneManager::OnPolled.Add(this, &TestCheckForCommadStuck::OnPolled);
}

void TestCheckForCommadStuck::OnPolled(const Cutscene* cutscene) {
  if (!cutscene) return FillData({}, {});
  std::vector<CutscenePending> completed;
  std::vector<CutscenePending> pending;
  for (const auto& command : cutscene->commandList) {
    const CutsceneCommandData& record = command->commandData;
    const auto state = static_cast<CommandState>(command->CurrentState);
    (state == CommandState::Completed ? completed : pending)
        .push_back({record.id, record.commandName, record.requirements, state});
  }
  FillData(std::move(completed), std::move(pending));
}

void TestCheckForCommadStuck::FillData(std::vector<CutscenePending> completed, std::vector<CutscenePending> pending) {
  Completed = std::move(completed);
  Pending = std::move(pending);
}

void LogView::Describe(Description<LogView>& type) { type.Field("lines", &LogView::lines); }

Routine LogView::Follow() {
  while (true) {
    std::string newestFirst;
    for (const std::string& line : Log::Recent() | std::views::reverse) newestFirst += Inked(line) + "\n";
    lines->SetText(newestFirst);
    co_await UnscaledSeconds(1);
  }
}
