#include "engine/ui/StyleChanges.h"

#include "engine/ui/Theme.h"

namespace {

constexpr size_t kMaxRimLengths = 3;

void ApplySize(const StyleChanges& changes, TextStyle& style) {
  const float least = style.size * style.leastShare;
  if (changes.size > 0) {
    style.size = *changes.size;
    if (style.leastShare < 1 && least < style.size) style.leastShare = least / style.size;
  }
  if (!changes.fit) return;
  style.leastShare = 1;
  if (changes.fit->most <= 0) return;
  style.size = changes.size > 0 ? std::min(style.size, changes.fit->most) : changes.fit->most;
  style.leastShare = Clamp01(changes.fit->least / style.size);
}

void ApplyOutline(const TextRim& rim, TextStyle& style) {
  style.outlineColor = rim.color.value_or(style.outlineColor);
  if (!rim.lengths.empty()) style.outline = std::max(0.0f, rim.lengths[0] / style.size);
  if (rim.lengths.empty() && style.outline == 0) style.outline = TextStyle::kUsualOutline;
  if (rim.on) return;
  style.outline = 0;
  if (!style.shadowColor) style.shadow = {};
}

void ApplyShadow(const TextRim& rim, TextStyle& style) {
  const auto length = [&](size_t index) { return index < rim.lengths.size() ? rim.lengths[index] / style.size : 0; };
  style.shadowColor = rim.color;
  style.shadow = rim.on && rim.lengths.empty() ? TextStyle::kUsualShadow : Vec2(length(0), length(1));
  style.shadowBlur = std::max(0.0f, length(2));
}

}  // namespace

void TextFit::Read(const Json::Node& node, Reading& reading) {
  const bool off = node.IsBool() && !node.Bool();
  const TextFit read{node[0].Float(), node[1].Float()};
  const bool good = node.Size() == 2 && read.least >= 0 && read.least <= read.most;
  if (reading.Expect(off || good, node, "[least size, largest size] or false")) *this = read;
}

Json::Node TextFit::Write() const { return Json::Node::List({least, most}); }

void TextRim::Read(const Json::Node& node, Reading& reading) {
  *this = {.on = !node.IsBool() || node.Bool()};
  if (node.IsBool()) return;
  if (!node.IsList()) return ReadValue(color, node, reading);
  if (!reading.Expect(node.Size() >= 1 && node.Size() <= 1 + kMaxRimLengths, node, "[colour, lengths]")) return;
  ReadValue(color, node[0], reading);
  for (size_t i = 1; i < node.Size(); ++i) ReadValue(lengths.emplace_back(), node[i], reading);
}

Json::Node TextRim::Write() const {
  if (!on || !color) return on;
  Json::Node list = Json::Node::List({color->ToText()});
  for (const float length : lengths) list.Add(length);
  return list;
}

void StyleChanges::Describe(Description<StyleChanges>& type) {
  type.Field("font", &StyleChanges::font)
      .Field("size", &StyleChanges::size)
      .Field("fit", &StyleChanges::fit)
      .Field("align", &StyleChanges::align)
      .Field("wrap", &StyleChanges::wrap)
      .Field("overflow", &StyleChanges::overflow)
      .Field("lineStep", &StyleChanges::lineStep)
      .Field("spacing", &StyleChanges::spacing)
      .Field("equalDigits", &StyleChanges::equalDigits)
      .Field("gradient", &StyleChanges::gradient)
      .Field("outline", &StyleChanges::outline)
      .Field("shadow", &StyleChanges::shadow);
}

void StyleChanges::ApplyTo(TextStyle& style) const {
  if (font) style.fonts = Theme::Fonts(*font);
  ApplySize(*this, style);
  style.align = align.value_or(style.align);
  style.wrap = wrap.value_or(style.wrap);
  style.overflow = overflow.value_or(style.overflow);
  style.lineStep = lineStep.value_or(style.lineStep);
  style.spacing = spacing.value_or(style.spacing);
  style.equalDigits = equalDigits.value_or(style.equalDigits);
  if (gradient) style.gradient = gradient;
  if (outline) ApplyOutline(*outline, style);
  if (shadow) ApplyShadow(*shadow, style);
}
