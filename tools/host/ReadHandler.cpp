#include "tools/host/ReadHandler.h"

#include <zstd.h>

#include <algorithm>

#include "engine/cloud/AllowedQuery.h"
#include "engine/cloud/DocumentWire.h"
#include "engine/objects/Strings.h"

namespace {

constexpr Refusal kNotForYou{403, "The rules do not let you read that."};

bool WantsNews(const Job& job) { return job.request.path == "documents/news"; }

std::string Compress(const std::string& text) {
  std::string packed(ZSTD_compressBound(text.size()), '\0');
  packed.resize(ZSTD_compress(packed.data(), packed.size(), text.data(), text.size(), 1));
  return packed;
}

}  // namespace

void ReadHandler::Answer(DocumentStore& store, const Job& job) {
  const std::string& path = job.request.path;
  const Json::Node question = Exchange::ReadQuestion(job.request);
  if (WantsNews(job) && question["questions"].IsList()) return job.reply(ReadMany(store, question["questions"], job));
  if (path == "documents/read" || WantsNews(job)) return job.reply(Read(store, question, job));
  if (path == "documents/changes") return Follow(store, question, job);
  throw Refusal{404, "There is no such request."};
}

// Answers several questions, in their order, until the answer is long enough or has taken long enough. The game then
// asks for the rest. In between, it can send something more urgent, and this thread can answer other players.
// Compresses each answer separately. nginx.conf says why. The encoding "identity" keeps nginx from compressing answers
// to games that can't read zstd.
HttpAnswer ReadHandler::ReadMany(DocumentStore& store, const Json::Node& questions, const Job& job) {
  constexpr size_t kEnoughBytes = 64 << 10;
  constexpr std::chrono::milliseconds kEnoughTime{20};
  // Refuse the whole request if the session token has been withdrawn. The game only gets a new one after such an
  // answer.
  callers.Identify(store, job);
  const auto end = std::chrono::steady_clock::now() + kEnoughTime;
  const bool areCompressed = job.request.encodings.find("zstd") != std::string::npos;
  HttpAnswer all{.type = "application/json", .encoding = areCompressed ? "zstd" : "identity"};
  size_t bytes = 0;
  const auto add = [&](const std::string& text) {
    bytes += text.size();
    all.body += areCompressed ? Compress(text) : text;
  };
  add(R"({"answers":[)");
  const char* separator = "";
  for (const Json::Node& question : questions) {
    HttpAnswer answer;
    try {
      answer = Read(store, question, job);
    } catch (...) {
      answer = Exchange::AnswerToException();
    }
    add(Concat(std::exchange(separator, ","), answer.status == 200 ? answer.body : Concat(answer.status)));
    if (bytes > kEnoughBytes || std::chrono::steady_clock::now() > end) break;
  }
  add("]}");
  return all;
}

HttpAnswer ReadHandler::Read(DocumentStore& store, const Json::Node& question, const Job& job) {
  const DocumentSelection selection = DocumentWire::ReadSelection(question);
  const Caller caller =
      store.Rules().IsPublic(selection.collection) ? callers.Identify(store, job) : callers.IdentifyDevice(store, job);
  Callers::RefusePrivate(selection.collection);
  const bool areOwners = callers.AreOwners(selection.collection);
  // The caller may see only some of these documents. A limit, or the list of documents that are "gone", would tell
  // something about the hidden ones.
  if (areOwners && (WantsNews(job) || selection.limit))
    throw Refusal{403, "The owners can be neither followed nor read with a limit."};
  const std::string cursor = WantsNews(job) ? question["cursor"].Text() : "";
  // If everybody gets the same answer, don't check who the player is. That may need the database.
  const bool isOpen = !store.Rules().GuardsReading(selection.collection);
  const bool isForAnybody = isOpen && !store.Rules().HasLongFields(selection.collection);
  const std::string user = isForAnybody ? "" : callers.ProvenPlayer(store, caller);
  // Somebody asks for a player's own document, but hasn't proved to be that player. Don't answer with the few fields
  // that others may see: the game would take them for all there is, and start the player from the beginning.
  if (!isForAnybody && user.empty() && !caller.player.empty() && caller.player == selection.id)
    throw Refusal{403, "That player is not yours."};
  std::optional<DocumentNews> told;
  if (isOpen && !cursor.empty()) told = sharedNews.Read(store, selection, user, cursor, question["seen"].Text());
  // Queries with `Contains` look for the letters in a player's inbox. A letter has lists of the players who get it and
  // who have claimed its gift. Each reader gets these lists shortened in a different way, so the answer can't be
  // shared.
  const bool isList = isOpen && selection.id.empty() && !areOwners &&
                      std::ranges::none_of(selection.filters, [](const auto& one) { return one.test == Is::Contains; });
  if (isList && !told) return {200, AnswerFromList(store, selection, user, job), "application/json"};
  DocumentNews news;
  if (told) {
    news = *std::move(told);
  } else if (WantsNews(job)) {
    // Take the cursor before the documents are read. A change in between is then reported twice, and not missed.
    const std::string present = isOpen ? watch.Log().Present() : "";
    news = store.ReadNews(selection, user, ChangeLog::StoreCursor(cursor));
    if (!present.empty()) news.cursor = present;
  } else {
    DocumentList list = store.Read(selection, user);
    news = {list.result, true, std::move(list.documents)};
  }
  if (!news.IsFound()) throw kNotForYou;
  // Hides the documents of other players. Empty ones are shown to everybody: their players were deleted, and the
  // players' devices must find that out.
  const auto isHidden = [&](const Document& entry) {
    return !entry.GetFields().empty() && !callers.IsNamed(entry, caller);
  };
  if (areOwners) std::erase_if(news.fitting, isHidden);
  return Exchange::AsJson(DocumentWire::Write(news));
}

std::string ReadHandler::AnswerFromList(DocumentStore& store, const DocumentSelection& selection,
                                        const std::string& user, const Job& job) {
  std::optional<DocumentSelection> answered = store.Rules().LimitQuery(selection, user);
  if (!answered) throw kNotForYou;
  const ListQuestion question(*std::move(answered));
  const auto look = [&] {
    // Take the cursor before the documents are read. A change in between is then reported twice, and not missed.
    std::string cursor = WantsNews(job) ? watch.Log().Present() : "";
    if (WantsNews(job) && cursor.empty()) cursor = store.ChangedSince("", nullptr).cursor;
    return SharedList(store, question.common, std::move(cursor));
  };
  // A query for certain ids isn't shared, because nobody else asks for the same ones.
  if (PathsOfIdQuery(selection)) return look().TextFor(store, user, question.own);
  const std::string name =
      Concat(WantsNews(job), DocumentWire::Write(question.common).ToText(), question.common.recentLimit.value_or(0));
  return lists.Ask(name, job.came, look)->TextFor(store, user, question.own);
}

void ReadHandler::Follow(DocumentStore& store, const Json::Node& question, const Job& job) {
  callers.IdentifyDevice(store, job);
  const auto [asked, list] = placeLists.Read(question, job.device);
  std::ranges::for_each(asked.places, Callers::RefusePrivate);
  const auto tell = [reply = job.reply, list](const ChangedPlaces& changed) {
    Json::Node answer = DocumentWire::Write(changed);
    answer.Set("list", list);
    reply(Exchange::AsJson(answer));
  };
  if (question["wait"].Bool()) return watch.NotifyOnce(store, asked, job.device, job.request.client, tell);
  tell(store.ChangedSince(ChangeLog::StoreCursor(asked.cursor), &asked.places));
}
