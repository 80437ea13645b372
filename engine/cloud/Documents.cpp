#include "engine/cloud/Documents.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"

namespace {

DocumentClient* Client() { return CloudServices::Current().StartedClient(); }

}  // namespace

DocumentRef Documents::At(std::string_view path) { return {Client(), path}; }
CollectionRef Documents::In(std::string_view path) { return {Client(), path}; }
WriteBatch Documents::Batch() { return WriteBatch(Client()); }

Promise<CloudResult> Documents::Transact(std::function<void(Transaction&)> attempt) {
  return Client() ? Client()->Transact(std::move(attempt)) : AnswerLater(CloudResult::Failed);
}

Promise<std::string> Documents::AddPlayer(NewPlayer player) {
  return Client() ? Client()->AddPlayer(std::move(player)) : AnswerLater(std::string());
}

Promise<std::optional<DateTime>> Documents::AskTime() {
  return Client() ? Client()->AskTime() : AnswerLater(std::optional<DateTime>());
}

Promise<DeedAnswer> Documents::Do(DeedCall call) {
  return Client() ? Client()->Do(std::move(call)) : AnswerLater(DeedAnswer());
}

std::vector<DocumentNews> Documents::ReadManyNews(const std::vector<NewsQuestion>& questions,
                                                  const DocumentUser& user) {
  std::vector<DocumentNews> news;
  for (const auto& [selection, cursor] : questions) news.push_back(ReadNews(selection, user, cursor));
  return news;
}

void Documents::SetUser(std::string user) { CloudServices::Current().Client().SetUser(std::move(user)); }
void Documents::AddSeeds(const std::string& folder) { CloudServices::Current().AddSeeds("community/" + folder); }
void Documents::ClearCache() { CloudServices::Current().Client().ClearCache(); }
