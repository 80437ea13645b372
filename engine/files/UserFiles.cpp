/*
 * Reads, writes and manages files below the app's data folder. PathOf turns a relative path into a
 * full one, or into an empty one that the system calls then reject. A whole-file write goes
 * through a Replacement, which fills a temporary file with Put and lets FinishedWrites rename it
 * into place, so readers see the old or the new content but no mixture. The state belongs to the
 * main thread; a worker touches only its Replacement and the FinishedWrites that they share under
 * a mutex.
 */
#include "engine/files/UserFiles.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <mutex>

#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/run/Workers.h"

namespace {

namespace fs = std::filesystem;

// New files are written in this folder and moved to their place when they are complete.
constexpr std::string_view kUnfinished = ".unfinished";
constexpr std::string_view kSecond = ".second";

using File = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

// Moves complete files to their place. Workers finish in any order. If two writes of one file were requested, the later
// request wins, even if its worker finishes first.
class FinishedWrites {
 public:
  bool Deliver(const fs::path& temporary, const fs::path& file, int turn) {
    const std::scoped_lock lock(mutex);
    // The normal form makes "a/./b" and "a/b" share one entry. A new entry starts at 0, below the
    // first turn, which is 1.
    int& newest = turns[file.lexically_normal()];
    // If turn 5 was delivered before turn 4, the file of turn 4 is thrown away. That still counts
    // as success, because newer content is in place.
    if (turn < newest) return std::remove(temporary.c_str()) == 0;
    if (std::rename(temporary.c_str(), file.c_str()) != 0) return false;
    newest = turn;
    return true;
  }

 private:
  std::mutex mutex;
  std::map<fs::path, int> turns;
};

// Returns whether an unfinished file was left by a process that has ended. The file's name begins with that process's
// id. A file with this process's own id is old too, because this runs before the first write.
bool IsAbandoned(const fs::path& unfinished) {
  // atoi stops at the "-", so "1234-7" gives 1234. A name without a number gives 0 and counts as
  // abandoned.
  const int writer = std::atoi(unfinished.filename().c_str());
  // Signal 0 only asks whether the process exists. Any error other than ESRCH, such as a lack of
  // permission, means that it does.
  return writer <= 0 || writer == getpid() || (kill(writer, 0) != 0 && errno == ESRCH);
}

struct State {
  // Deletes what killed processes have left unfinished. Another running game may still be writing its files.
  State() {
    if (folder.empty()) return;
    std::error_code ignored;
    for (const fs::path& file : fs::directory_iterator(folder / kUnfinished, ignored)) {
      if (IsAbandoned(file)) fs::remove(file, ignored);
    }
  }

  // Initialized before the constructor's body runs, which needs it. Without an app it is empty,
  // and PathOf then refuses every path.
  fs::path folder = App::Current() ? App::Current()->GetSetup().dataFolder : fs::path();
  std::optional<int64_t> pretendedSpace;
  bool (*giveBackReserve)() = nullptr;
  bool hasTakenReserve = false;
  int turns = 0;
  // Each Replacement holds a share, so a worker can still deliver its file if this state is gone
  // by then.
  std::shared_ptr<FinishedWrites> finishedWrites = std::make_shared<FinishedWrites>();
  bool complained = false;
};

PerApp<State> state;

std::optional<struct stat> Status(const fs::path& file) {
  struct stat status{};
  return stat(file.c_str(), &status) == 0 ? std::optional(status) : std::nullopt;
}

// Like PathOf, but returns an empty path for the data folder itself.
fs::path PathBelow(std::string_view path) {
  // Paths made only of dots and slashes, such as "" or "./", give an empty path. So Delete can't
  // remove the whole data folder by mistake.
  return path.find_first_not_of("./") == std::string_view::npos ? fs::path() : UserFiles::PathOf(path);
}

bool TakeSpace(size_t bytes) {
  std::optional<int64_t>& space = state->pretendedSpace;
  if (!space) return true;
  // With 10 bytes left, a write of 4 leaves 6, and then one of 7 is refused. At 0, even an empty
  // write fails.
  if (*space == 0 || int64_t(bytes) > *space) return false;
  *space -= int64_t(bytes);
  return true;
}

bool Noted(bool written) {
  // The exchange sets the flag at the first failure, so a full disk doesn't fill the log with the
  // same warning.
  if (!written && !std::exchange(state->complained, true)) {
    Log::Warning("A file could not be written; the disk may be full or read-only.");
  }
  return written;
}

bool Put(const fs::path& file, const char* mode, std::string_view bytes, bool flush) {
  std::error_code ignored;
  fs::create_directories(file.parent_path(), ignored);
  const File stream(std::fopen(file.c_str(), mode), std::fclose);
  if (!stream) return false;
  if (!bytes.empty() && std::fwrite(bytes.data(), 1, bytes.size(), stream.get()) != bytes.size()) return false;
  // The deleter ignores what fclose returns, so fflush must reveal a full disk here. It also has
  // to come before fdatasync, which covers only data that has left the stream's buffer.
  return std::fflush(stream.get()) == 0 && (!flush || fdatasync(fileno(stream.get())) == 0);
}

// One write of a whole file. Create it on the main thread, because that fixes the order of the writes. Run may be
// called on a worker.
class Replacement {
 public:
  explicit Replacement(fs::path file) : file(std::move(file)) {}

  bool Run(std::string_view bytes, bool flush) const {
    std::error_code ignored;
    fs::create_directories(file.parent_path(), ignored);
    // The content is flushed before the rename and the folder after it. Otherwise a power cut
    // could leave the new name with incomplete content.
    if (Put(temporary, "wb", bytes, flush) && finishedWrites->Deliver(temporary, file, turn))
      return !flush || FlushToDisk(file.parent_path());
    std::remove(temporary.c_str());
    return false;
  }

 private:
  fs::path file;
  // Must be declared before `temporary`, whose name uses it. The third write of process 1234 goes
  // to ".unfinished/1234-3", and IsAbandoned relies on this form.
  int turn = ++state->turns;
  fs::path temporary = state->folder / kUnfinished / Concat(getpid(), "-", turn);
  std::shared_ptr<FinishedWrites> finishedWrites = state->finishedWrites;
};

std::vector<std::string> Names(std::string_view folder, fs::file_type type) {
  std::vector<std::string> names;
  std::error_code error;
  // If the folder is missing or an error occurs, the iterator becomes the end, so the list is
  // empty or stops there.
  for (fs::directory_iterator entry(UserFiles::PathOf(folder), error), end; entry != end; entry.increment(error)) {
    std::string name = entry->path().filename();
    if (entry->status(error).type() == type && name != kUnfinished) names.push_back(std::move(name));
  }
  std::ranges::sort(names);
  return names;
}

bool Replace(std::string_view path, std::string_view bytes, bool flush) {
  const fs::path file = PathBelow(path);
  // A refused path takes no space and causes no warning. The space is taken before the write and
  // isn't given back if the write fails.
  return !file.empty() && Noted(TakeSpace(bytes.size()) && Replacement(file).Run(bytes, flush));
}

}  // namespace

bool StaysInFolder(std::string_view path) {
  // The length 2 is needed because the second character is a null, which would otherwise end the
  // text.
  if (path.starts_with('/') || path.find_first_of(std::string_view("\\\0", 2)) != std::string_view::npos) return false;
  // The added slashes let one search find ".." at the start, in the middle and at the end. "a/.."
  // becomes "/a/../" and is refused, while "a..b" is allowed.
  return Concat("/", path, "/").find("/../") == std::string::npos;
}

std::optional<std::string> ReadWholeFile(const fs::path& file) {
  const File stream(std::fopen(file.c_str(), "rb"), std::fclose);
  struct stat status{};
  // The size comes from the opened stream, so it fits the content even if a write replaces the
  // file meanwhile. Folders can be opened for reading too, so the type is checked.
  if (!stream || fstat(fileno(stream.get()), &status) != 0 || !S_ISREG(status.st_mode)) return std::nullopt;
  std::string bytes(status.st_size, '\0');
  if (std::fread(bytes.data(), 1, bytes.size(), stream.get()) != bytes.size()) return std::nullopt;
  return bytes;
}

bool FlushToDisk(const fs::path& fileOrFolder) {
  const int opened = open(fileOrFolder.c_str(), O_RDONLY | O_CLOEXEC);
  const bool isFlushed = opened >= 0 && fsync(opened) == 0;
  if (opened >= 0) close(opened);
  return isFlushed;
}

fs::path UserFiles::PathOf(std::string_view path) {
  return !state->folder.empty() && StaysInFolder(path) ? state->folder / path : fs::path();
}

std::optional<std::string> UserFiles::Read(std::string_view path) { return ReadWholeFile(PathOf(path)); }

bool UserFiles::Write(std::string_view path, std::string_view bytes) { return Replace(path, bytes, false); }

void UserFiles::WriteLater(std::string_view path, std::string bytes, std::function<void(bool)> done) {
  const fs::path file = PathBelow(path);
  // The space and the turn are taken now, on the main thread, and not when the worker starts. So
  // the order of the calls decides which write wins.
  const bool allowed = !file.empty() && TakeSpace(bytes.size());
  // Carries the result from the worker's part to the part that runs afterwards. Both hold a share
  // of it.
  const auto written = std::make_shared<bool>(false);
  const Replacement replacement(file);
  const bool flush = Workers::AreThreaded();
  Workers::Run([=, bytes = std::move(bytes)] { *written = allowed && replacement.Run(bytes, flush); },
               [written, done = std::move(done)] {
                 Noted(*written);
                 if (done) done(*written);
               });
}

bool UserFiles::Append(std::string_view path, std::string_view bytes) {
  const fs::path file = PathBelow(path);
  return !file.empty() && Noted(TakeSpace(bytes.size()) && Put(file, "ab", bytes, false));
}

bool UserFiles::WriteDurably(std::string_view path, std::string_view bytes) {
  const bool flush = Workers::AreThreaded();
  while (!Replace(path, bytes, flush)) {
    // Each failed attempt frees a part of the reserve and tries again, until the write succeeds or
    // nothing is left to free.
    if (!TakeReserve()) return false;
  }
  // The result is ignored: true only promises that the first copy is written. If the game ends
  // before this line, the second copy still has the older content.
  Replace(Concat(path, kSecond), bytes, flush);
  return true;
}

void UserFiles::WriteDurablyLater(std::string_view path, const std::string& bytes) {
  WriteLater(path, bytes);
  WriteLater(Concat(path, kSecond), bytes);
}

std::vector<std::string> UserFiles::ReadCopies(std::string_view path) {
  std::vector<std::string> kept;
  for (const std::string& file : {std::string(path), Concat(path, kSecond)}) {
    // A missing copy leaves no gap, so the first entry may be the second copy.
    if (std::optional<std::string> bytes = Read(file)) kept.push_back(*std::move(bytes));
  }
  return kept;
}

void UserFiles::SetReserve(bool (*giveBack)()) { state->giveBackReserve = giveBack; }

bool UserFiles::TakeReserve() {
  if (!state->giveBackReserve || !state->giveBackReserve()) return false;
  // The flag stays set from the first success on.
  return state->hasTakenReserve = true;
}

bool UserFiles::HasTakenReserve() { return state->hasTakenReserve; }

bool UserFiles::Move(std::string_view from, std::string_view to) {
  const fs::path source = PathBelow(from);
  const fs::path target = PathBelow(to);
  if (!Status(source) || target.empty()) return false;
  std::error_code error;
  fs::create_directories(target.parent_path(), error);
  // Overwrites an error from creating the folders. If they are missing, the rename fails anyway.
  fs::rename(source, target, error);
  return !error;
}

bool UserFiles::Shorten(std::string_view path, int64_t bytes) {
  const std::optional<int64_t> size = Size(path);
  if (!size || *size < bytes || truncate(PathOf(path).c_str(), bytes) != 0) return false;
  // Cutting a file from 100 to 60 bytes gives 40 back to the pretended disk.
  if (state->pretendedSpace) *state->pretendedSpace += *size - bytes;
  return true;
}

bool UserFiles::Delete(std::string_view path) {
  const fs::path file = PathBelow(path);
  if (file.empty()) return false;
  std::error_code error;
  // Delete the second copy first. Otherwise ReadCopies would still find it if the game were killed in between.
  fs::remove(file.string() + std::string(kSecond), error);
  // Removing something that doesn't exist is no error. This call also overwrites the error from
  // the second copy, so only the main path decides the result.
  fs::remove_all(file, error);
  return !error;
}

bool UserFiles::MakeFolder(std::string_view path) {
  std::error_code ignored;
  fs::create_directories(PathOf(path), ignored);
  // Checks the outcome instead of the error, so a folder that already existed counts as success.
  return IsFolder(path);
}

bool UserFiles::Exists(std::string_view path) { return Status(PathOf(path)).has_value(); }

bool UserFiles::IsFolder(std::string_view path) {
  const auto status = Status(PathOf(path));
  return status && S_ISDIR(status->st_mode);
}

std::optional<int64_t> UserFiles::Size(std::string_view path) {
  const auto status = Status(PathOf(path));
  return status && S_ISREG(status->st_mode) ? std::optional<int64_t>(status->st_size) : std::nullopt;
}

std::vector<std::string> UserFiles::List(std::string_view folder) { return Names(folder, fs::file_type::regular); }

std::vector<std::string> UserFiles::ListFolders(std::string_view folder) {
  return Names(folder, fs::file_type::directory);
}

int64_t UserFiles::FreeSpace() {
  if (state->pretendedSpace) return *state->pretendedSpace;
  // The space can only be asked for a path that exists, so the data folder is created first.
  if (!MakeFolder("")) return 0;
  std::error_code error;
  const fs::space_info space = fs::space(state->folder, error);
  return error ? 0 : int64_t(space.available);
}

void UserFiles::PretendFreeSpace(std::optional<int64_t> bytes) { state->pretendedSpace = bytes; }

// False without a pretended limit, because an empty optional doesn't equal 0.
bool UserFiles::IsPretendingFull() { return state->pretendedSpace == 0; }
