#include "engine/draw/SpriteView.h"
#include "engine/ui/Image.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/shell/shelf/TextStrokeChanger.h"
#include "tests/game/shell/widgets/Stage.h"

namespace {

TEST(Arrangers, ASpriteIsScaledToItsTargetSize) {
  OnStage([](Game& game) {
    const auto fixture = Template::Parse(
        "room",
        R"({ "sprite": "backdrop/kitchen", "scale": 3, "components": { "SpriteResizer": { "targetSize": [4, 5] } } })");
    GameObject& room = fixture->Spawn();
    game.Advance(0.2);
    EXPECT_NEAR(room.Get<SpriteView>()->Size().x * room.LocalScale().x, 4, 0.01);
    EXPECT_NEAR(room.Get<SpriteView>()->Size().y * room.LocalScale().y, 5, 0.01);
  });
}

TEST(Arrangers, OnlyEnoughActiveButtonsScroll) {
  OnStage([](Game& game) {
    for (const int required : {2, 3}) {
      GameObject& column = Put(Concat(R"({ "from": "scroll/area",
        "items": [ { "name": "button{i}", "repeat": 2 }, { "name": "off", "active": false } ],
        "children": [ { "name": "line" } ],
        "components": { "ButtonScrollEnabler": { "Scroller": "#", "ScrollLines": ["#line"], "ButtonsParent": "#items",
          "ButtonsRequiredForScollEnable": )",
                                      required, " } } }"));
      game.Advance(1.1);
      EXPECT_EQ(column.Get<Scroll>()->IsEnabled(), required == 2);
      EXPECT_EQ(column.Find("line")->IsActive(), required == 2);
    }
  });
}

TEST(Arrangers, ChildrenTakeTheirPlacesAndAnEmptyGridLosesItsPicture) {
  OnStage([](Game& game) {
    GameObject& grid = Put(R"({ "image": "", "children": [ { "name": "cell{i}", "repeat": 3 } ], "components": {
      "GridViewOffImage": { "p": "#", "img": "#" },
      "ScrollChildHierarchyFixer": { "ChildData": [ { "TargetChild": "#cell2", "TargetChildIndex": 0 },
        { "TargetChild": "#cell0", "TargetChildIndex": 9 } ] } } })");
    game.Step(2);
    EXPECT_TRUE(grid.Get<Image>()->IsEnabled());
    std::string order;
    for (const auto& cell : grid.Children()) order += cell->Name();
    EXPECT_EQ(order, "cell2cell1cell0");
    for (const char* name : {"cell0", "cell1", "cell2"}) grid.Find(name)->Destroy();
    game.Step(2);
    EXPECT_FALSE(grid.Get<Image>()->IsEnabled());
  });
}

TEST(Arrangers, ATextTakesItsTagsAndItsLooks) {
  OnStage([](Game&) {
    GameObject& label = Put(R"({ "text": "", "style": "body", "components": {
      "TextMultiMaterialFont": { "stringTargetText": "#", "targetTextStringFormat": "{2}a{3} {0}b{1}", "richTextTagDatas": [
        { "richTextStartTag": "<b>", "richTextEndTag": "</b>" }, { "richTextStartTag": "<i>", "richTextEndTag": "</i>" } ] },
      "TextStrokeChanger": { "TargetRichText": "#", "UIChangesData": [
        { "FontMaterial": "title", "IsApplyFontColor": true, "fontColor": "#ff0000" }, { "fontColor": "#00ff00" } ] } } })");
    const Text& text = *label.Get<Text>();
    EXPECT_EQ(text.GetText(), "<i>a</i> <b>b</b>");
    for (const int look : {0, 1}) {
      label.Get<TextStrokeChanger>()->UpdateTextStroke(look);
      EXPECT_EQ(text.GetStyleName(), "title");
      EXPECT_EQ(text.GetColor().g, 0);
    }

    GameObject& tabs =
        Put(R"({ "children": [ { "name": "tab{i}", "repeat": 2 } ], "components": { "TextStrokeChanger": {
      "TakeGivenRefrenceTextDirect": true, "OperationComponents": { "Sprites": ["#tab0", "#tab1"] } } } })");
    for (const int shown : {0, 1, 2, 0}) {
      tabs.Get<TextStrokeChanger>()->TestOffline();
      for (const int tab : {0, 1}) EXPECT_EQ(tabs.Find(Concat("tab", tab))->IsActive(), tab == shown);
    }
  });
}

TEST(Arrangers, APanelFollowsTheObjectOfItsHelper) {
  OnStage([](Game& game) {
    GameObject& widget = Put(R"({ "children": [
      { "name": "switch", "components": { "PopOnOffHelper": { "instance": "#panel" } } },
      { "name": "panel", "active": false, "components": { "CafePass::IN_OUT_Pop": {} } } ] })");
    for (const bool open : {true, false, true}) {
      widget.Find("switch")->SetActive(open);
      game.Advance(1);
      EXPECT_EQ(widget.Find("panel")->IsActive(), open);
      EXPECT_NEAR(widget.Find("panel")->LocalScale().x, open ? 1 : 0.3, 0.01);
    }
    widget.Destroy();
    game.Advance(0.5);
  });
}

}  // namespace
