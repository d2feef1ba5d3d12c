#pragma once
// Objects to and from files, bytes and texts, as XML, JSON or the form of the save file, whose bytes name their kind.
// A failure is logged, and the answer is then false, "" or no object.

#include <cstdint>
#include <vector>

#include "Prelude.h"
#include "engine/store/Archive.h"
#include "engine/store/Digest.h"
#include "engine/store/XmlArchive.h"

// What reading answers: a failed or missing object is none, a failed or missing number is 0.
template <class T>
using Loaded = std::conditional_t<std::is_arithmetic_v<T> || std::is_enum_v<T>, T, std::optional<T>>;

namespace SerializeHelper {

std::string ReadFile(const std::string& path);
void WriteFile(const std::string& path, std::string_view bytes);

template <class F>
bool Try(const std::string& message, F call, void (*log)(const std::string&) = LogError) {
    try {
        call();
        return true;
    } catch (...) {
        log(message + FailureText());
        return false;
    }
}

template <class T>
void SerializerObject(const std::string& filePath, const T& mapData) {
    WriteFile(filePath, SaveXml(mapData));
}

template <class T>
T DeSerializerObject(const std::string& filePath) {
    return LoadXml<T>(ReadFile(filePath));
}

template <class T>
bool XmlSerialize(const std::string& path, const T& obj) {
    return Try("此类无法转换成xml " + KindName(&obj) + ",", [&] { SerializerObject(path, obj); });
}

template <class T>
std::string SerializeToXmlString(const T& obj) {
    std::string text;
    Try("此类无法转换成xml " + KindName(&obj) + ",", [&] { text = SaveXml(obj); });
    return text;
}

bool XmlFileExists(const std::string& path);  // warns when there is none

template <class T>
Loaded<T> XmlDeserialize(const std::string& path) {
    Loaded<T> object{};
    if (!XmlFileExists(path)) return object;
    std::string text;
    try {
        text = ReadFile(path);
        object = LoadXml<T>(text);
    } catch (...) {
        LogError("此xml无法转成对象: " + path + ", " + FailureText() + "\n content:" + text);
    }
    return object;
}

template <class T>
Loaded<T> XmlDeserializeFromXmlString(const std::string& xmlString) {
    Loaded<T> object{};
    Try("此xmlString无法转成对象:", [&] { object = LoadXml<T>(xmlString); });
    return object;
}

template <class T>
bool BinarySerilize(const std::string& path, const T& obj) {
    return Try("此类无法转换成二进制 " + KindName(&obj) + ",", [&] { WriteFile(path, Save(obj)); });
}

template <class T>
Loaded<T> BinaryDeSerilalize(const std::string& path) {
    Loaded<T> object{};
    Try("无法反序列化:" + path + ",", [&] { object = Load<T>(ReadFile(path)); });
    return object;
}

template <class T>
Loaded<T> BinaryDeSerilalize(const std::vector<uint8_t>& bytes) {
    Loaded<T> object{};
    Try("无法反序列化", [&] { object = Load<T>(std::string(bytes.begin(), bytes.end())); });
    return object;
}

template <class T>
std::string BinarySerilizeToString(const T& obj) {
    std::string text;
    Try("无法序列化成二级制字符串：", [&] { text = Base64Encode(Save(obj)); });
    return text;
}

template <class T>
Loaded<T> BinaryDeSerilalizeByString(const std::string& str) {
    Loaded<T> object{};
    Try("无法反序列化二级制字符串：", [&] { object = Load<T>(Base64Decode(str)); });
    return object;
}

// JSON files hold the fields alone, without their kind.
template <class T>
bool JsonSerilize(const std::string& path, const T& obj) {
    auto write = [&] {
        auto archive = WriteJson("");
        Exchange(*archive, const_cast<T&>(obj));  // writing changes nothing
        WriteFile(path, archive->Text());
    };
    return Try("此类无法转换成json " + KindName(&obj) + ",", write, LogWarning);
}

template <class T>
Loaded<T> JsonDeSerilize(const std::string& path) {
    Loaded<T> object{};
    auto read = [&] {
        T fresh{};
        Exchange(*ReadJson(ReadFile(path), ""), fresh);
        object = std::move(fresh);
    };
    Try("json解析失败，", read, LogWarning);
    return object;
}

}  // namespace SerializeHelper
