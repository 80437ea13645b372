#include "engine/cloud/DocumentWire.h"

#include <algorithm>
#include <set>

#include "engine/cloud/FieldJson.h"
#include "engine/cloud/FieldSchema.h"
#include "engine/objects/Strings.h"

namespace DocumentWire {
namespace {

constexpr size_t kMaxWrites = 500;
// The maximum number of writes to one document in a commit. Each write copies the document while other commits wait.
constexpr size_t kMaxWritesToOne = 20;
constexpr size_t kMaxConditions = 16;
constexpr size_t kMaxPlaces = 1000;
// The maximum number of items in a filter, and in all unions and removals of a commit together. Each is compared with
// each item of a stored list.
constexpr size_t kMaxItemsAtOnce = 100;
constexpr size_t kLongestSender = 64;
// The maximum number of fields in a commit. Each is checked while other commits wait.
constexpr size_t kMaxFields = 20'000;

void Require(bool holds, const char* sentence) {
  if (!holds) throw Malformed(sentence);
}

template <class E>
E ReadEnum(const Json::Node& node) {
  const std::optional<E> value = ParseEnum<E>(node.Text());
  Require(value.has_value(), "A kind of write, test or direction is unknown.");
  return *value;
}

std::string ReadPath(std::string path) {
  Require(IsDocumentPath(path), "That is not the path of a document.");
  return path;
}

const std::string& ReadFieldName(const Json::Node& node) {
  Require(node.IsText() && IsFieldName(node.Text()), "That is not the name of a field.");
  return node.Text();
}

size_t CountFields(const FieldValue& value) {
  size_t count = value.Members().size();
  for (const FieldValue& item : value.Items()) count += CountFields(item);
  for (const auto& [name, member] : value.Members()) count += CountFields(member);
  return count;
}

size_t CountOperands(const FieldValue& value) {
  const bool compares = value.GetKind() == FieldValue::Kind::Union || value.GetKind() == FieldValue::Kind::Remove;
  size_t count = compares ? value.Items().size() : 0;
  for (const FieldValue& item : value.Items()) count += CountOperands(item);
  for (const auto& [name, member] : value.Members()) count += CountOperands(member);
  return count;
}

Json::Node TextList(const std::vector<std::string>& texts) { return Json::Node::List({texts.begin(), texts.end()}); }

}  // namespace

Json::Node Write(const DocumentSelection& selection) {
  Json::Node node;
  node.Set("place", selection.Place());
  Json::Node filters = Json::Node::List();
  for (const auto& [field, test, value] : selection.filters) {
    filters.Add(Json::Node::List({field, EnumName(test), FieldJson::Write(value)}));
  }
  Json::Node order = Json::Node::List();
  for (const auto& [field, direction] : selection.order) order.Add(Json::Node::List({field, EnumName(direction)}));
  if (filters.Size() > 0) node.Set("where", std::move(filters));
  if (order.Size() > 0) node.Set("order", std::move(order));
  if (selection.limit) node.Set("limit", *selection.limit);
  return node;
}

DocumentSelection ReadSelection(const Json::Node& node) {
  const std::string& place = node["place"].Text();
  if (IsDocumentPath(place)) return DocumentSelection::Of(place);
  Require(IsCollectionPath(place), "That is not the path of a document or a collection.");
  Require(node["where"].Size() + node["order"].Size() <= kMaxConditions, "The query has too many conditions.");
  DocumentSelection selection{.collection = place};
  for (const Json::Node& filter : node["where"]) {
    selection.filters.push_back({ReadFieldName(filter[0]), ReadEnum<Is>(filter[1]), FieldJson::Read(filter[2])});
    Require(selection.filters.back().value.Items().size() <= kMaxItemsAtOnce, "A condition has too many values.");
  }
  for (const Json::Node& key : node["order"]) {
    selection.order.push_back({ReadFieldName(key[0]), ReadEnum<Sorted>(key[1])});
  }
  if (node.Has("limit")) {
    Require(node["limit"].AsInteger() >= 0, "A limit is a number from 0 on.");
    selection.limit = *node["limit"].AsInteger();
  }
  return selection;
}

Json::Node Write(const DocumentCommit& commit) {
  Json::Node writes = Json::Node::List();
  for (const auto& [kind, path, fields] : commit.writes) {
    writes.Add(Json::Node::List({EnumName(kind), path, FieldJson::Write(fields)}));
  }
  Json::Node expected = Json::Node::Object();
  for (const auto& [path, version] : commit.expected) expected.Append(path, version);
  Json::Node node;
  node.Set("writes", std::move(writes));
  node.Set("expected", std::move(expected));
  node.Set("sender", commit.sender);
  node.Set("number", commit.number);
  return node;
}

// Reads the sender's name and the number of the call.
template <class Change>
void ReadSender(const Json::Node& node, Change& change) {
  change.sender = node["sender"].Text();
  change.number = node["number"].AsInteger().value_or(0);
  Require(change.sender.size() <= kLongestSender &&
              std::ranges::all_of(change.sender, [](unsigned char c) { return std::isalnum(c); }),
          "A sender's name is a few letters and digits.");
}

DocumentCommit ReadCommit(const Json::Node& node) {
  Require(node["writes"].IsList(), "A commit has a list of writes.");
  Require(node["writes"].Size() + node["expected"].Size() <= 2 * kMaxWrites, "The commit has too many writes.");
  DocumentCommit commit;
  ReadSender(node, commit);
  size_t operands = 0;
  size_t count = 0;
  std::map<std::string, size_t> writesTo;
  for (const Json::Node& write : node["writes"]) {
    const FieldValue fields = FieldJson::Read(write[2]);
    Require(fields.IsMap(), "The fields of a write are an object.");
    operands += CountOperands(fields);
    count += CountFields(fields);
    commit.writes.push_back({ReadEnum<WriteKind>(write[0]), ReadPath(write[1].Text()), fields.Members()});
    Require(++writesTo[commit.writes.back().path] <= kMaxWritesToOne, "The commit writes one document too often.");
  }
  Require(operands <= kMaxItemsAtOnce, "The commit adds or removes too many items.");
  Require(count <= kMaxFields, "The commit writes too many fields.");
  for (const Json::Node& version : node["expected"]) {
    commit.expected[ReadPath(version.Key())] = version.AsInteger().value_or(0);
  }
  return commit;
}

Json::Node Write(const NewPlayer& player) {
  Json::Node node;
  node.Set("owner", FieldJson::Write(player.owner));
  node.Set("leaves", player.leaves);
  return node;
}

NewPlayer ReadNewPlayer(const Json::Node& node) {
  NewPlayer player{FieldJson::Read(node["owner"]).Members(), node["leaves"].Text()};
  Require(std::ranges::any_of(player.owner, [](const auto& field) { return !field.second.Items().empty(); }),
          "A new player has an account.");
  // An account may be named only once, because each one costs a search in the database.
  for (const auto& [field, accounts] : player.owner) {
    const std::set<FieldValue> different(accounts.Items().begin(), accounts.Items().end());
    Require(different.size() == accounts.Items().size(), "An account stands there twice.");
  }
  Require(player.leaves.empty() || IsPlainNumber(player.leaves), "That is not the id of a player.");
  return player;
}

Json::Node Write(const DeedCall& call) {
  Json::Node node;
  node.Set("name", call.name);
  node.Set("arguments", FieldJson::Write(call.arguments));
  node.Set("sender", call.sender);
  node.Set("number", call.number);
  return node;
}

DeedCall ReadDeed(const Json::Node& node) {
  const FieldValue arguments = FieldJson::Read(node["arguments"]);
  Require(node["name"].IsText() && arguments.IsMap(), "A deed has a name and an object of arguments.");
  DeedCall call{node["name"].Text(), arguments.Members()};
  ReadSender(node, call);
  return call;
}

Json::Node Write(const Document& document) {
  Json::Node entry = Json::Node::List({document.path, document.version});
  entry.Add(FieldJson::Write(document.content));
  return entry;
}

std::string WriteWhole(const std::vector<std::string>& documents, const std::string& cursor) {
  return Concat(R"({"whole":true,"documents":[)", Strings::Join(documents, ","), R"(],"gone":[],"cursor":)",
                Json::Node(cursor).ToText(), "}");
}

Json::Node Write(const DocumentNews& news) {
  Json::Node documents = Json::Node::List();
  for (const Document& document : news.fitting) documents.Add(Write(document));
  Json::Node node;
  node.Set("whole", news.isWhole);
  node.Set("documents", std::move(documents));
  node.Set("gone", TextList(news.gone));
  node.Set("cursor", news.cursor);
  return node;
}

DocumentNews ReadNews(const Json::Node& node) {
  Require(node["documents"].IsList(), "The answer has no documents.");
  DocumentNews news{.isWhole = node["whole"].Bool(), .cursor = node["cursor"].Text()};
  for (const Json::Node& entry : node["documents"]) {
    news.fitting.push_back(
        {CloudResult::Found, ReadPath(entry[0].Text()), FieldJson::Read(entry[2]), entry[1].AsInteger().value_or(0)});
  }
  for (const Json::Node& path : node["gone"]) news.gone.push_back(ReadPath(path.Text()));
  return news;
}

Json::Node Write(const ChangedPlaces& changed, std::string_view name) {
  Json::Node node;
  node.Set("all", changed.isAll);
  node.Set(name, TextList(changed.places));
  node.Set("cursor", changed.cursor);
  return node;
}

ChangedPlaces ReadPlaces(const Json::Node& node, std::string_view name) {
  Require(node[name].IsList() && node[name].Size() <= kMaxPlaces, "The places are a list of at most 1000.");
  ChangedPlaces changed{.isAll = node["all"].Bool(), .cursor = node["cursor"].Text()};
  for (const Json::Node& place : node[name]) {
    Require(IsDocumentPath(place.Text()) || IsCollectionPath(place.Text()), "That is not the path of a place.");
    changed.places.push_back(place.Text());
  }
  // Remove duplicates, because the database looks for changes in each place.
  std::ranges::sort(changed.places);
  changed.places.erase(std::ranges::unique(changed.places).begin(), changed.places.end());
  return changed;
}

}  // namespace DocumentWire
