#include "engine/draw/SpriteView.h"
#include "game/meta/shelf/MansionComponentFactory.h"
#include "tests/support/EngineTest.h"

namespace {

using ComponentFactory = EngineTest;

TEST_F(ComponentFactory, MakesTheComponentWithTheObjectThatItStandsOn) {
  const TemplatePtr lamp = Template::Parse("lamp", R"({ "components": { "SpriteView": {} } })");
  GameObject& room = GameObject::Create("room");
  SpriteView* const made = MansionComponentFactory<SpriteView>().Create(*lamp, &room);
  ASSERT_TRUE(made);
  EXPECT_EQ(made->Object().Parent(), &room);
}

}  // namespace
