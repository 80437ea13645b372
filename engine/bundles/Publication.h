#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Description.h"

// What a server has published for games that are installed already: files that hold in place of their own. Digests are
// SHA-256 in hex. Below the content's address, "published/current.json" is its text, and each file lies beside it under
// its digest.
struct Publication {
  struct File {
    static void Describe(Description<File>& type);

    // What the game came with; empty for a new file.
    std::string was;
    std::string now;
    int64_t length = 0;
  };

  static constexpr char kFolder[] = "published/";
  static constexpr char kCurrent[] = "published/current.json";

  static void Describe(Description<Publication>& type) {
    type.Field("program", &Publication::program).Field("files", &Publication::files);
  }
  // None for a text that is broken, or names a file outside of the content.
  static std::optional<Publication> Read(std::string_view text);
  static std::string DigestOf(std::string_view bytes);
  static bool IsDigest(std::string_view text);

  // The version of the game that it is for.
  std::string program;
  std::map<std::string, File> files;
};
