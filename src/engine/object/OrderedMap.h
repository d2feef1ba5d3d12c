#pragma once
// A map that remembers the order of insertion, finds by hash, and keeps its elements where they are while others come
// and go. The player's record and the tables are made of it: lists on screen and random draws follow its order.

#include <list>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

namespace engine {

namespace detail {
inline std::string KeyText(const std::string& key) { return key; }
template <class K>
std::string KeyText(const K& key) {
    if constexpr (std::is_enum_v<K>)
        return std::to_string(int64_t(key));
    else if constexpr (std::is_arithmetic_v<K>)
        return std::to_string(key);
    else
        return "?";
}

// The order of a map's nodes and where each key is. It doesn't know what they hold, so all maps share three of these,
// which are compiled once.
template <class Key>
struct NodeOrder {
    using List = std::list<std::shared_ptr<void>>;
    List list;
    std::unordered_map<Key, List::iterator> index;

    // Null when there is none.
    const std::shared_ptr<void>* Find(Key key) const {
        auto found = index.find(key);
        return found == index.end() ? nullptr : &*found->second;
    }
    void Add(Key key, std::shared_ptr<void> node) {
        list.push_back(std::move(node));
        index.emplace(key, std::prev(list.end()));
    }
    List::iterator Erase(Key key) {
        auto found = index.find(key);
        if (found == index.end()) return list.end();
        auto node = found->second;
        index.erase(found);
        return list.erase(node);
    }
    void Clear() { index.clear(), list.clear(); }
    void Swap(NodeOrder& other) noexcept { list.swap(other.list), index.swap(other.index); }
};
extern template struct NodeOrder<std::string_view>;
extern template struct NodeOrder<int64_t>;
extern template struct NodeOrder<float>;
}  // namespace detail

struct MissingKey : std::out_of_range {
    explicit MissingKey(const std::string& key) : out_of_range("no element with the key " + key) {}
};

template <class K, class V>
class OrderedMap {
    using Node = std::pair<const K, V>;
    // Views of the texts that the elements hold, so that a search makes none; enums and whole numbers as one type.
    static constexpr bool kText = std::is_same_v<K, std::string>;
    using Number = std::conditional_t<std::is_floating_point_v<K>, float, int64_t>;
    using Plain = std::conditional_t<kText, std::string_view, Number>;
    using Order = detail::NodeOrder<Plain>;

    template <class It, class Item>
    struct Iterator {
        It at;
        using iterator_category = std::forward_iterator_tag;
        using value_type = Item;
        using difference_type = std::ptrdiff_t;
        using pointer = Item*;
        using reference = Item&;
        Item& operator*() const { return *static_cast<Item*>(at->get()); }
        Item* operator->() const { return &**this; }
        Iterator& operator++() { return ++at, *this; }
        Iterator operator++(int) {
            auto old = *this;
            return ++at, old;
        }
        bool operator==(const Iterator&) const = default;
    };

  public:
    using Key = std::conditional_t<kText, std::string_view, const K&>;
    using iterator = Iterator<typename Order::List::iterator, Node>;
    using const_iterator = Iterator<typename Order::List::const_iterator, const Node>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<K, V>> items) {
        for (auto& [key, value] : items) Add(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (auto& [key, value] : other) Add(key, value);
    }
    OrderedMap(OrderedMap&& other) noexcept { mOrder.Swap(other.mOrder); }
    OrderedMap& operator=(OrderedMap other) noexcept { return mOrder.Swap(other.mOrder), *this; }

    iterator begin() { return {mOrder.list.begin()}; }
    iterator end() { return {mOrder.list.end()}; }
    const_iterator begin() const { return {mOrder.list.begin()}; }
    const_iterator end() const { return {mOrder.list.end()}; }
    size_t size() const { return mOrder.list.size(); }
    bool empty() const { return mOrder.list.empty(); }
    void clear() { mOrder.Clear(); }

    bool contains(Key key) const { return mOrder.Find(Plain(key)); }
    V* Find(Key key) {
        auto* node = mOrder.Find(Plain(key));
        return node ? &static_cast<Node*>(node->get())->second : nullptr;
    }
    const V* Find(Key key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    V& at(Key key) {
        if (V* value = Find(key)) return *value;
        throw MissingKey(detail::KeyText(K(key)));
    }
    const V& at(Key key) const { return const_cast<OrderedMap*>(this)->at(key); }
    // The element, made with its default when it is missing.
    V& operator[](Key key) {
        if (V* value = Find(key)) return *value;
        return Insert(K(key), V());
    }
    // Adds a new element at the end; false, and nothing changes, when the key is there already.
    bool Add(K key, V value) {
        if (contains(key)) return false;
        Insert(std::move(key), std::move(value));
        return true;
    }
    bool erase(Key key) {
        size_t before = size();
        mOrder.Erase(Plain(key));
        return size() < before;
    }
    // While walking: it = map.erase(it)
    iterator erase(iterator it) { return {mOrder.Erase(Plain(it->first))}; }
    // The element itself, which lives on for its holder when the map drops it; null when it is missing.
    std::shared_ptr<V> Share(Key key) const {
        auto* node = mOrder.Find(Plain(key));
        return node ? std::shared_ptr<V>(*node, &static_cast<Node*>(node->get())->second) : nullptr;
    }

  private:
    V& Insert(K key, V value) {
        auto node = std::make_shared<Node>(std::move(key), std::move(value));
        mOrder.Add(Plain(node->first), node);
        return node->second;
    }

    Order mOrder;
};

}  // namespace engine
