#include "tools/host/PublishedFiles.h"

#include "engine/bundles/Publication.h"
#include "engine/files/Digest.h"

namespace {

// In Base64 it stays below what a document may hold.
constexpr size_t kPieceBytes = 600'000;

std::string PieceOf(const std::string& digest, size_t number) {
  return Concat(PublishedFiles::State::kPath, "/Pieces/", digest, "-", number);
}

Document Find(DocumentStore& store, const std::string& path) {
  DocumentList found = store.Read(DocumentSelection::Of(path), std::nullopt);
  return found.documents.empty() ? Document() : std::move(found.documents.front());
}

void Write(DocumentStore& store, DocumentWrite write) {
  if (store.Commit({.writes = {std::move(write)}}) != CloudResult::Done)
    throw std::runtime_error("The database does not take it.");
}

}  // namespace

PublishedFiles::State PublishedFiles::State::Read(DocumentStore& store) {
  const Document document = Find(store, kPath);
  State state{document.version, document["program"].Text(), document["installed"].Text(), document["published"].Text(),
              document["current"].Text()};
  for (const auto& [path, digest] : document["served"].Members()) state.served[path] = digest.Text();
  return state;
}

Fields PublishedFiles::State::ToFields() const {
  return {{"program", program},
          {"installed", installed},
          {"published", published},
          {"current", current},
          {"served", Fields(served.begin(), served.end())}};
}

// The first piece comes last: where it is, all are.
std::string PublishedFiles::Put(DocumentStore& store, std::string_view bytes) {
  std::string digest = Publication::DigestOf(bytes);
  if (Find(store, PieceOf(digest, 0)).IsFound()) return digest;
  const size_t count = std::max<size_t>(1, (bytes.size() + kPieceBytes - 1) / kPieceBytes);
  for (size_t i = count; i-- > 0;) {
    const std::string text = Digest::ToBase64(bytes.substr(i * kPieceBytes, kPieceBytes));
    Write(store, {WriteKind::Set, PieceOf(digest, i), {{"count", int64_t(count)}, {"bytes", text}}});
  }
  return digest;
}

std::optional<std::string> PublishedFiles::Get(DocumentStore& store, const std::string& digest) {
  Document piece = Find(store, PieceOf(digest, 0));
  if (!piece.IsFound()) return std::nullopt;
  std::string bytes;
  for (int i = 0, count = piece["count"].Int(); i < count; ++i) {
    if (i > 0) piece = Find(store, PieceOf(digest, i));
    bytes += Digest::FromBase64(piece["bytes"].Text()).value_or("");
  }
  return bytes;
}

void PublishedFiles::Remove(DocumentStore& store, const std::string& digest) {
  const int count = Find(store, PieceOf(digest, 0))["count"].Int();
  for (int i = 0; i < count; ++i) Write(store, {WriteKind::Delete, PieceOf(digest, i)});
}

std::optional<std::string> PublishedFiles::Serve(DocumentStore& store, const std::string& path) {
  if (path == Publication::kCurrent) {
    const std::string current = State::Read(store).current;
    return current.empty() ? std::nullopt : Get(store, current);
  }
  if (path.starts_with(Publication::kFolder)) {
    const std::string digest = path.substr(std::string_view(Publication::kFolder).size());
    return Publication::IsDigest(digest) ? Get(store, digest) : std::nullopt;
  }
  const State state = State::Read(store);
  const auto served = state.served.find(path);
  return served == state.served.end() ? std::nullopt : Get(store, served->second);
}
