#pragma once

#include <algorithm>
#include <initializer_list>
#include <utility>
#include <vector>

// A map that keeps its entries in the order in which they were added. It finds a key by comparing one entry after the
// other, so use it for some hundred entries at most.
template <class Key, class Value>
class OrderedMap {
 public:
  using key_type = Key;
  using mapped_type = Value;
  using value_type = std::pair<Key, Value>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> first) {
    for (const auto& [key, value] : first) (*this)[key] = value;
  }

  auto begin() { return rows.begin(); }
  auto end() { return rows.end(); }
  auto begin() const { return rows.begin(); }
  auto end() const { return rows.end(); }
  size_t size() const { return rows.size(); }
  bool empty() const { return rows.empty(); }
  void clear() { rows.clear(); }
  bool operator==(const OrderedMap&) const = default;

  // Null when the key is missing.
  template <class Like>
  const Value* Find(const Like& key) const {
    for (const value_type& row : rows) {
      if (row.first == key) return &row.second;
    }
    return nullptr;
  }
  template <class Like>
  Value* Find(const Like& key) {
    return const_cast<Value*>(std::as_const(*this).Find(key));
  }
  template <class Like>
  bool contains(const Like& key) const {
    return Find(key) != nullptr;
  }
  Value& operator[](const Key& key) {
    Value* const value = Find(key);
    return value ? *value : rows.emplace_back(key, Value()).second;
  }
  bool erase(Key key) {
    return std::erase_if(rows, [&](const value_type& row) { return row.first == key; }) > 0;
  }

 private:
  std::vector<value_type> rows;
};

// A set that keeps its values in the order in which they were added.
template <class Value>
class OrderedSet {
 public:
  using key_type = Value;
  using value_type = Value;

  OrderedSet() = default;
  OrderedSet(std::initializer_list<Value> first) {
    for (const Value& value : first) insert(value);
  }

  auto begin() const { return values.begin(); }
  auto end() const { return values.end(); }
  size_t size() const { return values.size(); }
  bool empty() const { return values.empty(); }
  void clear() { values.clear(); }
  const Value& operator[](size_t index) const { return values[index]; }
  bool operator==(const OrderedSet&) const = default;

  template <class Like>
  bool contains(const Like& value) const {
    return std::find(values.begin(), values.end(), value) != values.end();
  }
  // Returns false if the value was there already.
  bool insert(Value value) {
    if (contains(value)) return false;
    values.push_back(std::move(value));
    return true;
  }
  bool erase(Value value) { return std::erase(values, value) > 0; }

 private:
  std::vector<Value> values;
};
