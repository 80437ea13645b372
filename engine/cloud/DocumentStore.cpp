/*
 * Carries out reads, commits, news, deeds, registrations and seeds on top of the few row
 * operations of a derived class. A read is limited by the rules, loaded, filtered by Pick and then
 * adapted to the player by AsSeenBy. Document writes end up in Change, which locks rows and calls
 * back; Apply then tests each commit against the locked rows and collects what to store. Merge,
 * Perform and RegisterPlayer read without a lock. They rely on expected versions instead: a commit
 * whose versions are out of date gives nullopt, and Perform and RegisterPlayer then start over
 * from fresh reads.
 */
#include "engine/cloud/DocumentStore.h"

#include <algorithm>
#include <charconv>

#include "engine/cloud/AllowedQuery.h"
#include "engine/cloud/FieldChanges.h"
#include "engine/cloud/FieldJson.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"

namespace {

constexpr size_t kLargestDocument = 1 << 20;
constexpr int kDeepestValue = 32;
// The size of a receipt in the database with its index, in bytes. Receipts count as stored data: otherwise a client
// could fill the disk by using a new sender's name for each commit.
constexpr size_t kReceiptSize = 300;
// How many documents WriteEach writes in one transaction. A database has only a limited number of locks.
constexpr size_t kWritesAtOnce = 500;

// The fields as a whole have depth 0 and the value of a field has depth 1. From depth 32 on,
// anything but a text is refused, which also bounds the recursion.
bool HoldsOnlyPlainValues(const FieldValue& value, int depth = 0) {
  const auto isPlain = [depth](const FieldValue& inner) { return HoldsOnlyPlainValues(inner, depth + 1); };
  if (value.GetKind() == FieldValue::Kind::Text) return value.Text().find('\0') == std::string::npos;
  return depth < kDeepestValue && std::ranges::all_of(value.Items(), isPlain) &&
         std::ranges::all_of(value.Members(), [&](const auto& m) { return IsFieldName(m.first) && isPlain(m.second); });
}

// Whether the fields can be stored. `text` has them as JSON, which cannot be parsed if a text is not valid UTF-8.
bool IsSound(const FieldValue& fields, std::string_view text) {
  return HoldsOnlyPlainValues(fields) && Json::Parse(text).IsObject();
}

// Returns the document's fields as JSON, or "" if the document is deleted. nullopt if they are too large or cannot be
// stored. Only the changed fields are checked.
std::optional<std::string> TextToStore(const Document& before, const Document& after) {
  if (!after.IsFound()) return "";
  std::string text = FieldJson::Write(after.content).ToText();
  // The limit applies to the whole document, even if only a small field has changed.
  if (text.size() > kLargestDocument) return {};
  if (!before.IsFound()) return IsSound(after.content, text) ? std::optional(std::move(text)) : std::nullopt;
  // Values that were stored earlier and stay the same are not checked again, so they cannot block
  // a change to another field.
  Fields written;
  ForEachChange(before.GetFields(), after.GetFields(),
                [&](const std::string& name, const FieldValue*, const FieldValue* value) {
                  if (value) written[name] = *value;
                });
  return IsSound(written, FieldJson::Write(written).ToText()) ? std::optional(std::move(text)) : std::nullopt;
}

// Returns by how many bytes the fields grow. Only looks at those that differ.
size_t GrowthOf(const Fields& before, const Fields& after) {
  Fields gone;
  Fields written;
  ForEachChange(before, after, [&](const std::string& name, const FieldValue* old, const FieldValue* value) {
    if (old) gone[name] = *old;
    if (value) written[name] = *value;
  });
  const auto sizeOf = [](const Fields& fields) { return FieldJson::Write(fields).ToText().size(); };
  const size_t size = sizeOf(written);
  // The result cannot wrap around below zero. If the differing fields take 50 bytes before and 80
  // after, it is 30. If they take 80 before and 50 after, it is 50 - 50 = 0.
  return size - std::min(size, sizeOf(gone));
}

// Replaces marks for a time in the past by Unix times. If `now` is 1000, {"t":{$ago:60}} becomes
// {"t":940}. This has to happen before parsing, because a mark is not valid JSON.
std::string WithUnixTimes(std::string_view text, DateTime now) {
  constexpr std::string_view kMark = "{$ago:";
  std::string dated;
  for (size_t at = text.find(kMark); at != text.npos; at = text.find(kMark)) {
    int64_t seconds = 0;
    // Without a number, `end` stays right behind the mark's colon. So `length` covers at least the
    // mark's beginning, and each round of the loop moves forward.
    const char* const end = std::from_chars(text.data() + at + kMark.size(), text.data() + text.size(), seconds).ptr;
    const size_t length = end - text.data();
    const bool isMark = text.substr(length).starts_with('}');
    // If no brace closes the mark, its text is copied unchanged and the search goes on behind it.
    dated += text.substr(0, isMark ? at : length);
    if (isMark) dated += std::to_string(now.Unix() - seconds);
    text.remove_prefix(length + isMark);
  }
  return dated.append(text);
}

}  // namespace

std::vector<DocumentWrite> ReadSeed(std::string_view text, std::string_view origin, DateTime now,
                                    std::string& problem) {
  const Json::Node seed = Json::Parse(WithUnixTimes(text, now), origin);
  problem = Json::Error();
  std::vector<DocumentWrite> writes;
  for (const Json::Node& entry : seed) {
    if (IsDocumentPath(entry.Key()) && entry.IsObject()) {
      // A bad entry does not stop the others: they are still returned, together with the first
      // problem.
      writes.push_back({WriteKind::Set, entry.Key(), FieldJson::Read(entry, now).Members()});
    } else if (problem.empty()) {
      problem = Concat(origin, ":", entry.Line(), ": ", entry.Key(), ": expected a document's path with its fields");
    }
  }
  return writes;
}

Document DocumentStore::Find(const std::string& path) {
  std::vector<Document> rows = Rows(DocumentSelection::Of(path));
  // A missing document still has its path, so callers can go on to create it or to expect its
  // version.
  return rows.empty() ? Document{.path = path} : std::move(rows.front());
}

bool DocumentStore::Merge(const Document& found, Fields fields) {
  // Without a user in the commit, Apply does not ask whether a player may write this. The result
  // is also false if the commit is refused, for example because the document would become too
  // large.
  return Commit({.writes = {{WriteKind::Merge, found.path, std::move(fields)}},
                 .expected = {{found.path, found.version}}}) == CloudResult::Done;
}

// Whether the player may read the document that the selection names by its id. Queries are checked by
// DocumentRules::LimitQuery.
bool DocumentStore::MayRead(const DocumentUser& user, const DocumentSelection& selection,
                            const std::vector<Document>& found) {
  if (!user || selection.id.empty() || !rules.GuardsReading(selection.collection)) return true;
  // For a missing document, the rules judge an empty one with the same path. So a player can be
  // refused there too.
  return rules.AllowRead(*user, found.empty() ? Document{.path = selection.Place()} : found.front());
}

DocumentList DocumentStore::Read(const DocumentSelection& selection, const DocumentUser& user) {
  if (!std::ranges::all_of(selection.filters, IsFieldName, &DocumentSelection::Filter::field) ||
      !std::ranges::all_of(selection.order, IsFieldName, &DocumentSelection::Key::field)) {
    return {CloudResult::Failed};
  }
  // Without a user, the selection is answered as it stands.
  const std::optional<DocumentSelection> answered = user ? rules.LimitQuery(selection, *user) : selection;
  if (!answered) return {CloudResult::Refused};
  const std::optional<std::vector<std::string>> places = PathsOfIdQuery(selection);
  std::vector<Document> rows = places ? RowsAt(*places) : Rows(*answered);
  // Judges the rows before Pick, which could drop the document through a filter. It would then be
  // judged as if it were missing.
  if (!MayRead(user, selection, rows)) return {CloudResult::Refused};
  // Pick is needed even for rows that were loaded by path: RowsAt may return placeholders for
  // missing documents, and Rows may return more than was asked for.
  return {.documents = AsSeenBy(selection, user, answered->Pick(std::move(rows)))};
}

std::vector<Document> DocumentStore::AsSeenBy(const DocumentSelection& selection, const DocumentUser& user,
                                              std::vector<Document> documents) const {
  if (!user || !rules.HasLongFields(selection.collection)) return documents;
  const bool isAlone = !selection.id.empty();
  for (Document& document : documents) document = rules.AsSeenBy(*user, std::move(document), isAlone);
  return documents;
}

DocumentNews DocumentStore::ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                                     const std::string& cursor) {
  if (user && !rules.LimitQuery(selection, *user)) return {CloudResult::Refused};
  DocumentNews news = RowsSince(selection, cursor);
  if (news.isWhole) {
    // The new cursor was taken before this read. A change between the two is therefore reported
    // again next time instead of getting lost.
    DocumentList all = Read(selection, user);
    return {all.result, true, std::move(all.documents), {}, news.cursor};
  }
  if (!MayRead(user, selection, news.fitting)) return {CloudResult::Refused};
  for (const Document& document : news.fitting) {
    // Covers deleted documents and those that no longer fit. A document that has never fitted also
    // lands here when it changes, so readers must expect paths they do not know. Has to run before
    // the documents are erased below.
    if (!selection.Fits(document)) news.gone.push_back(document.path);
  }
  std::erase_if(news.fitting, [&](const Document& document) { return !selection.Fits(document); });
  news.fitting = AsSeenBy(selection, user, std::move(news.fitting));
  return news;
}

std::vector<std::string> DocumentStore::TakeChanged(const std::vector<std::string>& places) {
  // There is one cursor for the whole store, and each call moves it on. Callers should therefore
  // pass all places they care about every time, as a change at a place left out may not be told
  // later.
  ChangedPlaces changed = ChangedSince(toldCursor, &places);
  toldCursor = changed.cursor;
  return changed.isAll ? places : changed.places;
}

Deed::Outcome DocumentStore::Prepare(const DeedCall& call) {
  // Reads without locks and without asking the rules what the player may see. The documents may
  // change before the commit, which is why the result has to go through the version check in
  // Apply.
  return Deed::Do(call, {.at = [this](const auto& paths) { return RowsAt(paths); },
                         .in = [this](const auto& selection) { return selection.Pick(Rows(selection)); }});
}

// First checks the write against an empty document. The stored one is only read if that fails: its fields may already
// be too large, and may then become smaller.
bool DocumentStore::MightHold(const DocumentWrite& write, DateTime now) {
  return rules.MightHold({.path = write.path}, write.fields, now) ||
         rules.MightHold(Find(write.path), write.fields, now);
}

DeedAnswer DocumentStore::Perform(const DeedCall& call) {
  constexpr int kMaxConflicts = 25;
  if (call.player.empty()) return {CloudResult::Refused};
  for (int conflicts = 0; conflicts < kMaxConflicts; ++conflicts) {
    Deed::Outcome outcome = Prepare(call);
    // Any result ends the loop, even a refusal. Only nullopt, an outdated version, leads to
    // another round, in which the deed is worked out again from fresh documents. So the answer
    // belongs to the very attempt that was committed.
    if (const std::optional<CloudResult> result = Commit(outcome.commit)) return {*result, std::move(outcome.answer)};
  }
  return {};
}

int64_t DocumentStore::LockedRows::VersionOf(const std::string& path) const {
  if (const auto document = documents.find(path); document != documents.end()) return document->second.version;
  const auto known = versions.find(path);
  // Version 0 stands for a missing document; Apply gives the same to a deleted one. So a commit
  // that expects 0 demands that the document does not exist.
  return known == versions.end() ? 0 : known->second;
}

std::vector<DocumentStore::Outcome> DocumentStore::CommitAll(std::span<const DocumentCommit> commits) {
  Wanted wanted;
  for (const DocumentCommit& commit : commits) {
    for (const DocumentWrite& write : commit.writes) wanted.documents.insert(write.path);
    for (const auto& [path, version] : commit.expected) wanted.versions.insert(path);
    if (!commit.sender.empty()) wanted.senders.insert(commit.sender);
  }
  // These documents are loaded in full anyway, and VersionOf looks there first.
  std::erase_if(wanted.versions, [&](const std::string& path) { return wanted.documents.contains(path); });
  std::vector<Outcome> outcomes;
  // Change must call this function exactly once: each call appends outcomes, and callers match
  // them to their commits by index.
  Change(wanted, [&](LockedRows held) {
    RowsToStore toStore{.version = held.version};
    // Each commit sees what the earlier ones have done to `held`. If two commits expect version 7
    // of a document and the new version is 12, the first gets Done, and the second finds 12 and
    // gets nullopt.
    for (const DocumentCommit& commit : commits) outcomes.push_back(ApplyAndWeigh(commit, held, toStore));
    return toStore;
  });
  return outcomes;
}

std::vector<DocumentStore::Done> DocumentStore::DoAll(std::span<const DeedCall* const> calls,
                                                      const std::set<std::string>& documents) {
  constexpr std::chrono::milliseconds kLongest{20};
  Wanted wanted{.documents = documents};
  for (const DeedCall* const call : calls) {
    if (!call->sender.empty()) wanted.senders.insert(call->sender);
  }
  std::vector<Done> done;
  Change(wanted, [&](LockedRows held) {
    RowsToStore toStore{.version = held.version};
    // Earlier deeds of this call may have changed the locked documents, and these changes are not
    // stored yet. So locked documents come from `held`, and only the others from the database.
    const auto at = [&](const std::vector<std::string>& paths) {
      std::vector<std::string> others;
      std::ranges::copy_if(paths, std::back_inserter(others),
                           [&](const std::string& path) { return !held.documents.contains(path); });
      std::vector<Document> found = others.empty() ? std::vector<Document>() : RowsAt(others);
      for (const std::string& path : paths) {
        if (const auto known = held.documents.find(path); known != held.documents.end()) found.push_back(known->second);
      }
      return found;
    };
    const auto in = [&](const DocumentSelection& selection) {
      std::vector<Document> rows = Rows(selection);
      // Replaces the database's rows by the locked ones for the same reason. An earlier deed may
      // have created, changed or deleted a document of this collection. Pick then applies the
      // filters to the current state.
      std::erase_if(rows, [&](const Document& row) { return held.documents.contains(row.path); });
      for (const auto& [path, document] : held.documents) {
        if (document.IsFound() && document.Collection() == selection.collection) rows.push_back(document);
      }
      return selection.Pick(std::move(rows));
    };
    const auto end = std::chrono::steady_clock::now() + kLongest;
    for (const DeedCall* const call : calls) {
      // The time is not checked before the first deed. So each call with deeds gets at least one
      // result, however long the deed takes.
      if (!done.empty() && std::chrono::steady_clock::now() > end) break;
      Done& one = done.emplace_back(Deed::Do(*call, {.at = at, .in = in}));
      const DocumentCommit& commit = one.deed.commit;
      const auto isHeld = [&](const auto& expected) { return held.documents.contains(expected.first); };
      // `held` has no versions for documents outside of the lock, so VersionOf would take them for
      // missing. Leaving here keeps the outcome's result at nullopt, and the caller can try again
      // with more documents.
      if (!std::ranges::all_of(commit.expected, isHeld)) break;
      one.outcome = ApplyAndWeigh(commit, held, toStore);
    }
    return toStore;
  });
  return done;
}

DocumentStore::Outcome DocumentStore::ApplyAndWeigh(const DocumentCommit& commit, LockedRows& held,
                                                    RowsToStore& toStore) {
  const size_t before = held.growth;
  const std::optional<CloudResult> result = Apply(commit, held, toStore);
  // held.growth is a total for the whole group, so the difference is this commit's share. It is 0
  // for a refused commit.
  return {result, held.growth - before};
}

// Changes `held` only after all writes have passed. So the rules compare each document with its state before the
// commit.
std::optional<CloudResult> DocumentStore::Apply(const DocumentCommit& commit, LockedRows& held, RowsToStore& toStore) {
  const auto receipt = held.receipts.find(commit.sender);
  // A repeated commit gets Done and writes nothing: after number 7, both 7 and 5 end here, while 8
  // goes on. This must come before the version check, because the first run has changed the
  // versions and the repeat would look like a conflict.
  if (receipt != held.receipts.end() && commit.number <= receipt->second) return CloudResult::Done;
  // Must come before the comparison: nullopt would already tell the player that a version is
  // different.
  if (commit.user && !MayExpect(*commit.user, commit.expected, held)) return CloudResult::Refused;
  for (const auto& [path, version] : commit.expected) {
    if (held.VersionOf(path) != version) return std::nullopt;
  }

  // If the commit went through before it was given up, its receipt has led to Done above. Here
  // nothing is written, and no receipt is left.
  if (commit.isGivenUp) return CloudResult::Cancelled;

  std::map<std::string, Document> results;
  for (const DocumentWrite& write : commit.writes) {
    // Copies the document at the first write to its path. Later writes of the same commit build on
    // that copy, so several writes to one path give one result.
    Document& document = results.try_emplace(write.path, held.documents.at(write.path)).first->second;
    std::optional<Document> written = write.ApplyTo(document, commit.serverTime);
    // Exists and Missing reveal whether the document is there. Players who may not know that get
    // the same answer as for a forbidden write.
    if (!written && commit.user && !MayKnow(*commit.user, document)) return CloudResult::Refused;
    if (!written) return document.IsFound() ? CloudResult::Exists : CloudResult::Missing;
    document = commit.user ? rules.WithoutFutureStamps(std::move(*written), commit.serverTime) : std::move(*written);
  }

  const auto isAllowed = [&](const auto& result) {
    const Document& before = held.documents.at(result.first);
    // Commits of players and deeds must keep to what a document can hold, but only players need
    // permission to write. Commits with neither mark, such as those of WriteEach, skip both
    // checks.
    if ((commit.user || commit.isDeed) && !rules.CanHold(before, result.second, commit.serverTime)) return false;
    return !commit.user || rules.AllowWrite(*commit.user, before, result.second);
  };
  if (!std::ranges::all_of(results, isAllowed)) return CloudResult::Refused;

  std::map<std::string, std::string> texts;
  for (const auto& [path, after] : results) {
    const Document& before = held.documents.at(path);
    // An unchanged document keeps its version, so the commit does not make other expected versions
    // outdated. Comparing `result` too tells a document without fields from a missing one.
    if (before.result == after.result && before.content == after.content) continue;
    const std::optional<std::string> text = TextToStore(before, after);
    if (!text || (commit.user && !rules.HasRoom(before, after, text->size()))) return CloudResult::Refused;
    texts[path] = *text;
  }

  // From here on nothing is refused any more. A refusal above leaves `held` and `toStore` as they
  // were, which the next commits of the group depend on.
  for (auto& [path, text] : texts) {
    // Has to come first, as the next line overwrites the old fields and moves the new ones away.
    held.growth += GrowthOf(held.documents.at(path).GetFields(), results.at(path).GetFields());
    Document& after = held.documents.at(path) = std::move(results.at(path));
    after.version = after.IsFound() ? held.version : 0;
    // If a later commit of the group changes the same document, it replaces this entry. Only the
    // last state is stored.
    toStore.documents[path] = {after, std::move(text)};
  }
  // A commit without writes can be repeated, so it needs no receipt.
  if (!commit.sender.empty() && !commit.writes.empty()) {
    // A known sender's receipt is merely updated and takes no more space.
    if (receipt == held.receipts.end()) held.growth += kReceiptSize;
    toStore.receipts[commit.sender] = held.receipts[commit.sender] = commit.number;
  }
  return CloudResult::Done;
}

// Whether the player may make a commit depend on these versions. For a hidden document, the result would tell whether
// it exists and when it changes.
bool DocumentStore::MayExpect(const std::string& user, const std::map<std::string, int64_t>& expected,
                              const LockedRows& held) const {
  return std::ranges::all_of(expected, [&](const auto& one) {
    const auto document = held.documents.find(one.first);
    // If only the version was loaded, there are no fields to judge, so the rules decide by the
    // path.
    return document == held.documents.end() ? rules.AllowVersion(user, one.first)
                                            : rules.AllowRead(user, document->second);
  });
}

// Whether the player may learn if the document exists. That is so for players who may read it, and could create it.
bool DocumentStore::MayKnow(const std::string& user, const Document& document) const {
  // Stands for the simplest document the player could create at this path.
  const Document empty{CloudResult::Found, document.path, Fields()};
  return rules.AllowRead(user, document) && rules.AllowWrite(user, {.path = document.path}, empty);
}

std::vector<Document> DocumentStore::RowsAt(const std::vector<std::string>& paths) {
  std::vector<Document> found;
  for (const std::string& path : paths) found.push_back(Find(path));
  return found;
}

bool DocumentStore::CanRegister(const NewPlayer& player) const {
  if (!rules.GetPlayers()) return false;
  // The real id is not known yet, so the check uses 1 as a sample.
  const Document any{CloudResult::Found, rules.GetPlayers()->collection + "/1", player.owner};
  return rules.CanHold({.path = any.path}, any, DateTime());
}

std::string DocumentStore::PlayerOf(const NewPlayer& player) {
  if (!CanRegister(player)) return {};
  for (const auto& [field, accounts] : player.owner) {
    for (const FieldValue& account : accounts.Items()) {
      DocumentSelection having{.collection = rules.GetPlayers()->collection};
      having.filters = {{field, Is::Contains, account}};
      for (const Document& known : Read(having, std::nullopt)) {
        // Skips the player whom the accounts are about to leave. Otherwise that player would be
        // found each time, and nobody could be registered.
        if (known.Id() != player.leaves) return known.Id();
      }
    }
  }
  return {};
}

// Expects the counter's version, so that two devices cannot register the same account at the same time.
std::string DocumentStore::RegisterPlayer(const NewPlayer& player) {
  constexpr int kMaxTries = 100;
  if (!CanRegister(player)) return {};
  const std::optional<DocumentRules::Players>& players = rules.GetPlayers();
  for (int i = 0; i < kMaxTries; ++i) {
    // The counter must be read before PlayerOf searches. If another device registers the account
    // after the search, the counter's version has changed, the commit gives nullopt, and the next
    // round finds the player.
    const Document counter = Find(players->counter);
    if (std::string known = PlayerOf(player); !known.empty()) return known;
    // If the counter is broken, registers nobody. Starting again at 1 would give new players the ids of others.
    const int64_t next = counter.IsFound() ? counter[players->field].AsInteger().value_or(0) : 1;
    if (next < 1 || next == INT64_MAX) return {};
    // The mark as a deed makes Apply check what the documents can hold, although the commit has no
    // user.
    DocumentCommit commit{.writes = {{WriteKind::Merge, players->counter, {{players->field, next + 1}}}},
                          .expected = {{players->counter, counter.version}},
                          .isDeed = true};
    const Document entry = Find(Concat(players->collection, "/", next));
    // If the id is taken, the commit only moves the counter on. With the counter at 12 and player
    // 12 present, it becomes 13, and the next round tries 13.
    if (!entry.IsFound()) {
      commit.writes.push_back({WriteKind::Create, entry.path, player.owner});
      AddLeaving(player, commit);
    }
    const std::optional<CloudResult> result = Commit(commit);
    if (result && result != CloudResult::Done) return {};
    if (result && !entry.IsFound()) return entry.Id();
  }
  return {};
}

// The new player's accounts have belonged to another player until now (`player.leaves`). Removes them from that player.
// Otherwise they would lead to both players.
// If accounts of other people stay with the old player, also removes this device from the old player. Otherwise the
// device would still open their game. If no account stays, the device stays too, as for any player without an account.
void DocumentStore::AddLeaving(const NewPlayer& player, DocumentCommit& commit) {
  const Document left =
      player.leaves.empty() ? Document() : Find(Concat(rules.GetPlayers()->collection, "/", player.leaves));
  const FieldValue leaving = player.owner;
  // True if the old player has an account that is not among the leaving ones. With "a" and "b"
  // there and only "a" leaving, "b" stays.
  const bool someStay = std::ranges::any_of(left.GetFields(), [&](const auto& field) {
    return std::ranges::any_of(field.second.Items(),
                               [&](const auto& one) { return !leaving[field.first].Contains(one); });
  });
  Fields gone;
  for (const auto& [field, accounts] : player.owner) {
    if (accounts.IsList()) gone[field] = FieldValue::Remove(accounts);
    if (!accounts.IsList() && someStay && left[field] == accounts) gone[field] = FieldValue::DeleteField();
  }
  // Belongs to the same commit as the new player, so the accounts change hands in one step or not
  // at all.
  if (left.IsFound()) commit.writes.push_back({WriteKind::Update, left.path, std::move(gone)});
}

std::vector<std::string> DocumentStore::WriteEach(std::span<const DocumentWrite> writes, DateTime now) {
  std::vector<std::string> left;
  while (!writes.empty()) {
    // For example, 1,200 writes take three transactions, with 500, 500 and 200 writes.
    const std::span<const DocumentWrite> some = writes.first(std::min(kWritesAtOnce, writes.size()));
    writes = writes.subspan(some.size());
    std::vector<DocumentCommit> commits;
    for (const DocumentWrite& write : some) commits.push_back({.writes = {write}, .serverTime = now});
    const std::vector<Outcome> outcomes = CommitAll(commits);
    for (size_t i = 0; i < some.size(); ++i) {
      if (outcomes[i].result != CloudResult::Done) left.push_back(some[i].path);
    }
  }
  return left;
}

std::string DocumentStore::AddSeed(std::string_view text, std::string_view origin, DateTime now, Notices known) {
  // Uses the text before its marks become times. Otherwise the digest would change with the clock,
  // and the seed would be added again each time.
  const std::string digest = Crypto::Hex(Crypto::Sha256(text));
  if (HasSeed(digest)) return {};
  std::string problem;
  std::vector<DocumentWrite> writes = ReadSeed(text, origin, now, problem);
  for (DocumentWrite& write : writes) {
    const bool isNotice = rules.IsPublic(write.path.substr(0, write.path.rfind('/')));
    // Create leaves documents alone that exist already. Failed writes are therefore normal here,
    // and the paths that WriteEach returns are ignored.
    write.kind = isNotice && known == Notices::Overwrite ? WriteKind::Set : WriteKind::Create;
  }
  WriteEach(writes, now);
  // Noted last and only without a problem, so a faulty or interrupted seed is tried again next
  // time.
  if (problem.empty()) NoteSeed(digest);
  return problem;
}
