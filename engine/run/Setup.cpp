/*
 * Derives the content folders from the running program's path, three levels up.
 */
#include "engine/run/Setup.h"

std::filesystem::path Setup::ProjectFolder() {
  // With this, a failed read gives an empty path instead of an exception.
  std::error_code ignored;
  // The program is in build/<preset>/.
  return std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path().parent_path().parent_path();
}

std::vector<std::filesystem::path> Setup::GameContent() {
  return {ProjectFolder() / "content", ProjectFolder() / "build" / "content"};
}
