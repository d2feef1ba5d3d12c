#pragma once
// A map with an XML form of its own: an "item" for each entry, which holds a "key" and a "value", each around one
// element named after its kind.

#include "Prelude.h"
#include "engine/store/Archive.h"

namespace Serialization {

template <class K, class V>
class SerializableDictionary : public OrderedMap<K, V> {
  public:
    using OrderedMap<K, V>::OrderedMap;

    std::nullptr_t GetSchema() const { return nullptr; }

    // Adds the entries to those already here. What was read before a failure stays.
    void ReadXml(Archive& reader) {
        for (size_t size = reader.List(0); size > 0; size--) {
            K key{};
            V value{};
            Entry(reader, key, value);
            if (!this->Add(std::move(key), std::move(value))) reader.Fail("a dictionary has a key twice");
        }
    }

    void WriteXml(Archive& writer) {
        writer.List(this->size());
        for (auto& [key, value] : *this) Entry(writer, const_cast<K&>(key), value);
    }

  private:
    static void Entry(Archive& archive, K& key, V& value) {
        Into(archive, "item", 2);
        Into(archive, "key", 1);
        ExchangeItem(archive, key, KindName(&key).c_str());
        archive.Leave();
        Into(archive, "value", 1);
        ExchangeItem(archive, value, KindName(&value).c_str());
        archive.Leave();
        archive.Leave();
    }
    static void Into(Archive& archive, const char* name, size_t size) {
        if (!archive.EnterItem(name)) archive.Fail("a dictionary has an empty entry");
        archive.ListOf(size);
    }
};

template <class K, class V>
void Exchange(Archive& archive, SerializableDictionary<K, V>& dictionary) {
    if (archive.Reading())
        dictionary.ReadXml(archive);
    else
        dictionary.WriteXml(archive);
}

template <class K, class V>
std::string KindName(const SerializableDictionary<K, V>*) {
    return "dictionary." + KindName((K*)nullptr) + "." + KindName((V*)nullptr);
}

}  // namespace Serialization
