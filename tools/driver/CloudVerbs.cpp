/*
 * Lists the lines of the local telemetry journal that contain a given text, and counts them.
 */
#include "engine/cloud/Telemetry.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

Script::Answer Events(Game&, Words& words) {
  const std::string wanted = words.IsEmpty() ? "" : words.Word();
  words.End();
  // The ".old" file is read first, so its lines come before those of the present journal. A file
  // that can't be read adds nothing.
  const std::string journal = UserFiles::Read(Concat(LocalTelemetry::kJournal, ".old")).value_or("") +
                              UserFiles::Read(LocalTelemetry::kJournal).value_or("");
  Script::Answer answer;
  int count = 0;
  for (const std::string& line : Strings::Split(journal, '\n')) {
    // The text may stand anywhere in the line, and upper and lower case differ.
    if (line.empty() || line.find(wanted) == line.npos) continue;
    answer.details += Concat("  ", line, "\n");
    ++count;
  }
  answer.text = Concat(count, " events");
  return answer;
}

[[maybe_unused]] const bool kAdded[] = {Script::AddVerb("events [TEXT]", Events)};

}  // namespace
