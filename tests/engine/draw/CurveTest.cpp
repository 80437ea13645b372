#include "engine/draw/Curve.h"

#include "engine/draw/Spline.h"
#include "engine/json/Json.h"
#include "tests/support/EngineTest.h"

namespace {

using CurveTest = EngineTest;

TEST_F(CurveTest, EveryEaseLeadsFromZeroToOneWithoutAJump) {
  for (const Ease ease : EnumValues<Ease>()) {
    float last = 0;
    for (int i = 0; i <= 2000; ++i) {
      const float value = Eased(ease, float(i) / 2000);
      ASSERT_NEAR(value, std::exchange(last, value), 0.04f) << EnumName(ease) << " at " << i;
    }
    EXPECT_EQ(last, 1) << EnumName(ease);
  }
  EXPECT_NEAR(Eased(Ease::OutBack, 0.58f), 1.1f, 0.001f);
}

TEST_F(CurveTest, ReadsEveryFormAndWritesItBack) {
  const struct {
    const char* text;
    float time, value;
  } cases[] = {
      {"[[0, 0], [2, 4]]", 0.5f, 1},
      {"[[0, 0], [2, 4]]", 9, 4},
      {R"([[1, 1], [0, 0], [0.5, 2, "outQuad"]])", 0.25f, 1.5f},
      {"[[0, 0, [0, 4]], [1, 0, [-4, 0]]]", 0.5f, 1},
      {R"("inQuad")", 0.5f, 0.25f},
      {R"({"keys": [[1, 0], [2, 4]], "after": "loop"})", 3.25f, 1},
      {R"({"keys": [[1, 0], [2, 4]], "before": "mirror"})", 0.75f, 1},
      {"3", 7, 3},
      {R"("Test/Fall")", 1, 5},
  };
  WriteContent("curves/test/fall.json", "[[0, 10], [2, 0]]");
  for (const auto& [text, time, value] : cases) {
    const Curve curve = Json::Read<Curve>(text).value();
    EXPECT_FLOAT_EQ(curve.At(time), value) << text;
    EXPECT_FLOAT_EQ(Json::Read<Curve>(Json::Write(curve)).value().At(time), value) << text;
  }
  EXPECT_FALSE(Json::Read<Curve>(R"("nowhere")"));
  EXPECT_FALSE(Json::Read<Curve>("[[0]]"));
}

TEST_F(CurveTest, SplinesPassTheirPointsAndKeepAnEvenSpeedByDistance) {
  const Spline smooth = Spline::CatmullRom({{0, 0}, {3, 0}, {9, 5}});
  EXPECT_EQ(smooth.At(0.5f), Vec3(3, 0));
  const float step = smooth.Length() / 50;
  for (int i = 0; i < 50; ++i) {
    EXPECT_NEAR(Distance(smooth.AtDistance(float(i) * step), smooth.AtDistance(float(i + 1) * step)), step, step / 10);
  }
  EXPECT_LT(Distance(Spline::Bezier({{0, 0}, {1, 2}, {2, 0}}).At(0.5f), {1, 1}), 1e-5f);
  EXPECT_NEAR(Json::Read<Spline>(R"({"points": [[0, 0], [3, 0], [3, 4]], "kind": "lines", "closed": true})")->Length(),
              12, 1e-4f);
}

}  // namespace
