#include <gmock/gmock.h>

#include "engine/files/ContentFiles.h"
#include "engine/objects/Template.h"
#include "tests/support/EngineTest.h"

namespace {

class Mounting : public EngineTest {
 protected:
  // Makes a zip archive and returns its path. `names` lists its files, separated by blanks. All of them contain `text`.
  std::filesystem::path Pack(const std::string& names, const std::string& text = "{}") {
    const std::filesystem::path archive = data.Path() / ("pack" + std::to_string(++packed));
    const std::string command =
        "python3 -c 'import sys, zipfile\nwith zipfile.ZipFile(sys.argv[1], \"w\", zipfile.ZIP_DEFLATED) as z:\n"
        "  for name in sys.argv[3:]: z.writestr(name, sys.argv[2])' " +
        archive.string() + " '" + text + "' " + names;
    EXPECT_EQ(std::system(command.c_str()), 0);
    return archive;
  }

  int packed = 0;
};

TEST_F(Mounting, AnArchiveComesAfterTheBuiltInFilesAndItsNextVersionIsReadAnew) {
  WriteContent("templates/both.json", R"({ "tag": "built in" })");
  const auto first = Pack("templates/both.json Templates/Episode.json", R"({ "tag": "first" })");
  ASSERT_TRUE(ContentFiles::Mount(first));
  EXPECT_EQ(GameObject::Spawn("both")->Tag(), "built in");
  const TemplatePtr taken = Assets::Load<Template>("episode");

  ContentFiles::Unmount(first);
  EXPECT_EQ(Assets::Load<Template>("episode"), nullptr);
  ASSERT_TRUE(ContentFiles::Mount(Pack("templates/episode.json", R"({ "tag": "second" })")));
  EXPECT_EQ(GameObject::Spawn("episode")->Tag(), "second");
  EXPECT_EQ(taken->Spawn().Tag(), "first");
}

TEST_F(Mounting, BadArchivesAreRefused) {
  for (const char* const names : {"../outside.json", "a/../../outside.json", "'a\\b.json'", "a.json A.json"}) {
    EXPECT_FALSE(ContentFiles::Mount(Pack(names))) << names;
  }
  data.Write("plain", "no archive");
  EXPECT_FALSE(ContentFiles::Mount(data.Path() / "plain"));
  EXPECT_FALSE(ContentFiles::Mount(data.Path()));
}

}  // namespace
