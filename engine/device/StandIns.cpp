#include "engine/device/StandIns.h"

#include <deque>

#include "engine/device/DeviceScreen.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Workers.h"

namespace {

constexpr size_t kMaxRecorded = 8000;

// The answers that each call accepts. The first one refuses everything; it is used if the template of the call's card
// is missing.
constexpr std::pair<std::string_view, std::string_view> kAnswers[] = {
    {"Purchases.Buy", "cancel buy decline forge"},
    {"Ads.Load", "none ready"},
    {"Ads.Show", "fail earn close"},
    {"Permissions.Request", "deny allow"},
    {"Sharing.Share", "cancel copy"},
    {"Reviews.Request", "cancel rate"},
    {"Ads.Network", "absent present"},
};

struct Script {
  std::deque<std::string> next;
  std::string always;
};

struct State {
  std::vector<DeviceCall> recorded;
  StringMap<Script> scripts;
};

PerApp<State> state;

std::vector<std::string> AnswersTo(std::string_view call) {
  for (const auto& [known, answers] : kAnswers) {
    if (known == call) return Strings::Split(answers, ' ');
  }
  return {};
}

bool ExpectAnswer(std::string_view call, std::string_view answer) {
  if (StandIns::IsAnswer(call, answer)) return true;
  Fault::Report(Concat("\"", answer, "\" is no answer to ", call, "; see engine/device/StandIns.h"));
  return false;
}

}  // namespace

const std::vector<DeviceCall>& StandIns::Recorded() { return state->recorded; }

int StandIns::Count(std::string_view beginning) {
  return int(
      std::ranges::count_if(Recorded(), [&](const DeviceCall& call) { return call.ToText().starts_with(beginning); }));
}

void StandIns::ClearRecorded() { state->recorded.clear(); }

void StandIns::Record(std::string_view name, std::string_view details) {
  std::vector<DeviceCall>& recorded = state->recorded;
  if (recorded.size() >= kMaxRecorded) recorded.erase(recorded.begin(), recorded.begin() + kMaxRecorded / 2);
  recorded.push_back({std::string(name), std::string(details)});
}

bool StandIns::IsAnswer(std::string_view call, std::string_view answer) {
  return std::ranges::count(AnswersTo(call), answer.substr(0, answer.find(' '))) > 0;
}

void StandIns::AnswerNext(std::string_view call, std::string_view answer) {
  if (ExpectAnswer(call, answer)) state->scripts[std::string(call)].next.emplace_back(answer);
}

void StandIns::AnswerAlways(std::string_view call, std::string_view answer) {
  if (answer.empty() || ExpectAnswer(call, answer)) state->scripts[std::string(call)].always = answer;
}

std::optional<std::string> StandIns::TakeAnswer(std::string_view call) {
  Script& script = state->scripts[std::string(call)];
  if (script.next.empty()) return script.always.empty() ? std::nullopt : std::optional(script.always);
  const std::string answer = script.next.front();
  script.next.pop_front();
  return answer;
}

DeviceCard* StandIns::Ask(std::string_view call, std::string_view cardPath, Callback<const std::string&> done) {
  const std::optional<std::string> scripted = TakeAnswer(call);
  DeviceCard* const card = scripted ? nullptr : DeviceScreen::Show(cardPath, DeviceScreen::Layer::Cards);
  if (card) {
    card->Ask(std::move(done));
  } else {
    Workers::RunLater([done = std::move(done), answer = scripted.value_or(AnswersTo(call).at(0))] { done(answer); });
  }
  return card;
}

void StandIns::Load(std::string_view file, void* value, const ValueType& type) {
  const std::vector<std::string> kept = UserFiles::ReadCopies(file);
  for (const std::string& text : kept) {
    const Json::Node node = Json::Parse(text);
    if (!node.IsNull() && Json::ReadValue(value, type, node)) return;
  }
  if (kept.empty()) return;
  Log::Warning(file, " cannot be read and is put aside: ", Json::Error());
  UserFiles::Move(file, Concat(file, ".broken"));
}
