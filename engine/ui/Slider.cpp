#include "engine/ui/Slider.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

REGISTER(Slider);

namespace {

// Where the picture's fill begins, for each value of Towards.
constexpr Image::FillFrom kFillFrom[] = {Image::FillFrom::Left, Image::FillFrom::Right, Image::FillFrom::Bottom,
                                         Image::FillFrom::Top};
// If the fill has no picture, its anchors must stay this far apart. With equal anchors it would no longer stretch, and
// take its own size instead.
constexpr float kMinSpan = 1e-6f;

}  // namespace

void Slider::Describe(Description<Slider>& type) {
  type.Base<Rail>()
      .Field("value", &Slider::value)
      .Field("min", &Slider::min)
      .Field("max", &Slider::max)
      .Field("whole", &Slider::whole)
      .Field("fill", &Slider::fill)
      .Field("change", &Slider::OnChanged)
      .Call("SetValue", &Slider::SetValue);
}

void Slider::SetValue(float newValue) {
  const float before = value;
  SetQuietly(newValue);
  if (value != before) OnChanged.Raise(value);
}

void Slider::SetQuietly(float newValue) {
  if (std::isnan(newValue)) return;
  value = Allowed(newValue);
  Show();
}

void Slider::SetRange(float least, float most) {
  min = least;
  max = most;
  SetValue(value);
}

float Slider::Allowed(float wish) const { return std::clamp(whole ? std::round(wish) : wish, min, std::max(min, max)); }

void Slider::Show() {
  ShowHandle();
  if (!fill) return;
  Image* const picture = fill->Object().Get<Image>();
  if (!picture) return Span(*fill, 0, std::max(Share(), kMinSpan));
  picture->SetFillFrom(kFillFrom[int(towards)]);
  picture->SetFill(Share());
}
