#include "tools/host/KnownDigests.h"

#include <unistd.h>

#include <fstream>

#include "engine/bundles/Publication.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"

namespace fs = std::filesystem;

namespace {

// A file that is written again this soon may keep its time.
constexpr std::chrono::seconds kClockGrain{2};

}  // namespace

KnownDigests::KnownDigests(fs::path memory) : memory(std::move(memory)) {
  std::ifstream lines(this->memory);
  std::string name;
  for (Entry entry; lines >> entry.digest >> entry.size >> entry.time && std::getline(lines >> std::ws, name);)
    known[name] = entry;
}

// In one step: several servers may end at once.
KnownDigests::~KnownDigests() {
  if (!hasNews) return;
  std::error_code ignored;
  create_directories(memory.parent_path(), ignored);
  const fs::path fresh = Concat(memory.string(), ".", getpid());
  std::ofstream lines(fresh);
  for (const auto& [name, entry] : asked)
    lines << entry.digest << ' ' << entry.size << ' ' << entry.time << ' ' << name << '\n';
  lines.close();
  rename(fresh, memory, ignored);
}

const std::string& KnownDigests::Of(const fs::path& file) {
  std::error_code missing;
  const fs::file_time_type changed = last_write_time(file, missing);
  const uintmax_t size = file_size(file, missing);
  const int64_t time = changed.time_since_epoch().count();
  Entry& entry = asked[file.string()];
  if (const auto found = known.find(file.string()); found != known.end()) entry = found->second;
  if (!entry.digest.empty() && entry.size == size && entry.time == time) return entry.digest;
  const bool isSettled = fs::file_time_type::clock::now() - changed > kClockGrain;
  entry = {size, isSettled ? time : 0, Publication::DigestOf(ReadWholeFile(file).value_or(""))};
  hasNews = true;
  return entry.digest;
}
