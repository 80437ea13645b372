#include "tools/host/Callers.h"

#include <algorithm>

#include "engine/cloud/SignedToken.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"
#include "tools/host/PlayerOwners.h"

namespace {

void AddTextsIn(const FieldValue& value, std::vector<std::string>& texts) {
  if (value.GetKind() == FieldValue::Kind::Text) texts.push_back(value.Text());
  for (const FieldValue& item : value.Items()) AddTextsIn(item, texts);
  for (const auto& [name, member] : value.Members()) AddTextsIn(member, texts);
}

}  // namespace

void Callers::RefusePrivate(const std::string& place) {
  if (AccountKeeper::IsPrivate(place)) throw Refusal{403, "That is the server's own."};
}

Caller Callers::Identify(DocumentStore& store, const Job& job) {
  if (job.claims.IsNull()) return {};
  if (!AccountKeeper::IsCurrent(store, copies, job.claims)) throw Refusal{401, "The token has been withdrawn."};
  Caller caller{.player = Crypto::FromBase64(job.request.player).value_or(""), .device = job.device};
  for (const Json::Node& mark : job.claims["marks"]) caller.marks.insert(mark.Text());
  return caller;
}

Caller Callers::IdentifyDevice(DocumentStore& store, const Job& job) {
  if (job.device.empty()) throw Refusal{401, "Only a device with a pass may ask that."};
  return Identify(store, job);
}

std::string Callers::ProvenPlayer(DocumentStore& store, const Caller& caller) {
  return !caller.player.empty() && Owns(store, caller.player, caller) ? caller.player : "";
}

bool Callers::IsNamed(const Document& owner, const Caller& caller) const {
  return IsNamed(owner.GetFields(), caller, Names::Any);
}

// Returns whether any, or all, of the accounts and devices that `owner` names belong to the caller. A device chooses
// its own name, which may be that of somebody else's account. So a device's name counts only in the field for the
// device.
bool Callers::IsNamed(const Fields& owner, const Caller& caller, Names how) const {
  std::vector<bool> areHis;
  for (const auto& [field, value] : owner) {
    std::vector<std::string> texts;
    AddTextsIn(value, texts);
    for (const std::string& text : texts) {
      const std::string mark = SignedToken::MarkOf(text);
      areHis.push_back((mark == caller.device) == (field == options.deviceField) && caller.marks.contains(mark));
    }
  }
  return how == Names::Any ? std::ranges::count(areHis, true) > 0 : std::ranges::count(areHis, false) == 0;
}

bool Callers::Owns(DocumentStore& store, const std::string& player, const Caller& caller) {
  if (options.owners.empty()) return caller.marks.contains(SignedToken::MarkOf(player));
  const std::string path = Concat(options.owners, "/", player);
  if (player.find('/') != std::string::npos || !IsDocumentPath(path) ||
      Json::Parse(Json::Node(path).ToText()).IsNull()) {
    return false;
  }
  return copies.Holds(store, path, [&](const Document& owner) { return IsNamed(owner, caller); });
}

void Callers::CheckCommit(DocumentStore& store, DocumentCommit& commit, const Caller& caller) const {
  for (const auto& [path, version] : commit.expected) RefusePrivate(path);
  // A commit may change the owners of at most two players. A game changes only those of its own players, and each of
  // these documents has to be read here.
  constexpr ptrdiff_t kMaxOwners = 2;
  const auto isOwner = [&](const DocumentWrite& write) {
    return Document{.path = write.path}.Collection() == options.owners;
  };
  if (std::ranges::count_if(commit.writes, isOwner) > kMaxOwners)
    throw Refusal{403, "Only your own accounts and device can be entered as owners."};
  for (DocumentWrite& write : commit.writes) {
    RefusePrivate(write.path);
    if (!isOwner(write)) continue;
    // Empties the document instead of deleting it. Otherwise somebody else could take the player's free id, and with it
    // the cloud save and the chats.
    if (write.kind == WriteKind::Delete) write = {WriteKind::Set, write.path};
    // Nobody may enter another person's account here. That person's game would find its account in this document, and
    // then save to this player.
    if (!IsNamed(write.fields, caller, Names::All))
      throw Refusal{403, "Only your own accounts and device can be entered as owners."};
    // Read the document from the database, and not from `copies`. An account that was removed from the document a
    // moment ago must not be able to add itself again.
    const DocumentList entry = store.Read(DocumentSelection::Of(write.path), std::nullopt);
    if (entry.documents.empty()) continue;
    if (!IsNamed(entry.documents.front(), caller)) throw Refusal{403, "That player is not yours."};
    if (HasOtherPlayer(store, write, entry.documents.front())) throw Refusal{403, "That account has another player."};
    PlayerOwners::NoteFirst(store, entry.documents.front(), options.deviceField);
    // The checks above are true for this version of the document only. So the commit must expect this version, whatever
    // version the game has read.
    const int64_t version = entry.documents.front().version;
    if (commit.expected.try_emplace(write.path, version).first->second != version)
      throw Refusal{409, "A document has changed since it was read."};
  }
}

// Returns true if the write adds an account that belongs to another player already. Otherwise that account's next
// device would load whichever of the two players is found first.
bool Callers::HasOtherPlayer(DocumentStore& store, const DocumentWrite& write, const Document& entry) const {
  constexpr size_t kMaxNew = 5;
  size_t looks = 0;
  for (const auto& [field, value] : write.fields) {
    if (field == options.deviceField || value.GetKind() == FieldValue::Kind::Remove) continue;
    std::vector<std::string> accounts;
    AddTextsIn(value, accounts);
    for (const std::string& account : accounts) {
      if (entry[field].Contains(account) || entry[field] == account) continue;
      if (++looks > kMaxNew) return true;
      if (!store.Read({options.owners, "", {{field, Is::Contains, account}}}, std::nullopt).documents.empty())
        return true;
    }
  }
  return false;
}

void Callers::CheckEntry(DocumentStore& store, const NewPlayer& player, const Caller& caller) {
  constexpr size_t kMaxAccounts = 3;
  size_t accounts = 0;
  for (const auto& [field, value] : player.owner) accounts += value.Items().size();
  // Limit the number of accounts, because each one has to be looked up in the database.
  if (accounts > kMaxAccounts) throw Refusal{403, "A new player has one account of each kind at most."};
  if (!IsNamed(player.owner, caller, Names::All) || (!player.leaves.empty() && !Owns(store, player.leaves, caller)))
    throw Refusal{403, "Only your own accounts and device can be entered as owners."};
  if (player.leaves.empty()) return;
  for (const Document& left :
       store.Read(DocumentSelection::Of(Concat(options.owners, "/", player.leaves)), std::nullopt))
    PlayerOwners::NoteFirst(store, left, options.deviceField);
}
