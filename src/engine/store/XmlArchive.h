#pragma once
// Records as XML: an element for each field, named after it, and an "item" element for each part of a list.

#include "Archive.h"

namespace engine {

std::unique_ptr<Archive> WriteXml(const std::string& kind);
std::unique_ptr<Archive> ReadXml(std::string_view text, const std::string& kind);

template <class T>
std::string SaveXml(const T& object) {
    auto archive = WriteXml(KindName(&object));
    Exchange(*archive, const_cast<T&>(object));  // writing changes nothing
    return archive->Text();
}

// Throws when the text is damaged or holds another kind.
template <class T>
T LoadXml(std::string_view text) {
    T object{};
    auto archive = ReadXml(text, KindName(&object));
    Exchange(*archive, object);
    return object;
}

}  // namespace engine
