/*
 * Looks up content by lower-case name and reads it from folders on disk or from mounted archives.
 * ContentFiles::Read leaves a stamp of what it has read. Refresh compares the stamps with the
 * present state and moves the names that differ to a list, which TakeChanged hands over once. The
 * version number rises with such changes and with each mount, so callers can poll it cheaply. One
 * mutex guards the shared state, and Open sets up the folders and the main thread.
 */
#include "engine/files/ContentFiles.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/files/Archive.h"
#include "engine/files/ContentFolders.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace fs = std::filesystem;

namespace {

// Two writes within this time may leave a file with the same time of change. For a file that was read so soon after a
// write, the contents are therefore compared too.
constexpr std::chrono::milliseconds kClockGrain{100};

// Where a file was and how it looked when it was read. `hash` is set only if the time of change can't be trusted; see
// kClockGrain.
struct Stamp {
  fs::path place;
  fs::file_time_type time;
  std::optional<size_t> hash;
};

// Not a PerApp, because workers use it too.
struct State {
  std::mutex mutex;
  std::thread::id mainThread;
  ContentFolders folders;
  std::vector<std::shared_ptr<const Archive>> archives;
  std::map<std::string, Stamp> read;
  std::vector<std::string> changed;
  std::atomic<int> version = 0;
};

State& Shared() {
  // Never freed, so that threads and static objects can still use it while the program exits.
  static auto* const state = new State();
  return *state;
}

// Locks the state for one call. Afterwards it reports the problems that were found while folders were listed.
class Access {
 public:
  // The mutex isn't recursive, so code that holds an Access must not call Locate, Mounted or
  // anything else that makes one. For the same reason the destructor unlocks before it reports
  // Faults.
  Access() { Shared().mutex.lock(); }
  Access(const Access&) = delete;
  Access& operator=(const Access&) = delete;
  ~Access() {
    std::vector<std::string> problems;
    if (std::this_thread::get_id() == Shared().mainThread) problems = Shared().folders.TakeProblems();
    Shared().mutex.unlock();
    for (std::string& problem : problems) Fault::Report(std::move(problem));
  }

  State* operator->() const { return &Shared(); }
};

struct Location {
  std::string name;
  fs::path place;
  std::shared_ptr<const Archive> archive;
};

// Files in folders hide archived ones of the same name, and among archives the one mounted first
// wins. The result shares ownership of the archive, so reading can go on without the lock, even
// after Unmount.
std::optional<Location> Locate(const std::string& lowerCaseName) {
  const Access state;
  if (const auto* const entry = state->folders.FindFile(lowerCaseName)) {
    return Location{entry->name, entry->places.front(), nullptr};
  }
  for (const auto& archive : state->archives) {
    const auto found = archive->Files().find(lowerCaseName);
    if (found != archive->Files().end()) return Location{found->second, archive->Path(), archive};
  }
  return std::nullopt;
}

std::shared_ptr<const Archive> Mounted(const fs::path& path) {
  const Access state;
  const auto found = std::ranges::find(state->archives, path, &Archive::Path);
  return found == state->archives.end() ? nullptr : *found;
}

// The game reads hundreds of small files when it starts, and creating a stream for each would be slow.
std::optional<std::string> ReadFromDisk(const fs::path& place) {
  const int file = open(place.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return std::nullopt;
  struct stat facts{};
  std::string bytes(fstat(file, &facts) == 0 ? size_t(facts.st_size) : 0, '\0');
  size_t length = 0;
  ssize_t more = 0;
  while (length < bytes.size() && (more = read(file, bytes.data() + length, bytes.size() - length)) > 0) length += more;
  close(file);
  // After a failed fstat the mode is still zero, and a directory isn't a regular file, so both
  // give no result. Neither does a file that shrinks while it is read. An empty regular file gives
  // an empty text.
  return length == bytes.size() && S_ISREG(facts.st_mode) ? std::optional(std::move(bytes)) : std::nullopt;
}

fs::file_time_type TimeOf(const fs::path& place) {
  std::error_code ignored;
  return fs::last_write_time(place, ignored);
}

bool HasChanged(const std::string& name, const Stamp& stamp) {
  const std::optional<Location> location = Locate(name);
  // Also catches a file that now hides the one that was read, such as a folder's copy of an
  // archived file.
  if (!location || location->place != stamp.place) return true;
  if (location->archive) return false;
  if (TimeOf(stamp.place) != stamp.time) return true;
  return stamp.hash && stamp.hash != Strings::Hash()(ReadFromDisk(stamp.place).value_or(""));
}

void NoteChanges() {
  // Loops over a copy, because HasChanged locks the state itself and may read from disk.
  const std::map<std::string, Stamp> read = Access()->read;
  for (const auto& [name, stamp] : read) {
    if (!HasChanged(name, stamp)) continue;
    const Access state;
    state->read.erase(name);
    state->changed.push_back(name);
    ++state->version;
  }
}

}  // namespace

Event<const std::string&> ContentFiles::OnUnreadable;

bool ContentFiles::Exists(std::string_view file) { return Locate(Strings::Lower(file)).has_value(); }

std::optional<std::string> ContentFiles::Read(std::string_view file) {
  const std::string name = Strings::Lower(file);
  const std::optional<Location> location = Locate(name);
  if (!location) return std::nullopt;
  // The time is taken before the bytes. If a write comes in between, the stamp is too old and the
  // next Refresh finds the change. The other way round, old bytes could carry the new time.
  Stamp stamp{location->place, TimeOf(location->place)};
  std::optional<std::string> bytes = location->archive ? location->archive->Read(name) : ReadFromDisk(location->place);
  if (!bytes) return std::nullopt;
  // Example: a file written at 5.00 s and read at 5.04 s gets a hash, because 4.94 < 5.00. Read at
  // 5.30 s, it gets none.
  if (fs::file_time_type::clock::now() - kClockGrain < stamp.time) stamp.hash = Strings::Hash()(*bytes);
  // Keeps the first stamp if the file is read again, so that a change between two reads is still
  // noticed.
  Access()->read.try_emplace(name, std::move(stamp));
  return bytes;
}

// An archived file is read straight from its archive, which the returned function keeps alive;
// this leaves no stamp. Any other file is looked up anew at each call.
std::function<std::optional<std::string>()> ContentFiles::ReaderOf(std::string_view file) {
  const std::string name = Strings::Lower(file);
  const std::optional<Location> location = Locate(name);
  if (!location || !location->archive) return [name] { return Read(name); };
  return [name, archive = location->archive] { return archive->Read(name); };
}

Json::Node ContentFiles::ReadJson(std::string_view file) {
  const std::optional<std::string> text = Read(file);
  if (!text) return {};
  Json::Node node = Json::Parse(*text, Origin(file));
  if (!Json::Error().empty()) Fault::Report(Json::Error());
  return node;
}

std::vector<std::string> ContentFiles::List(std::string_view folder, std::string_view extension) {
  if (folder.ends_with('/')) folder.remove_suffix(1);
  const std::string lowerFolder = Strings::Lower(folder);
  const std::string prefix = folder.empty() ? "" : lowerFolder + "/";
  const std::string ending = Strings::Lower(extension);

  const Access state;
  std::map<std::string, std::string> files;
  state->folders.Collect(lowerFolder, files);
  // Names that are already there are not replaced, so the precedence is the same as in Locate.
  for (const auto& archive : state->archives) files.insert(archive->Files().begin(), archive->Files().end());
  std::vector<std::string> names;
  for (auto& [lower, name] : files) {
    if (lower.starts_with(prefix) && lower.ends_with(ending)) names.push_back(std::move(name));
  }
  return names;
}

std::string ContentFiles::Origin(std::string_view file) {
  const std::optional<Location> location = Locate(Strings::Lower(file));
  if (!location) return {};
  if (!location->archive) return "content/" + location->name;
  return Concat("bundle ", location->place.filename().string(), "/", location->name);
}

bool ContentFiles::Mount(const fs::path& archive) {
  if (Mounted(archive)) return true;
  std::shared_ptr<const Archive> opened = Archive::Open(archive);
  if (!opened) return false;
  const Access state;
  state->archives.push_back(std::move(opened));
  ++state->version;
  return true;
}

void ContentFiles::Unmount(const fs::path& archive) {
  // Declared before the lock and so released after it. If this is the last holder, the archive is
  // destroyed without blocking other threads.
  const std::shared_ptr<const Archive> mounted = Mounted(archive);
  if (!mounted) return;
  const Access state;
  std::erase(state->archives, mounted);
  for (const auto& [name, stamp] : state->read) {
    if (stamp.place == archive) state->changed.push_back(name);
  }
  std::erase_if(state->read, [&](const auto& entry) { return entry.second.place == archive; });
  ++state->version;
}

std::vector<std::string> ContentFiles::ListIn(const fs::path& archive) {
  std::vector<std::string> names;
  if (const auto mounted = Mounted(archive)) {
    for (const auto& [lower, name] : mounted->Files()) names.push_back(name);
  }
  return names;
}

std::optional<std::string> ContentFiles::ReadIn(const fs::path& archive, std::string_view file) {
  const auto mounted = Mounted(archive);
  return mounted ? mounted->Read(Strings::Lower(file)) : std::nullopt;
}

void ContentFiles::Refresh() {
  // The lock ends with this condition, because NoteChanges needs it free. The folders come first,
  // so that NoteChanges looks up files in their refreshed state.
  if (Access()->folders.Refresh()) ++Shared().version;
  NoteChanges();
}

bool ContentFiles::MayHaveChanged() { return Access()->folders.MayHaveChanged(); }

int ContentFiles::Version() { return Shared().version; }

void ContentFiles::Open(const std::vector<fs::path>& folders, bool watch) {
  const Access state;
  state->mainThread = std::this_thread::get_id();
  state->folders = ContentFolders(folders, watch ? std::make_unique<FolderWatch>() : nullptr);
  state->archives.clear();
  state->read.clear();
  state->changed.clear();
  // Counts on instead of starting again, so that a caller who remembers the old number sees a
  // difference.
  ++state->version;
}

void ContentFiles::Close() { Open({}); }

std::vector<std::string> ContentFiles::TakeChanged() { return std::exchange(Access()->changed, {}); }
