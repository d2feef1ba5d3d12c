#pragma once
// Records whose class a file names. Where a field is a std::shared_ptr<Base>, or a list of them, any class derived from
// Base fits that has RECORD(Type) (Register.h) in its .cpp; the element inside the field's bears the class's name:
//   <mEffects><Burn seconds="3"/><Freeze/></mEffects>

#include <memory>
#include <string_view>
#include <vector>

#include "../assets/Asset.h"
#include "Value.h"

namespace engine {

class Element;
struct FieldInput;

// One record for each element inside this one.
std::vector<SharedRecord> MakeRecords(const Element& field, const FieldInput& around);
// The record that a file's root element describes, read once and shared; empty when there is none.
SharedRecord LoadRecord(std::string_view path);

// Every kind of asset that has no loader of its own is such a record.
template <class T>
std::shared_ptr<const T> LoadAsset(std::string_view path) {
    return LoadRecord(path).As<T>();
}

}  // namespace engine
