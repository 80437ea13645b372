#pragma once

#include <algorithm>
#include <map>
#include <queue>
#include <vector>

#include "engine/objects/Log.h"

// A directed graph with a maximum number of nodes. The nodes are numbered in the order in which they were added. `Node`
// needs the operators `<` and `==`, and the function ToString.
template <class Node>
class MansionGraph {
 public:
  explicit MansionGraph(int capacity) : _relations(capacity, std::vector<bool>(capacity)) {}

  int Count() const { return int(_nodeList.size()); }
  // Returns the node's number, or -1 if the graph doesn't have this node.
  int Find(const Node& value) const {
    const auto found = _nodeSet.find(value);
    return found == _nodeSet.end() ? -1 : found->second;
  }
  bool Contains(const Node& value) const { return Find(value) >= 0; }

  // Returns the node's number, or -1 if the graph is full.
  int GetOrAddNode(const Node& value) {
    if (Contains(value)) return Find(value);
    if (_nodeList.size() == _relations.size()) {
      Log::Error("the graph has no room for ", value);
      return -1;
    }
    _nodeList.push_back(value);
    return _nodeSet[value] = Count() - 1;
  }
  int Add(const Node& value) { return GetOrAddNode(value); }
  void Add(const Node& parentValue, const Node& childValue) {
    const int child = GetOrAddNode(childValue);
    const int parent = GetOrAddNode(parentValue);
    if (child >= 0 && parent >= 0) Relate(parent, child);
  }
  void Relate(int parentNode, int childNode) {
    if (parentNode == childNode) return Log::Error("cannot relate with self");
    _relations[parentNode][childNode] = true;
  }

  std::vector<Node> UnorderedNodeList() const { return _nodeList; }
  // Returns the nodes that have no parent.
  std::vector<Node> GetStartNodes() const {
    std::vector<Node> nodes;
    for (int node = 0; node < Count(); ++node) {
      if (ParentsOf(node).empty()) nodes.push_back(_nodeList[node]);
    }
    return nodes;
  }

  // Returns all ancestors of a node. Each comes after its own ancestors. The result is cached, so call this only when
  // the graph is complete.
  const std::vector<Node>& ListToRoot(const Node& value) {
    const auto known = _listCache.find(value);
    return known != _listCache.end() ? known->second : _listCache[value] = ListToRootIterative(value);
  }

  std::vector<Node> ListToRootIterative(const Node& value) const {
    const int start = Find(value);
    if (start < 0) {
      Log::Error("Cannot find related node ", value);
      return {};
    }
    std::vector<int> pending = ChildrenOnTheWayTo(start);
    std::vector<Node> ancestors;
    for (std::queue<int> queue(std::deque<int>{start}); !queue.empty(); queue.pop()) {
      if (queue.front() != start) ancestors.push_back(_nodeList[queue.front()]);
      for (const int parent : ParentsOf(queue.front())) {
        if (parent != start && --pending[parent] == 0) queue.push(parent);
      }
    }
    std::ranges::reverse(ancestors);
    return ancestors;
  }

  // Also returns all ancestors, but goes through the parents one by one: first the ancestors of a parent, then this
  // parent. If the graph has a cycle, this never ends.
  std::vector<Node> ListToRootRecursive(const Node& value) const {
    std::vector<Node> ancestors;
    if (!Contains(value)) return ancestors;
    for (const int parent : ParentsOf(Find(value))) {
      ancestors = ListMerge(ListMerge(ancestors, ListToRootRecursive(_nodeList[parent])), {_nodeList[parent]});
    }
    return ancestors;
  }

  // Returns the first list, followed by the nodes that only the second list has.
  static std::vector<Node> ListMerge(std::vector<Node> l1, const std::vector<Node>& l2) {
    for (const Node& node : l2) {
      if (std::ranges::count(l1, node) == 0) l1.push_back(node);
    }
    return l1;
  }

 private:
  std::vector<int> ParentsOf(int child) const {
    std::vector<int> parents;
    for (int node = 0; node < Count(); ++node) {
      if (_relations[node][child]) parents.push_back(node);
    }
    return parents;
  }

  // Returns for each node how many of its children are `end` or an ancestor of `end`.
  std::vector<int> ChildrenOnTheWayTo(int end) const {
    std::vector<int> children(Count());
    for (std::queue<int> queue(std::deque<int>{end}); !queue.empty(); queue.pop()) {
      for (const int parent : ParentsOf(queue.front())) {
        if (++children[parent] == 1 && parent != end) queue.push(parent);
      }
    }
    return children;
  }

  // `_relations[parent][child]` is true if the graph connects these two nodes.
  std::vector<std::vector<bool>> _relations;
  std::vector<Node> _nodeList;
  std::map<Node, int> _nodeSet;
  std::map<Node, std::vector<Node>> _listCache;
};
