#include "game/devtools/aids/SceneOperations.h"

#include <algorithm>

#include "engine/objects/Calls.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"

std::string SceneOperations::Run(const std::string& operation, const std::string& fields) {
  Reading reading(Reading::Strict);
  const std::vector<AuthoredCall> calls = AuthoredCall::Read(Json::Node(operation), reading);
  if (calls.empty()) return reading.Problems().front();
  const std::string type = operation.substr(0, operation.find('.'));
  const std::vector<Component*> all = Scenes::FindAll<Component>();
  const auto found = std::ranges::find_if(
      all, [&](const Component* component) { return component->IsRunning() && component->Type().IsA(type); });
  if (found == all.end()) return Concat("no ", type, " is running here; open its screen first");
  Json::Node values = Json::Node::Object();
  for (const std::string& field : Strings::Split(fields, ' ')) {
    const size_t equals = field.find('=');
    if (!field.empty() && equals == field.npos) return "the fields must read like userId=57 addScoreForUser=5";
    if (!field.empty()) values.Append(field.substr(0, equals), field.substr(equals + 1));
  }
  (*found)->Type().Read(dynamic_cast<void*>(*found), values, reading);
  if (!reading.Problems().empty()) return reading.Problems().front();
  calls.front().Call({});
  return {};
}
