#pragma once

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"

// What the operator has published, in the database: so all servers that stand before it give the same. Files lie there
// in pieces, under their SHA-256; one document says which of them hold, so all of a publication begins in one moment.
namespace PublishedFiles {

// The present state. It is written with the version that it was read with, so that of two publishers one is refused.
struct State {
  static constexpr char kPath[] = "Server/publication";

  static State Read(DocumentStore& store);
  Fields ToFields() const;

  int64_t documentVersion = 0;
  // Of the program that the games have; empty when nothing has been noted yet.
  std::string program;
  // Lists of files: of that program, and as last published.
  std::string installed;
  std::string published;
  // What games are given; see engine/bundles/Publication.h.
  std::string current;
  // Served in place of the server's own files: their paths with their digests.
  std::map<std::string, std::string, std::less<>> served;
};

// Gives the digest. What is there already is not written again.
std::string Put(DocumentStore& store, std::string_view bytes);
std::optional<std::string> Get(DocumentStore& store, const std::string& digest);
void Remove(DocumentStore& store, const std::string& digest);

// The answer to GET; none for what was not published.
std::optional<std::string> Serve(DocumentStore& store, const std::string& path);

}  // namespace PublishedFiles
