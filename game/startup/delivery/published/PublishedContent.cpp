/*
 * Keeps published files on the device and lays them over the program's own. TakeHeld checks the
 * held list quickly, counts the start and puts its folder in front; NoteGoodStart clears the
 * count. Later Look asks the server for the current list, and Fetch compares it thoroughly on a
 * worker, collects the missing files and writes the new list last. If the start is still waiting
 * by then, Fetch restarts the game, otherwise the next TakeHeld picks the list up. The two halves
 * share only what lies under "published/".
 */
#include "game/startup/delivery/published/PublishedContent.h"

#include <algorithm>

#include "engine/bundles/Publication.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/run/App.h"
#include "engine/run/Workers.h"
#include "engine/time/Clock.h"
#include "engine/time/Promise.h"
#include "engine/web/Web.h"
#include "game/core/app/GameSettings.h"
#include "game/core/services/InternetChecker.h"
#include "game/startup/loading/QuitHelper.h"

REGISTER(PublishedContent);

namespace {

namespace fs = std::filesystem;

constexpr char kHeld[] = "published/held.json";
// How many starts in a row have begun with the held one and not come through.
constexpr char kStarts[] = "published/starts";
constexpr char kRefused[] = "published/refused";
constexpr int kMostStarts = 3;

constexpr float kPatienceSeconds = 5;
constexpr float kFileSeconds = 600;
constexpr int64_t kLongestList = 16 << 20;
constexpr size_t kRequestsAtOnce = 8;
// More than this waits for Wi-Fi.
constexpr int64_t kLargeBytes = 5 << 20;
// At a start the length must do for larger files: they were checked when they came.
constexpr int64_t kQuickBytes = 256 << 10;

enum class Check { Quick, Thorough };

// What a publication means for this program.
struct Plan {
  // Turns false when one of the program's files is neither the version that the publication
  // replaces nor the one that it brings.
  bool fits = true;
  // The program lacks some of it.
  bool changesAnything = false;
  // Changed files of which the publication's folder has no intact copy yet.
  std::vector<std::pair<std::string, Publication::File>> missing;
};

// The name comes from a digest of the whole list, so a changed list gets its own folder and the
// files of two publications don't mix.
std::string FolderOf(std::string_view text) {
  constexpr size_t kNameLength = 16;
  return Publication::kFolder + Publication::DigestOf(text).substr(0, kNameLength);
}

// It holds for a day: he may only have left the start screen three times.
std::string RefusalOf(const std::string& folder) {
  // The division gives whole days in UTC, so a refusal noted at 23:00 no longer matches an hour
  // later.
  constexpr int64_t kDay = 24 * 3600;
  return Concat(folder, " ", Clock::Utc().Unix() / kDay);
}

// Empty when there is no such file.
std::string DigestOfFile(const fs::path& place) {
  const std::optional<std::string> bytes = ReadWholeFile(place);
  return bytes ? Publication::DigestOf(*bytes) : "";
}

// Earlier roots win. An empty path means that none of them has the file.
fs::path OwnFile(const std::vector<fs::path>& roots, const std::string& name) {
  std::error_code ignored;
  const auto root = std::ranges::find_if(roots, [&](const fs::path& folder) { return exists(folder / name, ignored); });
  return root == roots.end() ? fs::path() : *root / name;
}

// For every thread.
Plan Compare(const Publication& publication, const std::vector<fs::path>& roots, const fs::path& folder, Check check) {
  Plan plan;
  for (const auto& [name, file] : publication.files) {
    // A file of 300 KiB is over the limit, so a quick check takes the program's own copy to be the
    // expected old one and looks only at the length of the published copy. One of 200 KiB is read
    // and digested in both places.
    const bool isQuick = check == Check::Quick && file.length > kQuickBytes;
    const std::string own = isQuick ? file.was : DigestOfFile(OwnFile(roots, name));
    // The program already has this version, so the file neither counts as a change nor has to be
    // fetched.
    if (own == file.now) continue;
    plan.fits &= own == file.was;
    plan.changesAnything = true;
    // For a missing file, file_size returns the largest unsigned value. The cast makes it -1,
    // which equals no length here, so the file counts as missing.
    std::error_code none;
    const bool isHere =
        isQuick ? int64_t(file_size(folder / name, none)) == file.length : DigestOfFile(folder / name) == file.now;
    if (!isHere) plan.missing.emplace_back(name, file);
  }
  return plan;
}

bool IsForThisProgram(const std::optional<Publication>& publication) {
  return publication && publication->program == Device::Current().appVersion;
}

void PutInFront(const std::string& folder) {
  ContentFiles::PutInFront(folder.empty() ? fs::path() : UserFiles::PathOf(folder));
  Assets::ReloadChanged();
}

// The files themselves stay in their folder, so if the same publication is fetched again, only
// missing or damaged ones have to come.
void DropHeld() {
  UserFiles::Delete(kHeld);
  UserFiles::Delete(kStarts);
}

void SweepAllBut(const std::string& folder) {
  for (const std::string& name : UserFiles::ListFolders(Publication::kFolder)) {
    if (Publication::kFolder + name != folder) UserFiles::Delete(Publication::kFolder + name);
  }
}

Promise<Plan> CompareLater(const Publication& publication, const std::string& folder) {
  const Promise<Plan> promise;
  const auto plan = std::make_shared<Plan>();
  // The task has its own copies of the publication and the paths and shares ownership of the plan,
  // so it doesn't depend on the caller still being there. The promise is resolved only after the
  // comparison has filled the plan.
  Workers::Run([=, roots = App::Current()->GetSetup().content,
                place = UserFiles::PathOf(folder)] { *plan = Compare(publication, roots, place, Check::Thorough); },
               [=] { promise.Resolve(*plan); });
  return promise;
}

Promise<bool> Store(const std::string& path, std::string bytes) {
  const Promise<bool> promise;
  UserFiles::WriteLater(path, std::move(bytes), [promise](bool written) { promise.Resolve(written); });
  return promise;
}

// Counts only what is still missing. With 8 MiB to fetch and no Wi-Fi the answer is yes; once 4
// MiB of it are on the disk, the rest may come over any connection, if there is room.
bool IsTooMuchForNow(const Plan& plan) {
  int64_t bytes = 0;
  for (const auto& [name, file] : plan.missing) bytes += file.length;
  return bytes > UserFiles::FreeSpace() ||
         (bytes > kLargeBytes && Device::Current().reachability != Reachability::Wifi);
}

Request Ask(const std::string& path, Web::Options options) {
  return Web::Get(GameSettings::Get().contentAddress + path, options);
}

}  // namespace

void PublishedContent::TakeHeld() {
  const std::optional<std::string> text = UserFiles::Read(kHeld);
  if (!text) return;
  const std::string folder = FolderOf(*text);
  const int starts = Json::Node(UserFiles::Read(kStarts).value_or("")).Int();
  // The count is 0, 1 and 2 at the first three starts, which write 1, 2 and 3. If none of them
  // reached NoteGoodStart, the fourth reads 3 and gives up.
  if (starts >= kMostStarts) {
    Log::Warning("The game has not started with what was published, and goes on without it.");
    // Without this note, Look would fetch the same publication again during this very start.
    UserFiles::Write(kRefused, RefusalOf(folder));
    return DropHeld();
  }
  const std::optional<Publication> publication = Publication::Read(*text);
  const Plan plan = IsForThisProgram(publication) ? Compare(*publication, App::Current()->GetSetup().content,
                                                            UserFiles::PathOf(folder), Check::Quick)
                                                  : Plan{.fits = false};
  // A newer program has it built in; and a damaged file is fetched again.
  if (!plan.fits || !plan.missing.empty()) return DropHeld();
  SweepAllBut(folder);
  if (!plan.changesAnything) return;
  // Counted before the files take effect, so that a start which crashes on them counts too.
  UserFiles::Write(kStarts, Concat(starts + 1));
  PutInFront(folder);
}

void PublishedContent::NoteGoodStart() {
  if (UserFiles::Exists(kStarts)) UserFiles::Delete(kStarts);
}

// Turns false when Look is done or the patience has run out, whichever comes first. Offline it is
// false from the beginning.
bool PublishedContent::IsAwaited() {
  return Instance && Instance->isLooking && Clock::SinceStart() < Instance->patienceEnds;
}

void PublishedContent::OnCreated() {
  Instance = this;
  isLooking = InternetChecker::IsConnectedtoInternet();
  patienceEnds = Clock::SinceStart() + kPatienceSeconds;
}

void PublishedContent::OnStart() {
  if (isLooking) Run(Look());
}

Routine PublishedContent::Look() {
  const Request question = Ask(Publication::kCurrent, {.timeout = kPatienceSeconds, .limit = kLongestList});
  co_await question;
  const std::string text = question.Text();
  // A list that is already held, or was refused today, needs no work.
  const bool isNew =
      question.Succeeded() && text != UserFiles::Read(kHeld) && RefusalOf(FolderOf(text)) != UserFiles::Read(kRefused);
  const std::optional<Publication> publication = isNew ? Publication::Read(text) : std::nullopt;
  if (IsForThisProgram(publication)) {
    Routine fetching = Fetch(text, *publication);
    co_await fetching;
  }
  isLooking = false;
}

Routine PublishedContent::Fetch(std::string text, Publication publication) {
  const std::string folder = FolderOf(text);
  const Promise<Plan> comparing = CompareLater(publication, folder);
  const std::optional<Plan> plan = co_await comparing;
  if (!plan || !plan->fits || IsTooMuchForNow(*plan)) co_return;

  // Files that the previous publication shares with the new one are copied from its folder instead
  // of being downloaded.
  const std::string held = FolderOf(UserFiles::Read(kHeld).value_or(""));
  // Twenty missing files go in groups of 8, 8 and 4. Each group is stored completely before the
  // next one is requested.
  for (size_t first = 0; first < plan->missing.size(); first += kRequestsAtOnce) {
    const auto group = std::span(plan->missing).subspan(first, std::min(kRequestsAtOnce, plan->missing.size() - first));
    std::vector<Request> requests;
    for (const auto& [name, file] : group) {
      const bool isHeld = DigestOfFile(UserFiles::PathOf(Concat(held, "/", name))) == file.now;
      // The empty request keeps the indices of requests and group in step. It doesn't succeed,
      // which leads to the held copy below.
      requests.push_back(isHeld ? Request() : Ask(Publication::kFolder + file.now, {.timeout = kFileSeconds}));
    }
    for (size_t i = 0; i < group.size(); ++i) {
      const auto& [name, file] = group[i];
      co_await requests[i];
      std::string bytes =
          requests[i].Succeeded() ? requests[i].Bytes() : UserFiles::Read(Concat(held, "/", name)).value_or("");
      // What has come stays for the next try.
      if (Publication::DigestOf(bytes) != file.now) co_return;
      const Promise<bool> storing = Store(Concat(folder, "/", name), std::move(bytes));
      if (co_await storing != true) co_return;
    }
  }
  // Must be read before the new list is stored, because afterwards the file exists in any case.
  const bool hadAny = UserFiles::Exists(kHeld);
  // TakeHeld goes by this file alone, so it may be written only after the last published file.
  const Promise<bool> storing = Store(kHeld, text);
  if (co_await storing != true) co_return;
  // The count belonged to the previous publication; the new one starts from zero.
  UserFiles::Delete(kStarts);
  // A restart is also needed when the new publication changes nothing but an older one was held,
  // since the older files may be in use.
  if (!IsAwaited() || !(plan->changesAnything || hadAny)) co_return;

  // Whoever waits for this object must not go on before the restart has ended it.
  patienceEnds = std::numeric_limits<double>::infinity();
  Workers::Answer([folder = plan->changesAnything ? folder : ""] {
    PutInFront(folder);
    QuitHelper::RestartGame("PublishedContent");
  });
  // Never ends, so Look doesn't clear isLooking and IsAwaited stays true until the restart.
  co_await While([] { return true; });
}
