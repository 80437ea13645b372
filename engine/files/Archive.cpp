/*
 * Opens archives through PhysFS and reads whole files from them into memory. Open shares one
 * Archive per path for as long as somebody holds it. A new one is mounted first and then indexed,
 * and it is handed out only if both succeed. Read finds files through that index alone, by their
 * lower-case names.
 */
#include "engine/files/Archive.h"

#include <physfs.h>

#include <atomic>
#include <mutex>
#include <vector>

#include "engine/objects/Strings.h"

namespace {

// The largest file that an archive may contain. Otherwise a manipulated archive could use up the memory.
constexpr PHYSFS_sint64 kLargestFile = 256 << 20;

std::atomic<int> lastMount = 0;

struct OpenArchives {
  std::mutex mutex;
  std::map<std::filesystem::path, std::weak_ptr<const Archive>> byPath;
};

OpenArchives& Opened() {
  // Never deleted, so it stays usable while static objects are destroyed at exit.
  static auto* const opened = new OpenArchives();
  return *opened;
}

std::vector<std::string> NamesIn(const std::string& folder) {
  std::vector<std::string> names;
  char** const list = PHYSFS_enumerateFiles(folder.c_str());
  for (char** name = list; name && *name; ++name) names.emplace_back(*name);
  PHYSFS_freeList(static_cast<void*>(list));
  return names;
}

bool IsPlainName(std::string_view name) {
  return !name.empty() && name != "." && name != ".." && name.find_first_of("\\:") == name.npos;
}

}  // namespace

std::shared_ptr<const Archive> Archive::Open(const std::filesystem::path& path) {
  const std::scoped_lock lock(Opened().mutex);
  // The entry stays in the map after a failure or after the archive is gone. Its pointer is then
  // empty, and the next call tries again.
  std::weak_ptr<const Archive>& known = Opened().byPath[path];
  if (std::shared_ptr<const Archive> held = known.lock()) return held;
  const auto archive = std::make_shared<Archive>(path);
  if (!archive->Mount() || !archive->Index("")) return nullptr;
  known = archive;
  return archive;
}

bool Archive::IsInUse(const std::filesystem::path& path) {
  const std::scoped_lock lock(Opened().mutex);
  const auto known = Opened().byPath.find(path);
  return known != Opened().byPath.end() && !known->second.expired();
}

// PhysFS merges everything that is mounted in one place. A number of its own, as in "archive1/",
// keeps the files of each archive apart.
Archive::Archive(std::filesystem::path path) : path(std::move(path)), mountPoint(Concat("archive", ++lastMount, "/")) {}

Archive::~Archive() {
  if (mounted) PHYSFS_unmount(path.c_str());
}

bool Archive::Mount() {
  if (!PHYSFS_isInit() && !PHYSFS_init(nullptr)) return false;
  // Makes links visible, so that Index can refuse an archive that contains one. No link is ever opened.
  PHYSFS_permitSymbolicLinks(1);
  std::error_code ignored;
  // PhysFS could also mount a folder, so only regular files are accepted. A path that is already
  // mounted is refused, and `mounted` then stays false, which keeps the destructor from unmounting
  // what this object didn't mount.
  mounted = std::filesystem::is_regular_file(path, ignored) && !PHYSFS_getMountPoint(path.c_str()) &&
            PHYSFS_mount(path.c_str(), mountPoint.c_str(), 1);
  return mounted;
}

bool Archive::Index(const std::string& folder) {
  for (const std::string& name : NamesIn(mountPoint + folder)) {
    const std::string whole = folder + name;
    PHYSFS_Stat facts;
    if (!IsPlainName(name) || !PHYSFS_stat((mountPoint + whole).c_str(), &facts)) return false;
    if (facts.filetype == PHYSFS_FILETYPE_DIRECTORY) {
      // A single bad entry at any depth refuses the whole archive.
      if (!Index(whole + "/")) return false;
    } else if (facts.filetype != PHYSFS_FILETYPE_REGULAR || facts.filesize > kLargestFile ||
               !files.emplace(Strings::Lower(whole), whole).second) {
      // Also reached if two names differ only in case, such as "A.png" and "a.png", because they
      // would share one key.
      return false;
    }
  }
  return true;
}

std::optional<std::string> Archive::Read(std::string_view lowerCaseName) const {
  const auto found = files.find(lowerCaseName);
  if (found == files.end()) return std::nullopt;
  // The index gives back the spelling used in the archive, which is needed to open the file. If
  // opening fails, the pointer is null and PHYSFS_close isn't called.
  const std::unique_ptr<PHYSFS_File, decltype(&PHYSFS_close)> file(
      PHYSFS_openRead((mountPoint + found->second).c_str()), &PHYSFS_close);
  const PHYSFS_sint64 length = file ? PHYSFS_fileLength(file.get()) : -1;
  if (length < 0) return std::nullopt;
  std::string bytes(length, '\0');
  if (PHYSFS_readBytes(file.get(), bytes.data(), length) != length) return std::nullopt;
  return bytes;
}
