#include "engine/draw/Particles.h"

#include "engine/draw/Burst.h"
#include "engine/draw/Trail.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "tests/engine/draw/DrawTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class ParticlesTest : public DrawTest {
 protected:
  Particles& Make(std::string_view fields, GameObject* parent = nullptr) {
    const std::string path = Concat("test/burst", ++files);
    WriteContent("bursts/" + path + ".json", Concat(R"({ "image": "ui/white", )", fields, " }"));
    Particles& particles = GameObject::Create("burst", parent).Add<Particles>();
    particles.SetBurst(path);
    return particles;
  }

  int files = 0;
};

TEST_F(ParticlesTest, EmittersCreateTheConfiguredNumberOfParticles) {
  const std::pair<const char*, int> kCountsAfterASecond[] = {
      {R"("count": 5)", 5},
      {R"("count": 5, "delay": 2)", 0},
      {R"("rate": 20, "duration": 0.5)", 10},
      {R"("count": 2, "loop": true, "duration": 0.3)", 8},
      {R"("rate": 10, "loop": true, "duration": 0.25, "prewarm": true)", 50},
      {R"("count": 1, "emitters": { "a": {}, "b": { "count": 3 } })", 4},
      {R"("from": "test/burst6", "emitters": { "a": null })", 3},
  };
  for (const auto& [fields, count] : kCountsAfterASecond) {
    const Particles& particles = Make(Concat(R"("life": 5, )", fields));
    Step(61);
    EXPECT_EQ(particles.Count(), count) << fields;
  }
}

TEST_F(ParticlesTest, StopLetsThemLiveOutAndPauseHoldsThemWithTheirChildren) {
  const Ref<Particles> parent = &Make(R"("rate": 30, "loop": true, "life": 0.2)");
  const Ref<Particles> child = &Make(R"("count": 3, "life": 1)", &parent->Object());
  parent->whenDone = Particles::WhenDone::Destroy;
  Advance(0.25);
  parent->Pause();
  Advance(2);
  parent->Play();
  EXPECT_EQ(child->Count(), 3);
  parent->Stop();
  EXPECT_GT(parent->Count(), 0);
  Advance(0.25);
  EXPECT_FALSE(parent->IsAlive(false));
  EXPECT_TRUE(parent->IsAlive());
  Advance(0.6);
  EXPECT_FALSE(parent);
}

TEST_F(ParticlesTest, InWorldSpaceTheyStayBehindAndCellsAreCutFromTheSheet) {
  Make(R"("count": 1, "size": 2, "color": "#ff0000", "space": "world")")
      .Object()
      .SetParent(&Square("carrier").Object());
  Make(R"("count": 1, "size": 2, "color": "#00ff00", "at": [0, 3])").Object().SetParent(Scenes::Find("carrier"));
  Step();
  Scenes::Find("carrier")->SetPosition({5, 0});
  Step();
  EXPECT_THAT(At({0, 0}), IsAbout(kRed));
  EXPECT_THAT(At({5, 3}), IsAbout(kGreen));

  Picture sheet(16, 16, kRed);
  sheet.Paste(Picture(8, 8, kBlue), 8, 0);
  Burst burst{{{.image = {{Sprite::Of(sheet)}}, .cells = {2, 2}, .animate = 1, .count = {1, 1}, .at = {-5, 0}}}};
  burst.emitters[0].size = NumberOverLife();
  GameObject::Create("film").Add<Particles>().SetBurst(std::make_shared<const Burst>(burst));
  Advance(0.1);
  EXPECT_THAT(At({-5, 0}), IsAbout(kRed));
  Advance(0.25);
  EXPECT_THAT(At({-5, 0}), IsAbout(kBlue));
}

TEST_F(ParticlesTest, DoNotUseTheGamesRandomSeries) {
  const float undisturbed = Random::Value();
  Restart();
  const Ref<Particles> stars = &Particles::Spawn("stars", {1, 2});
  Advance(stars->Duration() + 0.05);
  EXPECT_FALSE(stars);
  EXPECT_EQ(Random::Value(), undisturbed);
}

TEST_F(ParticlesTest, AFaultyBurstSaysWhereAndEnds) {
  const Particles& particles = Make("\"count\": 2,\n\"sped\": 3,\n\"life\": \"long\"");
  EXPECT_THAT(Fault::Take(), ElementsAre(HasSubstr(R"(burst1.json:2: sped: no such field; did you mean "speed"?)"),
                                         HasSubstr("burst1.json:3: life: expected a number")));
  Advance(1.1);
  EXPECT_FALSE(particles.IsAlive());
}

TEST_F(ParticlesTest, ATrailShowsTheLastStretchOfTheWayAndRunsOut) {
  Trail& trail = GameObject::Create("comet").Add<Trail>();
  trail.life = 0.5f;
  trail.width = trail.fade = {};
  for (int frame = 0; frame <= 60; ++frame, Step()) trail.Object().SetPosition({float(frame) / 10, 0});
  EXPECT_THAT(At({3.3f, 0.3f}), IsAbout(Color::White()));
  EXPECT_THAT(At({2.7f, 0}), IsAbout(Color::Black()));
  Advance(0.55);
  EXPECT_FALSE(trail.IsShown());
}

}  // namespace
