/*
 * Keeps each entry in a node of its own that hangs in two structures at once: a doubly linked list
 * in order of arrival, and, once there are more than a few entries, the chain of a hash bucket.
 * Walking, comparing and copying follow the list; lookups follow a chain, or the list while there
 * are no buckets. Append and Remove are where single nodes enter and leave, and they must keep
 * both structures and the size in step. The list owns the nodes, the buckets only point to them.
 */
#pragma once

#include <cstddef>
#include <initializer_list>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A dictionary that keeps its entries in the order in which they came and finds them quickly.
// Entries never move: a pointer to a value is good until that entry is removed. Two dictionaries
// are equal when they hold equal entries in the same order. Keys need std::hash.
template <class K, class V>
class OrderedMap {
  struct Node;
  template <class Entry>
  class Walk;

 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<const K, V>;
  using iterator = Walk<value_type>;
  using const_iterator = Walk<const value_type>;
  using KeyView = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    for (const value_type& entry : entries) Add(entry.first, entry.second);
  }
  // The keys of the other are distinct already, so they are appended without a lookup.
  OrderedMap(const OrderedMap& other) {
    for (const value_type& entry : other) Append(HashOf(entry.first), entry.first, entry.second);
  }
  // Takes over the nodes themselves, so pointers to values stay good; the other is left empty.
  OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
  // The argument is already a copy or a moved value, so assigning a dictionary to itself works,
  // and the old entries go with the argument.
  OrderedMap& operator=(OrderedMap other) noexcept {
    Swap(other);
    return *this;
  }
  ~OrderedMap() { clear(); }

  V* Find(KeyView key) { return ValueOf(NodeOf(key)); }
  const V* Find(KeyView key) const { return ValueOf(NodeOf(key)); }
  bool Contains(KeyView key) const { return NodeOf(key) != nullptr; }
  V& At(KeyView key) { return Checked(Find(key)); }  // throws std::out_of_range
  const V& At(KeyView key) const { return Checked(Find(key)); }

  V& operator[](KeyView key) {  // a missing entry is added with an empty value
    // Computed once for both the lookup and the new node, which stores it even while there are no
    // buckets.
    const size_t hash = HashOf(key);
    Node* node = NodeOf(key, hash);
    return (node ? node : Append(hash, K(key), V{}))->entry.second;
  }
  bool Add(K key, V value) {  // false: the key was there, nothing changed
    const size_t hash = HashOf(key);
    if (NodeOf(key, hash)) return false;
    Append(hash, std::move(key), std::move(value));
    return true;
  }
  bool Remove(KeyView key);  // false: there was none

  // What every container has, under the names that algorithms and tests know.
  iterator begin() { return iterator(first_); }
  iterator end() { return iterator(nullptr); }
  const_iterator begin() const { return const_iterator(first_); }
  const_iterator end() const { return const_iterator(nullptr); }
  size_t size() const { return size_; }
  bool empty() const { return size_ == 0; }
  void clear();

  friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
    if (a.size_ != b.size_) return false;
    // The sizes are equal, so y ends together with x and needs no check.
    for (const Node *x = a.first_, *y = b.first_; x; x = x->after, y = y->after) {
      if (!(x->entry.first == y->entry.first && x->entry.second == y->entry.second)) return false;
    }
    return true;
  }

 private:
  struct Node {
    Node* before;
    Node* after;
    Node* sameBucket;
    // Kept so that Spread need not hash the keys again and a lookup can pass over most other keys
    // without comparing them.
    size_t hash;
    value_type entry;
  };

  static constexpr size_t kFewEntries = 8;  // so few are looked through one by one

  static size_t HashOf(KeyView key) {
    // std::hash leaves numbers as they are; ids that are multiples of 1000 would share buckets.
    const size_t hash = std::hash<std::remove_cvref_t<KeyView>>()(key) * 0x9E3779B97F4A7C15u;
    // The bucket comes from the low bits alone, so the high half is folded into them. Multiplying
    // is not enough: 1000 is a multiple of 8, and so is its product, which would leave 14 of 16
    // buckets unused.
    return hash ^ (hash >> 32);
  }
  static V* ValueOf(Node* node) { return node ? &node->entry.second : nullptr; }
  template <class Value>
  static Value& Checked(Value* value) {
    if (!value) throw std::out_of_range("the key is not in the dictionary");
    return *value;
  }

  // Without buckets the hash is not read, so the key is not hashed at all.
  Node* NodeOf(KeyView key) const { return NodeOf(key, buckets_.empty() ? 0 : HashOf(key)); }
  Node* NodeOf(KeyView key, size_t hash) const;
  template <class Key, class Value>
  Node* Append(size_t hash, Key&& key, Value&& value);
  // The mask works because the number of buckets is a power of two: with 16 of them, hash 37 gives
  // 37 & 15 = 5. There must be buckets when this is called.
  Node*& BucketOf(size_t hash) { return buckets_[hash & (buckets_.size() - 1)]; }
  void Spread(size_t buckets);
  void Swap(OrderedMap& other) noexcept {
    std::swap(first_, other.first_);
    std::swap(last_, other.last_);
    std::swap(size_, other.size_);
    buckets_.swap(other.buckets_);
  }

  Node* first_ = nullptr;  // owned, as are all that follow it
  Node* last_ = nullptr;
  size_t size_ = 0;
  std::vector<Node*> buckets_;  // empty until there are more than a few entries
};

template <class K, class V>
template <class Entry>
class OrderedMap<K, V>::Walk {
 public:
  using iterator_category = std::forward_iterator_tag;
  using value_type = std::remove_const_t<Entry>;
  using difference_type = std::ptrdiff_t;
  using pointer = Entry*;
  using reference = Entry&;

  Walk() = default;
  explicit Walk(Node* node) : node_(node) {}
  // Lets an iterator be passed where a const_iterator is wanted, but not the other way round.
  operator Walk<const Entry>() const
    requires(!std::is_const_v<Entry>)
  {
    return Walk<const Entry>(node_);
  }

  Entry& operator*() const { return node_->entry; }
  Entry* operator->() const { return &node_->entry; }
  Walk& operator++() {
    node_ = node_->after;
    return *this;
  }
  Walk operator++(int) { return std::exchange(*this, Walk(node_->after)); }
  bool operator==(const Walk&) const = default;

 private:
  Node* node_ = nullptr;
};

template <class K, class V>
auto OrderedMap<K, V>::NodeOf(KeyView key, size_t hash) const -> Node* {
  if (buckets_.empty()) {
    Node* node = first_;
    while (node && !(node->entry.first == key)) node = node->after;
    return node;
  }
  Node* node = buckets_[hash & (buckets_.size() - 1)];
  while (node && !(node->hash == hash && node->entry.first == key)) node = node->sameBucket;
  return node;
}

template <class K, class V>
template <class Key, class Value>
auto OrderedMap<K, V>::Append(size_t hash, Key&& key, Value&& value) -> Node* {
  // If making the node throws, nothing has changed yet.
  Node* node =
      new Node{last_, nullptr, nullptr, hash, {std::forward<Key>(key), std::forward<Value>(value)}};
  (last_ ? last_->after : first_) = node;
  last_ = node;
  ++size_;
  // The ninth entry asks for 18 buckets and gets 32; the 33rd asks for 66 and gets 128. Spread
  // also chains the new node, which is why that one must be in the list by now.
  if (size_ > kFewEntries && size_ > buckets_.size()) {
    Spread(size_ * 2);
  } else if (!buckets_.empty()) {
    // The new node becomes the head of its chain and the former head follows it.
    node->sameBucket = std::exchange(BucketOf(hash), node);
  }
  return node;
}

template <class K, class V>
void OrderedMap<K, V>::Spread(size_t buckets) {
  size_t count = 2 * kFewEntries;
  while (count < buckets) count *= 2;
  // The old chains are dropped whole; the loop sets sameBucket anew in every node, and no entry
  // moves in memory.
  buckets_.assign(count, nullptr);
  for (Node* node = first_; node; node = node->after) {
    node->sameBucket = std::exchange(BucketOf(node->hash), node);
  }
}

template <class K, class V>
bool OrderedMap<K, V>::Remove(KeyView key) {
  Node* node = NodeOf(key);
  if (!node) return false;
  if (!buckets_.empty()) {
    // Walks the links rather than the nodes, so the head of a chain needs no case of its own. The
    // search ends because the node is in the chain of its stored hash.
    Node** link = &BucketOf(node->hash);
    while (*link != node) link = &(*link)->sameBucket;
    *link = node->sameBucket;
  }
  (node->before ? node->before->after : first_) = node->after;
  (node->after ? node->after->before : last_) = node->before;
  --size_;
  // The key may be a view of this very entry, so it must not be read from here on. A loop has to
  // step past an entry before it removes it.
  delete node;
  return true;
}

template <class K, class V>
void OrderedMap<K, V>::clear() {
  // The dictionary is emptied before the first node is deleted, so a destructor of a value that
  // looks into it meets no dead node.
  Node* node = std::exchange(first_, nullptr);
  last_ = nullptr;
  size_ = 0;
  buckets_.clear();
  while (node) delete std::exchange(node, node->after);
}
