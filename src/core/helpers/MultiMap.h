#pragma once
// Several values to a key, in the order in which they were added; the keys in ascending order. The list of a key that
// has gone is used again for a new one, so that keys may come and go without new memory.

#include <algorithm>
#include <deque>
#include <map>
#include <stdexcept>
#include <vector>

template <class T, class K>
class MultiMap {
  public:
    using List = std::vector<K>;
    using Dictionary = std::map<T, List>;

    Dictionary& GetDictionary() { return dictionary; }
    int Count() const { return int(dictionary.size()); }  // of keys
    bool ContainsKey(const T& t) const { return dictionary.contains(t); }
    bool Contains(const T& t, const K& k) const {
        auto found = dictionary.find(t);
        return found != dictionary.end() &&
               std::find(found->second.begin(), found->second.end(), k) != found->second.end();
    }

    // Both throw when the map is empty.
    typename Dictionary::reference First() {
        if (dictionary.empty()) throw std::out_of_range("the map is empty");
        return *dictionary.begin();
    }
    const T& FirstKey() { return First().first; }

    // The key's own list, or null.
    List* operator[](const T& t) {
        auto found = dictionary.find(t);
        return found == dictionary.end() ? nullptr : &found->second;
    }
    // A copy of it; empty when there is none.
    List GetAll(const T& t) const {
        auto found = dictionary.find(t);
        return found == dictionary.end() ? List() : found->second;
    }
    // Its first value, or the type's zero value.
    K GetOne(const T& t) const {
        auto found = dictionary.find(t);
        return found == dictionary.end() || found->second.empty() ? K() : found->second.front();
    }

    void Add(const T& t, K k) {
        auto found = dictionary.find(t);
        if (found == dictionary.end()) found = dictionary.emplace(t, FetchList()).first;
        found->second.push_back(std::move(k));
    }
    // Takes the first of equal values away; false when there is none.
    bool Remove(const T& t, const K& k) {
        auto found = dictionary.find(t);
        if (found == dictionary.end()) return false;
        List& list = found->second;
        auto value = std::find(list.begin(), list.end(), k);
        if (value == list.end()) return false;
        list.erase(value);
        if (list.empty()) Drop(found);
        return true;
    }
    bool Remove(const T& t) {
        auto found = dictionary.find(t);
        if (found == dictionary.end()) return false;
        Drop(found);
        return true;
    }
    void Clear() { dictionary.clear(); }

    // An empty list, a used one if there is any.
    List FetchList() {
        if (queue.empty()) return {};
        List list = std::move(queue.front());
        queue.pop_front();
        return list;
    }
    void RecycleList(List list) {
        if (queue.size() > 100) return;
        list.clear();
        queue.push_back(std::move(list));
    }

  private:
    void Drop(typename Dictionary::iterator entry) {
        RecycleList(std::move(entry->second));
        dictionary.erase(entry);
    }

    Dictionary dictionary;
    std::deque<List> queue;
};
