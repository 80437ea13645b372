#include "engine/files/Assets.h"

#include <gmock/gmock.h>

#include "engine/files/ContentFiles.h"
#include "engine/objects/Template.h"
#include "engine/time/Promise.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Tariff {
  static void Describe(Description<Tariff>& type) {
    type.Field("name", &Tariff::name).Field("coins", &Tariff::coins).Field("next", &Tariff::next);
  }
  void AfterLoad() { doubled = 2 * coins; }

  std::string name;
  int coins = 0;
  int doubled = 0;
  std::shared_ptr<Tariff> next;
};

struct Poster {
  static const AssetKind kAsset;
  std::string bytes;
};

const AssetKind Poster::kAsset(AssetLoader<Poster>{.name = "poster",
                                                   .folder = "posters",
                                                   .extension = ".bin",
                                                   .load =
                                                       [](const std::string& path) {
                                                         return std::make_shared<Poster>(
                                                             Poster{*ContentFiles::Read("posters/" + path + ".bin")});
                                                       },
                                                   .isLarge = true});

class Content : public EngineTest {
 protected:
  Content() { setup.content = {content.Path(), built.Path()}; }

  TempFolder built;
};

TEST_F(Content, FoldersAreOneTreeInAnyLetterCase) {
  built.Write("levels/b.txt", "behind");
  built.Write("levels/Deep/c.txt", "c");
  built.Write("art/red.svg", "");
  WriteContent("Levels/B.txt", "ahead");
  WriteContent("Levels/a.json", "1");
  EXPECT_EQ(ContentFiles::Read("LEVELS/b.TXT"), "ahead");
  EXPECT_THAT(ContentFiles::List("levels", ".txt"), ElementsAre("Levels/B.txt", "Levels/Deep/c.txt"));
  for (const char* const name : {"art/red.svg", "levels", "levels/../levels/b.txt", "/etc/passwd", ""}) {
    EXPECT_FALSE(ContentFiles::Read(name)) << name;
  }

  WriteContent("Levels/b.txt", "twin");
  EXPECT_THAT(Fault::Take(), ElementsAre(HasSubstr("in other letter case")));
}

TEST_F(Content, ARecordIsSharedReadStrictlyAndRenewedInPlace) {
  WriteContent("settings/first.json", "{ \"coins\": 3, \"next\": \"settings/second\",\n\"nmae\": 1 }");
  WriteContent("settings/second.json", R"({ "coins": 4 })");
  const std::shared_ptr<Tariff> first = Assets::Load<Tariff>("Settings/First");
  EXPECT_THAT(Fault::Take(),
              ElementsAre(R"(content/settings/first.json:2: nmae: no such field; did you mean "name"?)"));
  EXPECT_EQ(first->doubled, 6);
  EXPECT_EQ(first->next, Assets::Load<Tariff>("settings/second"));
  EXPECT_EQ(Assets::Load<Tariff>("settings/third"), nullptr);

  WriteContent("settings/second.json", R"({ "coins": 5 })");
  EXPECT_EQ(first->next->doubled, 10);
}

TEST_F(Content, PrefixesLeadToCollectionsAndTemplates) {
  WriteContent("settings/paths.json", R"({ "_sources/": "nowhere/", "_sources/Collections/": "collections/",
                                           "Parts/": "templates/board/" })");
  WriteContent("collections/b.json", R"({ "columns": ["name", "coins"], "rows": [["small", "10"], ["large"]] })");
  WriteContent("collections/A.json", R"([ { "name": "only" } ])");
  WriteContent("templates/board/candy.json", "{}");
  const auto all = Assets::LoadAll<std::vector<Tariff>>("_sources/collections");
  ASSERT_EQ(all.size(), 2);
  EXPECT_EQ(all[0]->at(0).name, "only");
  EXPECT_EQ(all[1]->at(0).coins, 10);
  EXPECT_EQ(all[1]->at(1).name, "large");
  EXPECT_EQ(Assets::Load<std::vector<Tariff>>("_sources/collections/b"), all[1]);
  EXPECT_EQ(Assets::Load<Template>("parts/candy"), Assets::Load<Template>("board/candy"));
  EXPECT_EQ(Assets::KindOf("parts/candy"), "template");
  EXPECT_EQ(Assets::KindOf("collections/a"), "text");
  EXPECT_EQ(Assets::KindOf("collections/c"), "");
}

TEST_F(Content, LoadLaterAnswersInTheNextFrameAlsoWithNone) {
  WriteContent("notes/hello.csv", "a,b");
  const auto found = Assets::LoadLater<std::string>("notes/hello");
  const auto missing = Assets::LoadLater<Poster>("notes/hello");
  EXPECT_TRUE(found.IsPending());
  Step();
  EXPECT_EQ(**found.Value(), "a,b");
  EXPECT_EQ(*missing.Value(), nullptr);
}

TEST_F(Content, FreeUnusedKeepsWhatIsHeld) {
  WriteContent("posters/a.bin", "a");
  WriteContent("posters/b.bin", "b");
  const auto held = Assets::Load<Poster>("a");
  const std::weak_ptr<const Poster> unheld = Assets::Load<Poster>("b");
  EXPECT_FALSE(unheld.expired());
  Assets::FreeUnused();
  EXPECT_TRUE(unheld.expired());
  EXPECT_EQ(Assets::Load<Poster>("A"), held);
  EXPECT_EQ(Assets::PathOf(held.get()), "a");
}

TEST_F(Content, WatchedFilesAreReadAgainWhileTheGameRuns) {
  setup.watchContent = true;
  content.Write("note.txt", "first");
  Restart();
  const auto expect = [this](std::string_view path, const std::string& text) {
    Advance(1.1);
    const auto loaded = Assets::Load<std::string>(path);
    EXPECT_EQ(loaded ? *loaded : "", text);
  };
  expect("note", "first");
  content.Write("note.txt", "written");
  expect("note", "written");
  // Many editors, and the content tools, replace a file by a new one.
  content.Write(".note.new", "replaced");
  std::filesystem::rename(content.Path() / ".note.new", content.Path() / "note.txt");
  expect("note", "replaced");

  expect("new/folder/note", "");
  std::filesystem::create_directory(content.Path() / "new");
  expect("new/folder/note", "");
  content.Write("new/folder/note.txt", "added");
  expect("new/folder/note", "added");
  content.Write("new/folder/note.txt", "changed");
  expect("new/folder/note", "changed");

  std::filesystem::remove_all(content.Path());
  expect("note", "");
  content.Write("note.txt", "back");
  expect("note", "back");
  content.Write("note.txt", "changed");
  expect("note", "changed");
}

}  // namespace
