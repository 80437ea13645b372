/*
 * Reads an author's draft of a command and merges it into `parameters`, where the first value
 * stored under a key stays.
 */
#include "game/meta/shelf/TaskCommandData.h"

#include "engine/objects/Log.h"

// Looks in the draft only, so a key that is just in `parameters` gives nullopt.
std::optional<std::string> TaskCommandData::GetParam(std::string_view key) const {
  const std::string* const value = paramDict.Find(key);
  return value ? std::optional(*value) : std::nullopt;
}

void TaskCommandData::UpdateData() {
  commandName = commandType;
  for (const auto& [key, value] : paramDict) {
    // The draft isn't cleared, so a second call with the same draft logs an error for each of its
    // keys.
    if (parameters.contains(key)) {
      Log::Error(commandName, " has the parameter ", key, " already");
    } else {
      parameters[key] = value;
    }
  }
}

std::string TaskCommandData::ToString() const {
  std::string text = commandType + " : ";
  for (const auto& [key, value] : paramDict) text += Concat(" k:", key, " v:", value);
  return text;
}
