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
}  // namespace detail

struct MissingKey : std::out_of_range {
    explicit MissingKey(const std::string& key) : out_of_range("no element with the key " + key) {}
};

template <class K, class V>
class OrderedMap {
    static constexpr bool kText = std::is_same_v<K, std::string>;
    using Node = std::pair<const K, V>;
    using List = std::list<std::shared_ptr<Node>>;
    // Views of the texts that the elements hold, so that a search makes none.
    using Index = std::unordered_map<std::conditional_t<kText, std::string_view, K>, typename List::iterator>;
    template <class It, class Item>
    struct Iterator {
        It at;
        using iterator_category = std::forward_iterator_tag;
        using value_type = Item;
        using difference_type = std::ptrdiff_t;
        using pointer = Item*;
        using reference = Item&;
        Item& operator*() const { return **at; }
        Item* operator->() const { return at->get(); }
        Iterator& operator++() { return ++at, *this; }
        Iterator operator++(int) {
            auto old = *this;
            return ++at, old;
        }
        bool operator==(const Iterator&) const = default;
    };

  public:
    using Key = std::conditional_t<kText, std::string_view, const K&>;
    using iterator = Iterator<typename List::iterator, Node>;
    using const_iterator = Iterator<typename List::const_iterator, const Node>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<K, V>> items) {
        for (auto& [key, value] : items) Add(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (auto& [key, value] : other) Add(key, value);
    }
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept { return Swap(other), *this; }

    iterator begin() { return {mList.begin()}; }
    iterator end() { return {mList.end()}; }
    const_iterator begin() const { return {mList.begin()}; }
    const_iterator end() const { return {mList.end()}; }
    size_t size() const { return mList.size(); }
    bool empty() const { return mList.empty(); }
    void clear() { mIndex.clear(), mList.clear(); }

    bool contains(Key key) const { return mIndex.find(key) != mIndex.end(); }
    V* Find(Key key) {
        auto found = mIndex.find(key);
        return found == mIndex.end() ? nullptr : &(*found->second)->second;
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
        auto found = mIndex.find(key);
        if (found == mIndex.end()) return false;
        auto node = found->second;
        mIndex.erase(found);
        mList.erase(node);
        return true;
    }
    // While walking: it = map.erase(it)
    iterator erase(iterator it) {
        mIndex.erase(mIndex.find(it->first));
        return {mList.erase(it.at)};
    }
    // The element itself, which lives on for its holder when the map drops it; null when it is missing.
    std::shared_ptr<V> Share(Key key) const {
        auto found = mIndex.find(key);
        return found == mIndex.end() ? nullptr : std::shared_ptr<V>(*found->second, &(*found->second)->second);
    }

  private:
    V& Insert(K key, V value) {
        Node& node = *mList.emplace_back(std::make_shared<Node>(std::move(key), std::move(value)));
        mIndex.emplace(node.first, std::prev(mList.end()));
        return node.second;
    }
    void Swap(OrderedMap& other) noexcept { mList.swap(other.mList), mIndex.swap(other.mIndex); }

    List mList;
    Index mIndex;
};

}  // namespace engine
