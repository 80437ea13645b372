#include "engine/draw/Swarm.h"

#include "engine/draw/Painter.h"
#include "engine/time/Random.h"

namespace {

constexpr float kPrewarmStep = 1.0f / 20;
constexpr float kSwaysInSecond = 0.7f;
// The minimum height of a tumbling particle, as a share of its full height. Otherwise it would vanish when it is seen
// from its edge.
constexpr float kThinnest = 0.12f;

float Wave(float turns) { return std::cos(turns * 2 * kPi); }

// Returns the size of an authored unit in the world.
float WorldUnit(const Swarm::Origin& origin) { return origin.unit * origin.toWorld.x.XY().Length(); }

}  // namespace

void Swarm::Start() {
  emitting = true;
  time = owed = 0;
  rounds = 0;
  lastPlace.reset();
}

void Swarm::Advance(float seconds, const Origin& origin, Random& random) {
  if (emitting && !lastPlace) {
    // This is the first frame after Start. Unless there are particles already, no time passes in it, so that it shows
    // the new particles as they are born.
    lastPlace = origin.toWorld.origin.XY();
    const int steps = emitter->prewarm ? int((emitter->delay + emitter->life.most) / kPrewarmStep) : 0;
    for (int i = 0; i < steps; ++i) Step(kPrewarmStep, origin, random);
    if (particles.empty()) seconds = 0;
  }
  Step(seconds, origin, random);
}

void Swarm::Step(float seconds, const Origin& origin, Random& random) {
  const float kept = std::exp(-emitter->drag * seconds);
  for (Particle& particle : particles) {
    particle.age += seconds;
    particle.velocity = (particle.velocity + emitter->gravity.value * (particle.unit * seconds)) * kept;
    particle.position += particle.velocity * seconds;
    if (emitter->sway != 0) {
      particle.position.x +=
          emitter->sway * particle.unit * seconds * Wave(particle.age * kSwaysInSecond + particle.phase);
    }
    particle.rotation += particle.spin * seconds;
  }
  std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life - kTimeSlack; });
  if (emitting) Emit(seconds, origin, random);
}

void Swarm::Emit(float seconds, const Origin& origin, Random& random) {
  const Vec2 place = origin.toWorld.origin.XY();
  const Vec2 wayBack = *std::exchange(lastPlace, place) - place;
  const float before = std::max(time - emitter->delay, 0.0f);
  time += seconds;
  const float since = time - emitter->delay;
  if (since < -kTimeSlack) return;

  for (; (rounds == 0 || emitter->loop) && float(rounds) * emitter->duration <= since + kTimeSlack; ++rounds) {
    Add(int(std::lround(emitter->count.At(random.NextValue()))), origin, {}, random);
  }
  owed += emitter->rate * std::max((emitter->loop ? since : std::min(since, emitter->duration)) - before, 0.0f);
  if (WorldUnit(origin) > 0) owed += emitter->perUnit * wayBack.Length() / WorldUnit(origin);
  const float whole = std::floor(owed + kTimeSlack);
  owed -= whole;
  Add(int(std::min(whole, float(kMaxParticles))), origin, wayBack, random);

  if (!emitter->loop) {
    emitting = time < emitter->End() - kTimeSlack;
  } else if (rounds > 1) {
    // Subtract the rounds that are over. Otherwise `time` would grow for hours, and a large float is less exact.
    time -= float(std::exchange(rounds, 1) - 1) * emitter->duration;
  }
}

// Creates particles. In world space, they are spread along the path from the object's last position, so that a fast
// object leaves no gaps. `wayBack` leads to that position.
void Swarm::Add(int count, const Origin& origin, Vec2 wayBack, Random& random) {
  if (!createsParticles) return;
  const int firstSector = count > 1 ? random.Next(0, count) : 0;
  for (int i = 0; i < count && particles.size() < kMaxParticles; ++i) {
    // Particles that are born together share the angles evenly. With purely random angles, a small burst would often be
    // lopsided.
    const float angleLot = (float((i + firstSector) % count) + random.NextValue()) / float(count);
    Particle& particle = particles.emplace_back(Make(origin, angleLot, random));
    if (!IsInWorld()) continue;
    particle.position = origin.toWorld.Flat(particle.position * origin.unit) + wayBack * (float(i) / float(count));
    particle.velocity = origin.toWorld.Direction(particle.velocity * origin.unit).XY();
    particle.unit = WorldUnit(origin);
  }
}

Swarm::Particle Swarm::Make(const Origin& origin, float angleLot, Random& random) const {
  const auto draw = [&](const Spread& spread) { return spread.At(random.NextValue()); };
  const Emitter::Shape& shape = emitter->shape;
  Vec2 direction = Vec2::OfAngle(emitter->angle.At(angleLot));
  Vec2 offset = random.NextInCircle() * shape.circle + direction * shape.ring;
  offset.x += shape.box.x * (random.NextValue() - 0.5f);
  offset.y += shape.box.y * (random.NextValue() - 0.5f);
  if (emitter->outward && offset != Vec2()) direction = offset.Normalized();
  return {.position = emitter->at + offset,
          .velocity = direction * draw(emitter->speed),
          .life = draw(emitter->life),
          .rotation = draw(emitter->rotation) + origin.rotation,
          .spin = draw(emitter->spin),
          .tumble = draw(emitter->tumble),
          .scale = draw(emitter->scale),
          .pictureLot = random.NextValue(),
          .sizeLot = random.NextValue(),
          .colorLot = random.NextValue(),
          .alphaLot = random.NextValue(),
          .phase = random.NextValue()};
}

// Returns the particle's sprite, and sets `cell` to the part of the sprite that it shows, from (0, 0) at the lower left
// to (1, 1). Cells are counted in rows from the upper left.
const Sprite& Swarm::PictureOf(const Particle& particle, Box& cell) const {
  const auto [columns, rows] = emitter->cells;
  const int count = int(emitter->image.sprites.size()) * columns * rows;
  const float share = emitter->animate > 0 ? emitter->animate * particle.age / particle.life : particle.pictureLot;
  const int picture = int(share * float(count)) % count;
  const int index = picture % (columns * rows);
  const Vec2 size(1 / float(columns), 1 / float(rows));
  const int row = rows - 1 - index / columns;
  cell.min = Vec2(float(index % columns), float(row)) * size;
  cell.max = cell.min + size;
  return *emitter->image.sprites[picture / (columns * rows)];
}

Vec2 Swarm::SizeOf(const Particle& particle, const Sprite& sprite) const {
  Vec2 size = sprite.WorldSize() * Vec2(1 / float(emitter->cells[0]), emitter->aspect / float(emitter->cells[1]));
  if (emitter->size) size *= emitter->size->At(particle.sizeLot, particle.age / particle.life) / size.x;
  return size * (particle.scale * particle.unit);
}

std::optional<Box> Swarm::Bounds(const Origin& origin) const {
  if (particles.empty()) return std::nullopt;
  Box box{particles[0].position, particles[0].position};
  Box cell;
  for (const Particle& particle : particles) {
    const float reach = SizeOf(particle, PictureOf(particle, cell)).Length();
    box = box.Including(particle.position - Vec2(reach, reach)).Including(particle.position + Vec2(reach, reach));
  }
  return IsInWorld() ? origin.toWorld.Inverse().Bounds(box) : Box{box.min * origin.unit, box.max * origin.unit};
}

void Swarm::Draw(Painter& painter, const Origin& origin, BlendMode usualBlend) const {
  painter.SetTransform(IsInWorld() ? Transform() : origin.toWorld * Transform::Of({}, {}, Vec3::All(origin.unit)));
  painter.SetBlend(emitter->blend == BlendMode::Normal ? usualBlend : emitter->blend);
  const bool isSheet = emitter->cells != std::array{1, 1};
  for (const Particle& particle : particles) {
    const float age = particle.age / particle.life;
    Color color = emitter->color.At(particle.colorLot, age);
    color.a *= Clamp01(emitter->alpha.At(particle.alphaLot, age));

    Box cell;
    const Sprite& sprite = PictureOf(particle, cell);
    Vec2 size = SizeOf(particle, sprite);
    if (particle.tumble != 0)
      size.y *= std::max(std::abs(Wave(particle.age * particle.tumble + particle.phase)), kThinnest);
    const Vec2 right = Vec2::OfAngle(particle.rotation + (emitter->align ? particle.velocity.Angle() : 0));
    const Vec2 up(-right.y, right.x);
    const Vec2 pivot = isSheet ? Vec2(0.5f, 0.5f) : sprite.pivot;
    const auto corner = [&](Vec2 share) {
      const Vec2 local = (share - pivot) * size;
      return Vertex{particle.position + right * local.x + up * local.y, sprite.Uv(cell.min + share * cell.Size()),
                    color};
    };
    painter.DrawQuad(sprite.texture.get(), {corner({0, 0}), corner({1, 0}), corner({1, 1}), corner({0, 1})});
  }
}
