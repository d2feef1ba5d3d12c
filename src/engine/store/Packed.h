#pragma once
// What the build works out for the game: the values of a field list one after another, without names or texts to read.
// The build and the phone lay out numbers alike.

#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

#include "../object/Fields.h"

namespace engine {

struct Packer {
    std::string bytes;
    void Bytes(void* from, size_t size) { bytes.append(static_cast<const char*>(from), size); }
};

struct Unpacker {
    std::string_view rest;
    void Bytes(void* to, size_t size) {
        if (size > rest.size()) throw std::runtime_error("damaged");
        std::memcpy(to, rest.data(), size);
        rest.remove_prefix(size);
    }
};

// Writes the value or reads it, whichever the stream is for.
template <class Stream, class T>
void Exchange(Stream& stream, T& value) {
    if constexpr (HasFields<T>) {
        Fields::Each(value, [&](std::string_view, auto& field) { Exchange(stream, field); });
    } else if constexpr (std::is_trivially_copyable_v<T>) {
        stream.Bytes(&value, sizeof(T));
    } else {  // a list or text
        auto size = uint32_t(value.size());
        Exchange(stream, size);
        if constexpr (std::is_same_v<Stream, Unpacker>) {
            if (size > stream.rest.size()) throw std::runtime_error("damaged");
            value.resize(size);
        }
        for (auto& item : value) Exchange(stream, item);
    }
}

}  // namespace engine
