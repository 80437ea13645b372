#include "engine/ui/InputField.h"

#include <gmock/gmock.h>

#include "engine/draw/text/TextLayout.h"
#include "engine/input/InputFeed.h"
#include "tests/engine/text/TextFixture.h"

namespace {

using testing::ElementsAre;

class InputFieldTest : public TextFixture {
 protected:
  InputField& Field(std::string_view fields = "{}", Vec2 size = {400, 96}) {
    InputField& field = Make<InputField>(fields, size);
    field.OnChanged.Add(&field, [this](const std::string& text) { heard.push_back("changed " + text); });
    field.OnSubmitted.Add(&field, [this](const std::string& text) { heard.push_back("submitted " + text); });
    field.OnEnded.Add(&field, [this](const std::string& text) { heard.push_back("ended " + text); });
    Step();
    return field;
  }

  void Tap(Vec2 point) {
    InputFeed::Press(point);
    InputFeed::Release(point);
    Step(3);
  }

  void Keys(std::initializer_list<KeyPress> presses) {
    for (const KeyPress& press : presses) InputFeed::PressKey(press);
    Step();
  }

  void Type(std::string text) { Keys({{Key::Text, std::move(text)}}); }

  static constexpr Vec2 kMiddle{960, 540};
  std::vector<std::string> heard;
};

TEST_F(InputFieldTest, ATapBeginsEnterSubmitsAndATouchElsewhereOnlyEnds) {
  InputField& field = Field(R"({ "placeholder": "Name" })");
  Type("unheard");
  Tap(kMiddle);
  EXPECT_TRUE(field.Placeholder().IsRunning());
  Type("<b>");
  EXPECT_FALSE(field.Placeholder().IsRunning());
  EXPECT_EQ(field.Label().Shown(), "<b>");
  Keys({{Key::Enter}, {Key::Text, "late"}});
  EXPECT_EQ(field.KeyboardStatus(), Keyboard::Status::Done);
  Tap(kMiddle);
  Tap({10, 10});
  field.SetQuietly("quiet");
  field.SetText("loud");
  EXPECT_THAT(heard, ElementsAre("changed <b>", "submitted <b>", "ended <b>", "ended <b>", "changed loud"));
}

TEST_F(InputFieldTest, TheBackKeyEndsTheEditingAndNothingElse) {
  InputField& field = Field();
  Tap(kMiddle);
  Keys({{Key::Text, "kept"}, {Key::Back}});
  EXPECT_EQ(field.KeyboardStatus(), Keyboard::Status::Cancelled);
  EXPECT_EQ(field.GetText(), "kept");
  EXPECT_FALSE(Input::BackPressed()) << "the popup around the field closes with its text";
  Keys({{Key::Back}});
  EXPECT_TRUE(Input::BackPressed());
}

TEST_F(InputFieldTest, LimitAndContentFilterWhatIsTyped) {
  const std::array<std::string, 3> cases[] = {
      {R"({ "limit": 4 })", "ab😀😀c", "ab😀"},
      {R"({ "limit": 6 })", "ab👍🏽👍🏽", "ab👍🏽"},
      {R"({ "limit": 8 })", "ab👍🏽👍🏽", "ab👍🏽"},
      {R"({ "limit": 2 })", "ab\x01\uFE0F", "ab"},
      {R"({ "content": "integer" })", "-1a-2.5", "-125"},
      {R"({ "content": "decimal" })", "1.5.2", "1.52"},
      {R"({ "content": "name" })", "Zoë 7O'Hara!", "Zoë O'Hara"},
      {R"({ "content": "email" })", "a b@c@.de", "ab@c.de"},
      {R"({ "readOnly": true, "text": "id" })", "x", "id"},
      {"{}", "a\nb\x01\xFF", "a b"},
  };
  for (const auto& [fields, typed, kept] : cases) {
    InputField& field = Field(fields);
    field.Focus();
    Type(typed);
    EXPECT_EQ(field.GetText(), kept) << fields;
  }
}

TEST_F(InputFieldTest, KeysSelectCutAndPaste) {
  InputField& field = Field(R"({ "text": "sweet cafe\u0301" })");
  field.Focus();
  Keys({{.key = Key::Left, .shift = true}});
  EXPECT_EQ(field.Selection(), "e\u0301");
  Keys({{.key = Key::Left, .shift = true, .control = true}, {Key::Letter, "x"}, {Key::Backspace}, {Key::LineStart}});
  Keys({{Key::Letter, "v"}, {Key::Text, " "}, {Key::Delete}});
  EXPECT_EQ(field.GetText(), "cafe\u0301 weet");
}

TEST_F(InputFieldTest, AnEmojiIsPassedAndErasedWhole) {
  InputField& field = Field(R"({ "text": "a👨‍👩‍👧🇩🇪🇫🇷b" })");
  field.Focus();
  Keys({{Key::Left}, {Key::Backspace}});
  EXPECT_EQ(field.GetText(), "a👨‍👩‍👧🇩🇪b");
  Keys({{Key::Left}, {Key::Left}, {Key::Delete}});
  EXPECT_EQ(field.GetText(), "a🇩🇪b");
  Keys({{Key::Backspace}});
  EXPECT_EQ(field.GetText(), "🇩🇪b");
}

TEST_F(InputFieldTest, TypingReplacesSelectedTextEvenAfterATap) {
  InputField& field = Field(R"({ "text": "Boss" })");
  field.Focus();
  field.SelectAll();
  Tap(kMiddle);
  Type("Nora");
  EXPECT_EQ(field.GetText(), "Nora");
}

TEST_F(InputFieldTest, SeveralLinesAndALongOneKeepTheCaretInSight) {
  InputField& lines = Field(R"({ "multiline": true })", {400, 140});
  lines.Focus();
  Keys({{Key::Text, "aa"}, {Key::Enter}, {Key::Text, "aa"}, {Key::Up}, {Key::Text, "!"}, {Key::Down}});
  EXPECT_EQ(lines.GetText(), "aa!\naa");
  Type("\n\n\n\nend");
  InputField& line = Field();
  for (InputField* const field : {&lines, &line}) {
    field->Focus();
    Type(" and much more than there is room for in here");
    const Text& label = field->Label();
    const Vec3 caret = label.Object().ToWorld(label.GetLayout().CaretAt(field->Caret()).Center());
    EXPECT_TRUE(field->Object().Get<Rect>()->WorldBox().Contains(caret.XY()));
  }
}

TEST_F(InputFieldTest, AWrongPasswordIsReplacedAndAnyOtherTextContinued) {
  const auto typeTwice = [this](InputField& field) {
    for (const char* const text : {"wrong", "right"}) {
      field.Focus();
      Type(text);
      Keys({{Key::Enter}});
    }
    return field.GetText();
  };
  EXPECT_EQ(typeTwice(Field(R"({ "content": "Password" })")), "right");
  EXPECT_EQ(typeTwice(Field()), "wrongright");
}

TEST_F(InputFieldTest, TabGoesOnToWhatCanBeUsedAndNoLetterBehindItIsLost) {
  WriteContent("templates/form.json", R"({ "children": [
    { "name": "name", "components": { "InputField": { "next": "#word" } } },
    { "name": "word", "components": { "InputField": { "next": "#again" } } },
    { "name": "again", "active": false, "components": { "InputField": { "next": "#name" } } } ] })");
  GameObject& form = *GameObject::Spawn("form", &*canvas);
  const auto text = [&](const char* name) { return form.Find(name)->Get<InputField>()->GetText(); };
  form.Find("name")->Get<InputField>()->Focus();
  Keys({{Key::Text, "ann"}, {Key::Tab}, {Key::Text, "se"}});
  Type("cret");
  EXPECT_EQ(text("name"), "ann");
  EXPECT_EQ(text("word"), "secret");
  // Tab goes from the last field to the first, and skips the hidden field between them. Shift+Tab goes back.
  Keys({{Key::Tab}, {Key::Text, "a"}, {.key = Key::Tab, .shift = true}, {Key::Text, "!"}});
  EXPECT_EQ(text("name"), "anna");
  EXPECT_EQ(text("word"), "secret!");
  EXPECT_EQ(text("again"), "");
}

TEST_F(InputFieldTest, FollowsAnOnScreenKeyboardAndSurvivesItsOwnEnd) {
  EXPECT_EQ(Keyboard::Open("desk")->GetStatus(), Keyboard::Status::LostFocus);
  Keyboard::SetSupported(true);
  InputField& field = Field(R"({ "content": "pin" })");
  field.OnSubmitted.Add(&field, [&] { field.Object().DestroyNow(); });
  field.Focus();
  Keyboard::Current()->SetText("1x2");
  Step();
  EXPECT_EQ(field.Label().Shown(), "••");
  Keyboard::Current()->Close(Keyboard::Status::Done);
  Step();
  EXPECT_THAT(heard, ElementsAre("changed 12", "submitted 12"));
  EXPECT_FALSE(Keyboard::IsVisible());
}

}  // namespace
