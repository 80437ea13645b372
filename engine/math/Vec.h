#pragma once

#include <algorithm>
#include <cmath>

inline constexpr float kPi = 3.14159265358979323846f;

constexpr float Radians(float degrees) { return degrees * (kPi / 180); }
constexpr float Degrees(float radians) { return radians * (180 / kPi); }
constexpr float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }

// Returns the value after `share` of the way. `share` isn't clamped: some eases overshoot and pass more than 1.
template <class T>
constexpr T Lerp(const T& from, const T& to, float share) {
  return from + (to - from) * share;
}

// Returns how far `value` is on the way from `from` to `to`, as a number from 0 to 1. Returns 0 if `from` and `to` are
// equal.
constexpr float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}

struct Vec2 {
  float x = 0;
  float y = 0;

  constexpr Vec2() = default;
  constexpr Vec2(float x, float y) : x(x), y(y) {}

  constexpr float& operator[](int axis) { return axis == 0 ? x : y; }
  constexpr float operator[](int axis) const { return axis == 0 ? x : y; }
  constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
  constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
  constexpr Vec2 operator*(Vec2 other) const { return {x * other.x, y * other.y}; }
  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
  constexpr Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
  constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
  constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
  constexpr Vec2& operator*=(float factor) { return *this = *this * factor; }
  constexpr bool operator==(const Vec2&) const = default;

  constexpr float Dot(Vec2 other) const { return x * other.x + y * other.y; }
  float Length() const { return std::sqrt(Dot(*this)); }
  Vec2 Normalized() const { return Length() > 0 ? *this / Length() : Vec2(); }
  // Degrees, counter-clockwise from the x axis.
  float Angle() const { return Degrees(std::atan2(y, x)); }
  static Vec2 OfAngle(float degrees) { return {std::cos(Radians(degrees)), std::sin(Radians(degrees))}; }
};

struct Vec3 {
  float x = 0;
  float y = 0;
  float z = 0;

  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
  static constexpr Vec3 All(float value) { return {value, value, value}; }

  constexpr float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : z; }
  constexpr float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }
  constexpr Vec3 operator+(Vec3 other) const { return {x + other.x, y + other.y, z + other.z}; }
  constexpr Vec3 operator-(Vec3 other) const { return {x - other.x, y - other.y, z - other.z}; }
  constexpr Vec3 operator*(Vec3 other) const { return {x * other.x, y * other.y, z * other.z}; }
  constexpr Vec3 operator-() const { return {-x, -y, -z}; }
  constexpr Vec3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
  constexpr Vec3 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor}; }
  constexpr Vec3& operator+=(Vec3 other) { return *this = *this + other; }
  constexpr Vec3& operator-=(Vec3 other) { return *this = *this - other; }
  constexpr Vec3& operator*=(float factor) { return *this = *this * factor; }
  constexpr bool operator==(const Vec3&) const = default;

  constexpr Vec2 XY() const { return {x, y}; }
  constexpr float Dot(Vec3 other) const { return x * other.x + y * other.y + z * other.z; }
  float Length() const { return std::sqrt(Dot(*this)); }
  Vec3 Normalized() const { return Length() > 0 ? *this / Length() : Vec3(); }
};

inline float Distance(Vec3 from, Vec3 to) { return (to - from).Length(); }
