/*
 * Follows texts through both halves of the translation tool. In the first a collector writes its
 * texts to a list and reads them back; in the second a translator asks a fake web service and
 * writes a file, which a reader parses into records. The halves share only the temporary folder,
 * as the translator gets its texts directly.
 */
#include <gmock/gmock.h>

#include "engine/files/UserFiles.h"
#include "engine/web/FakeWeb.h"
#include "tests/game/shell/widgets/Stage.h"
#include "tools/translate/MultiLanguageTextCollector.h"
#include "tools/translate/ReadXMLFileCustom.h"
#include "tools/translate/TranslateAllLanguage.h"

using testing::ElementsAre;

TEST(TranslateTool, TextsGoFromTheListThroughTheServiceIntoRecords) {
  OnStage([](Game& game) {
    const TempFolder folder;
    auto& collector = GameObject::Create("collector").Add<MultiLanguageTextCollector>();
    collector.path = folder.Path() / "list.txt";
    // Two entries remain of these: the number, the text in markup and the repeat get none of their
    // own.
    for (const char* const text : {"A & B\n12", "<color=red>x</color>", "A & B", "Hi"}) collector.AddThisText(text);
    collector.WriteAllText();
    collector.ReadAllText();
    EXPECT_THAT(collector.texts, ElementsAre("A & B", "Hi"));

    game.Web().Serve("https://translate.test/", [](const WebQuestion& question) {
      // The "&" must arrive as %26, or it would end the parameter `q`. Requests other than the two
      // known ones fail with 500, so each text gets just one language.
      if (question.address.ends_with("/translate_a/single?client=gtx&sl=en&tl=de&dt=t&q=A%20%26%20B"))
        return WebAnswer{.body = R"([[["A \u0026 \"B\"","A & B"]]])"};
      return question.address.ends_with("tl=es&dt=t&q=Hi") ? WebAnswer{.body = R"([[["Hola","Hi"]]])"}
                                                           : WebAnswer{.status = 500};
    });
    TranslateAllLanguage translator;
    translator.Translatetextes = {"A & B", "Hi", "A & B"};
    translator.languageCodesOutput = {"de", "es"};
    translator.path = folder.Path() / "all.txt";
    translator.TranslateAllData();
    translator.CreateNewFile();

    ReadXMLFileCustom reader;
    reader.textFile = ReadWholeFile(translator.path).value();
    reader.ReadString();
    // "A & B" was given twice, and this makes it one record.
    reader.RemoveDuplicateKeys();
    ASSERT_EQ(reader.outPutOfParse.size(), 2u);
    EXPECT_EQ(reader.outPutOfParse[0].mainKey, "A & B");
    EXPECT_THAT(reader.outPutOfParse[0].languageStrings, ElementsAre("A & \"B\""));
    EXPECT_THAT(reader.outPutOfParse[1].languageStrings, ElementsAre("Hola"));
  });
}
