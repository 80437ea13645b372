#include <gmock/gmock.h>

#include <map>

#include "engine/draw/text/Font.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/objects/Fault.h"
#include "engine/time/Random.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Theme.h"
#include "tests/engine/text/TextFixture.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using TextTest = TextFixture;

constexpr std::string_view kFixed = R"({ "size": 40, "fit": false })";

std::vector<std::string> LinesOf(const Text& text) {
  const TextLayout& layout = text.GetLayout();
  std::vector<std::string> lines;
  for (const TextLayout::Line& line : layout.Lines()) {
    lines.push_back(Utf8::Encode(layout.Text().markup.codes.substr(line.begin, line.end - line.begin)));
  }
  return lines;
}

// Returns the visible characters in their order on the screen.
std::string SeenFromTheLeft(const Text& text) {
  const TextLayout& layout = text.GetLayout();
  std::map<float, char32_t> seen;
  for (size_t i = 0; i < layout.Places().size(); ++i) {
    if (layout.Places()[i].advance > 0) seen[layout.Places()[i].origin.x] = layout.Text().markup.codes[i];
  }
  std::u32string codes;
  for (const auto& [x, code] : seen) codes += code;
  return Utf8::Encode(codes);
}

TEST(Utf8, CountsAndCutsInUtf16UnitsAndSurvivesBrokenBytes) {
  EXPECT_EQ(Utf16Length("aé猫😀"), 5);
  EXPECT_EQ(CutToUtf16Length("aé猫😀", 4), "aé猫");
  for (const auto& [text, units, kept] : {std::tuple{"a👨‍👩‍👧b", 8, "a"},
                                          {"a👨‍👩‍👧b", 9, "a👨‍👩‍👧"},
                                          {"🇩🇪🇫🇷", 7, "🇩🇪"},
                                          {"👍🏽", 3, ""}}) {
    EXPECT_EQ(CutToUtf16Length(text, units), kept) << text;
  }
  EXPECT_EQ(Utf8::Encode(Utf8::Decode("aé猫😀")), "aé猫😀");
  EXPECT_EQ(Utf8::Decode("\xC0\xAFz\xED\xA0\x80\xF0\x9F"), U"\uFFFD\uFFFDz\uFFFD\uFFFD\uFFFD\uFFFD\uFFFD");
}

TEST_F(TextTest, KnownTagsVanishAndAllOthersShowAsWritten) {
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"<b>a<i>b</b>c</i>", "abc"},
      {"<color=#ff0000>a</color><#00ff00>b</color><color=stress>c</color>", "abc"},
      {"<size=120%>a</size><size=40>b</size><br><sprite=0>c", "ab\nc"},
      {"<b>never closed", "<b>never closed"},
      {"a</b> <blink>b</blink>", "a</b> <blink>b</blink>"},
      {"<color=#12>a</color><size=big>b</size>", "<color=#12>a</color><size=big>b</size>"},
      {"1 < 2 <b>3</b> > <", "1 < 2 3 > <"},
  };
  for (const auto& [written, shown] : cases) EXPECT_EQ(Label(written).Shown(), shown);

  Text& name = Label("");
  name.SetPlain("@<b>x</b>");
  EXPECT_EQ(name.Shown(), "@<b>x</b>");
  EXPECT_EQ(name.Length(), 9);
}

TEST_F(TextTest, BreaksLinesWhereEachScriptAllowsIt) {
  EXPECT_THAT(LinesOf(Label("Swap two sweets\nnow", {220, 500}, kFixed)), ElementsAre("Swap two ", "sweets\n", "now"));
  EXPECT_THAT(LinesOf(Label("Her make-up", {215, 500}, kFixed)), ElementsAre("Her ", "make-up"));
  EXPECT_THAT(LinesOf(Label("Her show-off!", {235, 500}, kFixed)), ElementsAre("Her ", "show-off!"));
  EXPECT_THAT(LinesOf(Label("Well-known", {150, 500}, kFixed)), ElementsAre("Well-", "known"));
  EXPECT_THAT(LinesOf(Label("今日は晴れ。明日", {205, 500}, kFixed)), ElementsAre("今日は", "晴れ。明日"));
  EXPECT_THAT(LinesOf(Label("もうお分かりですね", {285, 500}, kFixed)), ElementsAre("もう", "お分かりですね"));
  EXPECT_THAT(LinesOf(Label("このレインボーボールで", {405, 500}, kFixed)), ElementsAre("この", "レインボーボールで"));
  EXPECT_THAT(LinesOf(Label("旅行会社一覧表", {205, 500}, kFixed)), ElementsAre("旅行会社", "一覧表"));
  EXPECT_THAT(LinesOf(Label("好，今天收拾厨房和花园", {365, 500}, kFixed)), ElementsAre("好，今天收拾", "厨房和花园"));
  EXPECT_THAT(LinesOf(Label("谢谢你的好意！", {245, 500}, kFixed)), ElementsAre("谢谢你的", "好意！"));
  EXPECT_THAT(LinesOf(Label("Ven ya. ¡Si no vienes!", {200, 500}, kFixed)),
              ElementsAre("Ven ya. ", "¡Si no ", "vienes!"));
  EXPECT_THAT(LinesOf(Label("사탕을 바꾸세요", {215, 500}, kFixed)), ElementsAre("사탕을 ", "바꾸세요"));
  EXPECT_THAT(LinesOf(Label("친구 Google로 로그인", {220, 500}, kFixed)), ElementsAre("친구 ", "Google로 ", "로그인"));
  EXPECT_THAT(LinesOf(Label("สวัสดีตอนเช้าทุกคน", {260, 500}, kFixed)), ElementsAre("สวัสดีตอน", "เช้าทุกคน"));
  EXPECT_THAT(LinesOf(Label("ខ្ញុំត្រូវការជីវិត", {210, 500}, kFixed)), ElementsAre("ខ្ញុំត្រូវការ", "ជីវិត"));
  EXPECT_THAT(LinesOf(Label("Gagne 15 pièces", {190, 500}, kFixed)), ElementsAre("Gagne ", "15 pièces"));
  EXPECT_THAT(LinesOf(Label("Dès 3\u00a0000 pièces", {235, 500}, kFixed)), ElementsAre("Dès ", "3\u00a0000 pièces"));
  EXPECT_THAT(LinesOf(Label("Level\u00a015 is won", {180, 500}, kFixed)), ElementsAre("Level\u00a015 ", "is won"));
  EXPECT_EQ(Label("Wwwwwwwwwwww", {120, 500}, kFixed).LineCount(), 4);
}

TEST_F(TextTest, EveryScriptHasGlyphsAndAMissingOneKeepsTheLineWhole) {
  for (const char* text :
       {"Zażółć Ğış Việt", "Привет", "مرحبا", "你好", "こんにちは", "안녕", "สวัสดี", "नमस्ते", "★ 5 ₽…", "Prêt\u202F?",
        // Players' names and messages can be in any script.
        "ঊর্ধ্বে", "வணக்கம்", "నమస్కారం", "નમસ્તે", "ਸਤ ਸ੍ਰੀ ਅਕਾਲ", "ಸ್ನೇಹಿತ", "കൂട്ടുകാരൻ", "ବନ୍ଧୁ", "ශ්‍රී", "გამარჯობა",
        "Բարև", "ខ្ញុំ", "ສະບາຍດີ", "မင်္ဂလာပါ", "ሰላም", "هاوڕێیان", "ئۇيغۇر", "ډېر ښه"}) {
    EXPECT_EQ(Label(text).MissingGlyphs(), "") << text;
  }
  const Text& odd = Label("a\U0010FFFDb\xFF\x01");
  EXPECT_THAT(odd.MissingGlyphs(), HasSubstr("\U0010FFFD"));
  EXPECT_EQ(odd.LineCount(), 1);
}

TEST_F(TextTest, AnEmojiIsOneColouredGlyphHoweverLongItIs) {
  for (const char* emoji : {"😀", "👍🏽", "👨‍👩‍👧", "🇩🇪", "❤️", "❤️‍🔥", "1️⃣",
                            "🏴󠁧󠁢󠁥󠁮󠁧󠁿", "🧑🏿‍🚀"}) {
    const Text& label = Label(Concat("a", emoji, emoji, "1b"), {60, 500}, kFixed);
    EXPECT_EQ(label.MissingGlyphs(), "") << emoji;
    const std::vector<ShapedText::Glyph>& glyphs = label.GetLayout().Text().glyphs;
    std::string kinds;
    for (const ShapedText::Glyph& glyph : glyphs) kinds += glyph.font->IsColored() ? 'c' : 'p';
    EXPECT_EQ(kinds, "pccpp") << emoji;
    EXPECT_EQ(glyphs[1].id, glyphs[2].id) << emoji;
    for (const std::string& line : LinesOf(label))
      EXPECT_FALSE(Utf8::ContinuesEmoji(U"x" + Utf8::Decode(line), 1)) << emoji;
  }
}

TEST_F(TextTest, ArabicRunsLeftwardsJoinedUpWithItsNumbersRightwards) {
  const TextLayout& layout = Label("ببب 12").GetLayout();
  const auto x = [&](int letter) { return layout.Places()[letter].origin.x; };
  EXPECT_TRUE(x(4) < x(5) && x(5) < x(2) && x(2) < x(1) && x(1) < x(0));
  const auto glyph = [&](int letter) { return layout.Text().GlyphsOf(letter).back().id; };
  EXPECT_TRUE(glyph(0) != glyph(1) && glyph(1) != glyph(2));
}

TEST_F(TextTest, ANameCannotTurnTheSentenceAroundIt) {
  for (const char* const sign : {"\u202E", "\u202B", "\u2067"}) {
    const TextLayout& layout = Label(Concat(sign, "Ann joined")).GetLayout();
    EXPECT_LT(layout.Places()[1].origin.x, layout.Places()[8].origin.x);
  }
  // These names are in Hebrew, which is written from right to left.
  const std::tuple<std::string_view, std::string_view, std::string_view> cases[] = {
      {"{0} 5 joined", "\u05D0\u05D1", "\u05D1\u05D0 5 joined"},
      {"{0} 5 joined", "\u05D0\u05D1!", "!\u05D1\u05D0 5 joined"},
      {"Team {0}: {1}", "\u05D0\u05D1", "Team \u05D1\u05D0: \u05D1\u05D0"},
  };
  for (const auto& [sentence, name, seen] : cases) {
    const Text& label = Label(Terms::Get(sentence, {name, name}));
    EXPECT_EQ(SeenFromTheLeft(label), seen);
    EXPECT_EQ(label.MissingGlyphs(), "");
  }
  EXPECT_EQ(SeenFromTheLeft(Label("\u05D0\u05D1 5 joined")), "joined 5 \u05D1\u05D0") << "a player's own message";
}

TEST_F(TextTest, ShrinksThenBreaksThenIsCut) {
  constexpr std::string_view kFitting = R"({ "fit": [20, 40], "lineStep": 1 })";
  const float width = Label("Play again", {}, kFitting).PreferredSize().x;
  EXPECT_EQ(Label("Play again", {width, 40}, kFitting).ShownSize(), 40);

  const Text& shrunk = Label("Play again", {width * 0.8f, 70}, kFitting);
  EXPECT_NEAR(shrunk.ShownSize(), 32, 0.1f);
  EXPECT_EQ(shrunk.LineCount(), 1);

  const Text& broken = Label("Play again", {width * 0.6f, 70}, kFitting);
  EXPECT_NEAR(broken.ShownSize(), 35, 0.3f);
  EXPECT_EQ(broken.LineCount(), 2);
  EXPECT_FALSE(shrunk.IsCut() || broken.IsCut());

  // Japanese is written without blanks, but lines still break only between words. "ログアウト" is a single word.
  EXPECT_THAT(LinesOf(Label("ログアウト", {175, 100}, kFitting)), ElementsAre("ログアウト"));
  EXPECT_THAT(LinesOf(Label("まだ見ぬ部屋が待っています。", {215, 500}, kFixed))[0], "まだ見ぬ");

  const Text& cut = Label("Play again", {width * 0.4f, 30}, kFitting);
  EXPECT_EQ(cut.ShownSize(), 20);
  EXPECT_TRUE(cut.IsCut());
}

TEST_F(TextTest, NoWordStandsAloneUnderACentredLine) {
  constexpr std::string_view kRemark = "Moves left over. I'll keep them in the shed.";
  const float width = Label(kRemark, {}, kFixed).PreferredSize().x;
  EXPECT_THAT(LinesOf(Label(kRemark, {width * 0.95f, 500}, R"({ "size": 40, "fit": false, "align": "center" })")),
              ElementsAre("Moves left over. ", "I'll keep them in the shed."));
}

TEST_F(TextTest, ALineEndsWithItsSentenceWhereBothHaveRoom) {
  const auto firstLine = [this](std::string_view text, const char* align) {
    const float width = Label(text, {}, kFixed).PreferredSize().x;
    return LinesOf(Label(text, {width * 0.75f, 500}, Concat(R"({ "size": 40, "align": ")", align, R"(" })")))[0];
  };
  for (const char* const align : {"center", "left"}) {
    EXPECT_EQ(firstLine("Mrs. Plum means it, dear. No guests, and I sell.", align), "Mrs. Plum means it, dear. ");
    EXPECT_EQ(firstLine("“Think what you like.” So I did, my dear.", align), "“Think what you like.” ");
  }
  // A title such as "Mrs." ends no sentence. "No!" does end one, but a line with nothing else would be much shorter
  // than the next.
  EXPECT_EQ(firstLine("The roses of Mrs. Plum are next to ours.", "center"), "The roses of Mrs. Plum ");
  EXPECT_EQ(firstLine("No! The cat is on your bag, and he has sat there all night.", "center"),
            "No! The cat is on your bag, ");
}

TEST_F(TextTest, EndsInAnEllipsisInsideItsBox) {
  for (const std::string_view fields :
       {R"({ "size": 40, "fit": false, "overflow": "ellipsis" })", R"({ "style": "row" })"}) {
    const Text& text = Label("The very long name of a team that likes cake", {230, 110}, fields);
    EXPECT_TRUE(text.IsCut());
    EXPECT_TRUE(LinesOf(text).back().ends_with("…"));
    EXPECT_LE(text.TextBounds().Width(), 230);
    EXPECT_EQ(text.LineCount(), text.Style().wrap ? 2 : 1);
  }
}

TEST_F(TextTest, StandsOnItsBaselineAndARectWithoutSizeFollowsIt) {
  Text& text = Label("One", {Rect::kAuto, Rect::kAuto}, kFixed);
  EXPECT_NEAR(text.GetLayout().Lines()[0].baseline, -0.36f * 40, 0.01f);
  const float narrow = text.GetRect().Width();
  text.SetText("One more<br>line");
  EXPECT_GT(text.GetRect().Width(), narrow);
  EXPECT_NEAR(text.GetRect().Height(), 2 * 1.4f * 40, 0.01f);
  EXPECT_FALSE(text.IsCut());
}

TEST_F(TextTest, AnyTwoWordsStandEquallyFarApart) {
  const auto width = [this](std::string_view text) { return Label(text).PreferredSize().x; };
  const float gap = width("me me") - 2 * width("me");
  EXPECT_NEAR(width("me Ve") - width("me") - width("Ve"), gap, 0.01f);
}

TEST_F(TextTest, RunningNumbersKeepTheirWidth) {
  constexpr std::string_view kTimer = R"({ "style": "timer" })";
  EXPECT_NEAR(Label("11:17", {}, kTimer).PreferredSize().x, Label("40:08", {}, kTimer).PreferredSize().x, 0.01f);
}

TEST_F(TextTest, AnyJumbleInAnyBoxHasPlacesAndCarets) {
  constexpr std::string_view kPieces[] = {"a",   " ",    "\n",     "\r\n",       "\t",          "ب",       "لا",
                                          "猫",  "😀",   "\u0301", "\u200D",     "\u202E",      "\xFF",    "\xE2\x80",
                                          "<b>", "</b>", "<",      "<sprite=0>", "<size=300%>", "</size>", "कैं"};
  Random random(7);
  Text& text = Label("");
  for (int round = 0; round < 600; ++round) {
    std::string jumble;
    for (int i = random.Next(0, 12); i > 0; --i) jumble += kPieces[random.Next(0, int(std::size(kPieces)))];
    text.SetText(jumble);
    text.SetOverflow(TextOverflow(round % 3));
    text.SetWrap(round % 2 == 0);
    text.GetRect().SetSize({float(random.Next(0, 200)), float(random.Next(0, 120))});
    const TextLayout& layout = text.GetLayout();
    for (int place = 0; place <= text.Length(); ++place) {
      const int nearest = layout.NearestCaret(layout.CaretAt(place).Center());
      ASSERT_TRUE(nearest >= 0 && nearest <= layout.Text().Length()) << jumble;
    }
    ASSERT_TRUE(std::isfinite(text.TextBounds().Width() + text.ShownSize())) << jumble;
  }
}

TEST_F(TextTest, FindsLinksUnderAPoint) {
  Text& text = Label("Read the <link=\"PP\">policy</link> and the <link='TAD'>terms</link>");
  text.Object().SetLocalAngle(30);
  EXPECT_EQ(text.LinkAt(*text.LinkPoint("PP")), "PP");
  EXPECT_EQ(text.LinkAt(*text.LinkPoint("'TAD'")), "'TAD'");
  EXPECT_EQ(text.LinkAt(text.Object().ToWorld(text.GetLayout().BoxOf(0).Center()).XY()), std::nullopt);
}

TEST_F(TextTest, TheStyleGivesTheColourUntilAnotherIsChosen) {
  Text& usual = Label("a", {}, R"({ "alpha": 0.5 })");
  EXPECT_EQ(usual.GetColor(), Theme::GetColor("ink").WithAlpha(0.5f));
  usual.SetStyle("hint");
  EXPECT_EQ(usual.GetColor(), Theme::GetColor("quiet").WithAlpha(0.5f));

  Text& white = Label("a", {}, R"({ "color": "white", "size": 61 })");
  Text& copy = *white.Object().Copy(&*canvas).Get<Text>();
  copy.SetStyle("hint");
  EXPECT_EQ(copy.GetColor(), Color::White());
  EXPECT_EQ(copy.Style().size, 61);
}

TEST_F(TextTest, ATemplatePutsItOnAWorldObjectInWorldUnits) {
  WriteContent("templates/tag.json", R"({ "at": [3, 2], "children": [
      { "text": "+120", "style": "number/gold", "at": [0, 1], "components": { "Text": { "size": 0.5 } } } ] })");
  Restart();
  const Text& text = *GameObject::Spawn("tag")->GetFirstBelow<Text>();
  EXPECT_EQ(text.ShownSize(), 0.5f);
  EXPECT_FALSE(text.IsCut());
  EXPECT_NEAR(Distance(text.Bounds().Center(), {3, 3}), 0, 0.001f);
  EXPECT_EQ(text.GetColor(), Theme::GetColor("honey-high"));
}

TEST_F(TextTest, TermsFollowTheLanguageWithTheirArgumentsAlsoWhileInactive) {
  Text& level = Label("");
  level.SetTerm("Level", 12);
  Text& lives = Label("@Lives");
  EXPECT_EQ(lives.Shown(), "Lives");
  Terms::SetLookup([](std::string_view term) -> std::optional<std::string> {
    if (term != "Level") return std::nullopt;
    return Terms::Language() == "ja" ? "レベル{0}" : "Level {0:000}";
  });
  EXPECT_EQ(level.Shown(), "Level 012");
  const auto fontsBefore = *level.Style().fonts;

  level.Object().SetActive(false);
  Terms::SetLanguage("ja");
  EXPECT_EQ(level.Shown(), "レベル12");
  EXPECT_NE(*level.Style().fonts, fontsBefore);
  EXPECT_EQ(Label("@@home").Shown(), "@home");
}

class ThemeTest : public EngineTest {
 protected:
  void Use(std::string_view theme) {
    WriteContent("theme.json", theme);
    Restart();
  }
};

TEST_F(ThemeTest, StylesStartFromEachOtherAndALanguageReplacesSingleFields) {
  Use(R"({ "colors": { "gold": "#ffc83d" }, "fonts": { "main": ["round-bold"] },
    "styles": { "small": { "from": "button", "size": 32 },
                "button": { "size": 40, "fit": [24, 40], "color": "gold", "outline": ["#1c5a12", 4] } },
    "de pt": { "styles": { "small": { "size": 30 } } }, "pt-BR": { "colors": { "gold": "#ffffff" } } })");
  WriteContent("languages/pt/theme.json", R"({ "styles": { "small": { "spacing": 0.5 } } })");
  EXPECT_FLOAT_EQ(Theme::Style("small").outline, 0.1f);
  EXPECT_FLOAT_EQ(Theme::Style("small").leastShare, 0.75f);
  EXPECT_EQ(Theme::Style("small").color, Color::Rgb(0xffc83d));
  Terms::SetLanguage("pt-BR");
  EXPECT_EQ(Theme::Style("small").size, 30);
  EXPECT_EQ(Theme::Style("small").spacing, 0.5f);
  EXPECT_FLOAT_EQ(Theme::Style("small").outline, 0.1f);
  EXPECT_EQ(Theme::Style("small").color, Color::White());
}

TEST_F(ThemeTest, MistakesAreNamedWithTheirLine) {
  Use(R"({ "colors": { "gold": "#ffc83d" }, "fonts": { "main": ["round-bold"] }, "styles": {
    "body": { "color": "golt" },
    "loop": { "from": "loop" } } })");
  EXPECT_EQ(Theme::Style("bodi").size, Theme::Style("body").size);
  EXPECT_THAT(Fault::Take(), ElementsAre(testing::ContainsRegex("theme.json:2: .*did you mean \"gold\""),
                                         HasSubstr("theme.json:3: loop"), HasSubstr("did you mean \"body\"")));
}

}  // namespace
