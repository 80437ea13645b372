#include "engine/objects/Template.h"

#include <gmock/gmock.h>

#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

class Gadget final : public Component {
 public:
  static void Describe(Description<Gadget>& type) {
    type.Field("count", &Gadget::count)
        .Field("word", &Gadget::word)
        .Field("target", &Gadget::target)
        .Field("other", &Gadget::other)
        .Field("spare", &Gadget::spare)
        .Field("change", &Gadget::onChange)
        .Call("Note", &Gadget::Note)
        .Call("Aim", &Gadget::Aim);
  }

  void OnCreated() override { otherCountAtCreation = other ? other->count : -1; }
  void Note(const std::string& text) { notes.push_back(text); }
  void Aim(GameObject* object) { target = object; }

  int count = 0;
  std::string word;
  Ref<GameObject> target;
  Ref<Gadget> other;
  TemplatePtr spare;
  Calls<int> onChange;
  int otherCountAtCreation = 0;
  std::vector<std::string> notes;
};
REGISTER(Gadget);

class Templates : public EngineTest {
 protected:
  void Write(std::string_view path, std::string_view text) { WriteContent(Concat("templates/", path, ".json"), text); }

  GameObject& Spawn(std::string_view text, GameObject* parent = nullptr) {
    Write("t/Made", text);
    return *GameObject::Spawn("T/made", parent);
  }

  static Gadget& At(const GameObject& root, std::string_view path) { return *root.Find(path)->Get<Gadget>(); }

  // Returns the names of an object's children, for example "a(b c) -d": "a" has the children "b" and "c", and "d" is
  // inactive.
  static std::string Outline(const GameObject& object) {
    std::vector<std::string> parts;
    for (const GameObject* const child : object.Children()) {
      parts.push_back(Concat(child->IsActive() ? "" : "-", child->Name(),
                             child->ChildCount() > 0 ? Concat("(", Outline(*child), ")") : ""));
    }
    return Strings::Join(parts, " ");
  }

  void WriteKnob() {
    Write("t/knob", R"({ "components": { "Gadget": { "target": "#icon", "count": 1, "word": "base" } },
      "params": { "label": "#icon.Gadget.word", "tag": ["#.tag", "#icon.tag"] },
      "children": [ { "name": "icon", "active": false, "components": { "Gadget": {} } } ] })");
  }
};

TEST_F(Templates, ACopyHasAllItsFieldsBeforeAnyOfItIsCreated) {
  GameObject& made = Spawn(R"({ "tag": "box", "channel": 3, "at": [1, 2], "scale": 2, "angle": 90,
    "components": { "Gadget": { "other": "#inner", "spare": "t/made" }, "Gadget#2": { "enabled": false } },
    "children": [ { "name": "inner", "components": { "Gadget": { "count": 7 } } } ] })");
  EXPECT_EQ(made.Name(), "Made(Clone)");
  EXPECT_EQ(made.Tag(), "box");
  EXPECT_EQ(made.Child(0)->Channel(), 3);
  EXPECT_EQ(made.LocalPosition(), Vec3(1, 2, 0));
  EXPECT_EQ(made.LocalScale().y, 2);
  EXPECT_EQ(made.LocalAngle(), 90);
  const std::vector<Gadget*> gadgets = made.GetAll<Gadget>();
  ASSERT_EQ(gadgets.size(), 2);
  EXPECT_EQ(gadgets[0]->otherCountAtCreation, 7);
  EXPECT_FALSE(gadgets[1]->IsEnabled());
  EXPECT_NE(gadgets[0]->spare->Spawn<Gadget>()->other, gadgets[0]->other);
}

TEST_F(Templates, ADerivedTemplateChangesAddsAndRemoves) {
  Write("t/window", R"({ "components": { "Gadget": { "count": 1, "word": "kept" }, "Sorting": {} }, "children": [
    { "name": "frame", "children": [ { "name": "close" }, { "name": "title" } ] }, { "name": "shade" } ] })");
  GameObject& made = Spawn(R"({ "from": "t/window", "components": { "Gadget": { "count": 2 }, "Sorting": null },
    "children": [ { "name": "close", "remove": true }, { "name": "frame/title", "active": false },
                  { "name": "twin" }, { "name": "twin" }, { "name": "back", "before": "frame" } ] })");
  EXPECT_EQ(Outline(made), "back frame(-title) shade twin twin");
  EXPECT_EQ(made.Get<Gadget>()->count, 2);
  EXPECT_EQ(made.Get<Gadget>()->word, "kept");
  EXPECT_EQ(made.Get<Sorting>(), nullptr);
  EXPECT_EQ(Outline(*GameObject::Spawn("t/window")), "frame(close title) shade");
}

TEST_F(Templates, ParamsSetTheirTargetsAndSwitchThemOn) {
  WriteKnob();
  Write("t/panel",
        R"({ "params": { "caption": "#knob.label" }, "children": [ { "name": "knob", "from": "t/knob" } ] })");
  GameObject& made = Spawn(R"({ "children": [ { "name": "plain", "from": "t/knob" },
    { "name": "tagged", "from": "t/knob", "tag": "x" }, { "from": "t/panel", "caption": "hello" } ] })");
  EXPECT_EQ(Outline(made), "plain(-icon) tagged(icon) panel(knob(icon))");
  EXPECT_EQ(made.Find("tagged")->Tag() + made.Find("tagged/icon")->Tag(), "xx");
  EXPECT_EQ(At(made, "panel/icon").word, "hello");
}

TEST_F(Templates, RepeatCountsInNamesValuesAndCalls) {
  WriteKnob();
  GameObject& made = Spawn(R"json({ "components": { "Gadget": {} }, "children": [
    { "repeat": 2, "name": "row{i}", "children": [ { "repeat": 2, "name": "box{i}", "from": "t/knob",
      "components": { "Gadget": { "count": "{i+1}", "change": "Gadget.Note(box {i})" } } } ] } ] })json");
  EXPECT_EQ(Outline(made), "row0(box0(-icon) box1(-icon)) row1(box0(-icon) box1(-icon))");
  Gadget& last = At(made, "row1/box1");
  last.onChange.Raise(0);
  EXPECT_EQ(last.count, 2);
  EXPECT_THAT(last.notes, ElementsAre("box 1"));
  EXPECT_EQ(last.target, made.Find("row1/box1/icon"));
}

TEST_F(Templates, ANameMeansTheObjectOfTheFileThatWritesIt) {
  WriteKnob();
  GameObject& made = Spawn(R"({ "components": { "Gadget": { "target": "#icon", "other": "#second/icon" } },
    "children": [ { "name": "first", "from": "t/knob" },
                  { "name": "second", "from": "t/knob", "components": { "Gadget": { "other": "#icon" } } },
                  { "name": "own", "children": [ { "name": "icon", "components": { "Gadget": {} } } ] } ] })");
  EXPECT_EQ(made.Get<Gadget>()->target, made.Find("own/icon"));
  EXPECT_EQ(made.Get<Gadget>()->other, &At(made, "second/icon"));
  EXPECT_EQ(At(made, "first").target, made.Find("first/icon"));
  EXPECT_EQ(At(made, "second").target, made.Find("second/icon"));
  EXPECT_EQ(At(made, "second").other, &At(made, "own/icon"));
}

TEST_F(Templates, ShortKeysGoToTheirComponents) {
  GameObject& made = Spawn(R"({ "children": [
    { "name": "piece", "sprite": "", "at": [1, 2], "order": 4, "alpha": 0.5 },
    { "name": "panel", "size": [200, 100], "alpha": 0.25, "children": [
      { "name": "bare", "at": [10, 20] },
      { "name": "picture", "image": { "color": "#ff0000" }, "touch": true, "stretch": 10 } ] } ] })");
  EXPECT_EQ(made.Get<Rect>(), nullptr);
  EXPECT_EQ(made.Find("piece")->Get<Rect>(), nullptr);
  EXPECT_EQ(made.Find("piece")->Get<SpriteView>()->Alpha(), 0.5f);
  EXPECT_EQ(Sorting::OrderOf(*made.Find("piece")), 4);
  EXPECT_EQ(made.Find("panel")->Get<Group>()->Alpha(), 0.25f);
  EXPECT_EQ(made.Find("bare")->Get<Rect>()->AnchoredPosition(), Vec2(10, 20));
  const GameObject& picture = *made.Find("picture");
  EXPECT_EQ(picture.Get<Image>()->GetColor(), Color::Rgb(0xff0000));
  EXPECT_TRUE(picture.Get<Image>()->TakesTouches());
  EXPECT_EQ(picture.Get<Rect>()->Size(), Vec2(180, 80));

  EXPECT_NE(GameObject::Spawn("t/made", made.Find("panel"))->Find("piece")->Get<Rect>(), nullptr);
}

TEST_F(Templates, AuthoredCallsFindTheirTypeAboveThenInTheTemplateThenAnywhere) {
  Gadget& stranger = GameObject::Create("stranger").Add<Gadget>();
  GameObject& made = Spawn(R"json({ "children": [
    { "name": "aside", "active": false, "components": { "Gadget": {} } },
    { "name": "above", "components": { "Gadget": { "change": "Gadget.Note" } }, "children": [
      { "name": "near", "press": ["Gadget.Note('a, b')", "Gadget.Aim(#aside)"] } ] },
    { "name": "far", "shown": "Gadget.Note(on)", "hidden": "Gadget.Note(off)" } ] })json");
  made.Find("near")->Get<Button>()->Click();
  At(made, "above").onChange.Raise(5);
  made.Find("far")->SetActive(false);
  EXPECT_THAT(At(made, "above").notes, ElementsAre("a, b", "5"));
  EXPECT_EQ(At(made, "above").target, made.Find("aside"));
  EXPECT_THAT(At(made, "aside").notes, ElementsAre("on", "off"));

  Spawn(R"json({ "shown": "Gadget.Note(hello)", "hidden": "Gadget.Note(bye)" })json").DestroyNow();
  EXPECT_THAT(stranger.notes, ElementsAre("hello"));
}

TEST_F(Templates, AnAuthoredCallMayNameItsObjectAndSwitchIt) {
  GameObject& made = Spawn(R"json({ "components": { "Gadget": {} }, "children": [
    { "name": "aside", "active": false, "components": { "Gadget": {} } },
    { "name": "button", "press": ["#aside.Gadget.Note(1.5)", "#aside.SetActive(true)"] } ] })json");
  made.Find("button")->Get<Button>()->Click();
  EXPECT_THAT(At(made, "aside").notes, ElementsAre("1.5"));
  EXPECT_TRUE(made.Find("aside")->IsActive());
}

TEST_F(Templates, AllFaultsOfAFileAreNamedAndCostOnlyThemselves) {
  GameObject& made = Spawn(R"({ "ancor": "left",
    "components": { "Gadget": { "cuont": 1, "count": "many", "word": "fine", "target": "#nobody" },
                    "Gadgte": {} },
    "children": [
      { "press": "Gadget.Not" },
      { "from": "t/mad", "label": "x" },
      { "name": "ghost", "remove": true },
      { "color": "#ffffff" } ] })");
  EXPECT_EQ(made.Get<Gadget>()->word, "fine");
  const auto at = [](int line, std::string_view what) { return Concat("content/templates/t/Made.json:", line, what); };
  EXPECT_THAT(Fault::Take(),
              UnorderedElementsAre(at(1, R"(: ancor: no such key; did you mean "anchor"?)"),
                                   at(2, R"(: Gadget.cuont: no such field; did you mean "count"?)"),
                                   at(2, ": Gadget.count: expected a whole number"),
                                   at(2, R"(: Gadget.target: no object "nobody" in this template)"),
                                   at(3, R"(: Gadgte: no such component; did you mean "Gadget"?)"),
                                   at(5, R"(: press: Gadget has no operation "Not"; did you mean "Note"?)"),
                                   at(6, R"(: from: no such template "t/mad"; did you mean "t/Made"?)"),
                                   at(7, R"(: name: no object "ghost")"), at(8, ": color: nothing is drawn here")));
}

TEST_F(Templates, MissingBrokenAndCircularOnesAreFaults) {
  Write("t/broken", "{\n\"name\": }");
  Write("t/hen", R"({ "from": "t/egg" })");
  Write("t/egg", R"({ "children": [ { "from": "t/hen" } ] })");
  EXPECT_EQ(GameObject::Spawn("t/none"), nullptr);
  EXPECT_EQ(GameObject::Spawn("t/broken"), nullptr);
  EXPECT_NE(GameObject::Spawn("t/hen"), nullptr);
  EXPECT_THAT(Fault::Take(), ElementsAre(HasSubstr("no such template \"t/none\""), HasSubstr("t/broken.json:2: "),
                                         HasSubstr("t/egg.json:1: from: \"t/hen\" leads back")));
}

TEST_F(Templates, AChangedBaseShowsInTheNextCopy) {
  Write("t/base", R"({ "tag": "old" })");
  EXPECT_EQ(Spawn(R"({ "from": "t/base" })").Tag(), "old");
  Write("t/base", R"({ "tag": "new" })");
  EXPECT_EQ(GameObject::Spawn("t/made")->Tag(), "new");
}

TEST_F(Templates, WhatIsSpawnedBelowADestroyedParentGoesWithIt) {
  WriteKnob();
  GameObject& parent = GameObject::Create("parent");
  parent.Destroy();
  EXPECT_FALSE(GameObject::Spawn("t/knob", &parent)->IsAlive());
  Step();
}

}  // namespace
