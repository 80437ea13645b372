// check-content [FOLDER...]   Reads all of content/ as the game does, and prints what is wrong with it. The checks
// are listed in engine/app/ContentCheck.h. Files in these folders replace the game's files with the same path.

#include <unistd.h>

#include <iostream>

#include "engine/app/ContentCheck.h"
#include "engine/objects/Log.h"
#include "engine/run/App.h"

int main(int count, char** arguments) {
  Setup setup;
  setup.content.assign(arguments + 1, arguments + count);
  for (const std::filesystem::path& folder : setup.content) {
    if (!is_directory(folder)) return std::cerr << folder.native() << ": there is no such folder\n", 2;
  }
  std::ranges::copy(Setup::GameContent(), std::back_inserter(setup.content));
  setup.dataFolder = std::filesystem::temp_directory_path() / Concat("manor-check-", getpid());
  // The log prints each fault as it is found.
  Log::SetPrinted(LogKind::Fault);
  size_t faults = 0;
  {
    const App app(setup);
    faults = CheckContent(PackedBundles()).size();
  }
  std::error_code ignored;
  std::filesystem::remove_all(setup.dataFolder, ignored);
  if (faults > 0) std::cerr << faults << (faults == 1 ? " fault" : " faults") << " in the content\n";
  return faults > 0 ? 1 : 0;
}
