#pragma once
// Lists and records as a whole: copies, a field by its name, and the text form that travels to the cloud.

#include "Prelude.h"
#include "core/helpers/RandomHelper.h"
#include "engine/store/Archive.h"
#include "engine/store/Digest.h"

namespace Utils {

using RandomHelper::RandomSortList;

// Copies of lists. What the elements point to stays shared.
inline std::vector<std::vector<int32_t>> Copy(const std::vector<std::vector<int32_t>>& arr) { return arr; }
template <class T>
std::vector<T> ListCopy(const std::vector<T>& list) {
    return list;
}
template <class T>
std::vector<std::vector<T>> ListCopy2(const std::vector<std::vector<T>>& list) {
    return list;
}

// The listed field of that name, or null when there is none or when it is of any other type than T.
template <class T, class Record>
T* FindProperty(Record& obj, std::string_view propertyType) {
    T* found = nullptr;
    Fields::Each(obj, [&]<class F>(std::string_view name, F& field) {
        if constexpr (std::is_same_v<F, T>)
            if (name == propertyType) found = &field;
    });
    return found;
}

template <class T, class Record>
T GetProperty(Record& obj, std::string_view propertyType, T defaultValue) {
    T* field = FindProperty<T>(obj, propertyType);
    return field ? *field : defaultValue;
}

template <class T, class Record>
bool SetProperty(Record& obj, std::string_view propertyType, T newValue) {
    T* field = FindProperty<T>(obj, propertyType);
    if (field) *field = std::move(newValue);
    return field;
}

// Both throw on a text that the other function did not make.
inline std::string String2Byte(std::string_view strValue) { return Base64Decode(strValue); }
inline std::string Byte2String(std::string_view btyValue) { return Base64Encode(btyValue); }

template <class T>
std::string ObjData2String(const T& obj) {
    return Byte2String(Save(obj));
}
template <class T>
T String2ObjData(std::string_view strValue) {
    return Load<T>(String2Byte(strValue));
}

}  // namespace Utils
