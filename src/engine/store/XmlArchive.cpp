/*
 * Turns records into XML text and back through one set of calls: depending on Reading(), an
 * Exchange either puts the value into the current element or fills it from there. The stack mPath
 * holds the open elements, and its top is the current one. Enter and EnterItem push onto it when
 * they return true, and Leave pops, so a Leave belongs to each success and to no failure. Numbers
 * and booleans travel as text through the Exchange for strings. Faults are thrown, and those found
 * inside the document name the path to their element.
 */
#include "XmlArchive.h"

#include "../object/FromChars.h"

#include <charconv>
#include <pugixml.hpp>
#include <stdexcept>

namespace engine {

namespace {

class XmlArchive : public Archive {
  public:
    explicit XmlArchive(const std::string& kind) : Archive(false) { Go(mDocument.append_child(kind.c_str())); }
    XmlArchive(std::string_view text, const std::string& kind) : Archive(true) {
        // Texts come back as they were written, blanks and line ends included.
        auto flags = pugi::parse_escapes | pugi::parse_cdata | pugi::parse_ws_pcdata_single;
        auto result = mDocument.load_buffer(text.data(), text.size(), flags, pugi::encoding_utf8);
        if (!result)
            throw std::runtime_error(std::string(result.description()) + " at byte " + std::to_string(result.offset));
        if (mDocument.document_element().name() != kind)
            throw std::runtime_error("the text holds another kind than " + kind);
        Go(mDocument.document_element());
    }

    void Exchange(bool& value) override {
        std::string text = value ? "true" : "false";
        // When writing, this leaves the text as it is, so the test below passes. When reading, it
        // replaces the text with what the element holds.
        Exchange(text);
        if (text != "true" && text != "false") Fail("there should be true or false here");
        value = text == "true";
    }
    void Exchange(int64_t& value) override { Number(value); }
    void Exchange(uint64_t& value) override { Number(value); }
    void Exchange(float& value) override { Number(value); }
    void Exchange(std::string& value) override {
        if (!Reading())
            Here().text().set(value.c_str());
        else if (FirstElement(Here()))
            Fail("there should be a text here");
        else
            value = Here().text().get();
    }
    void Exchange(Value&) override { Fail("a value of any kind has no XML form"); }
    // Marks the current element. When reading, Go turns back at this attribute whatever its value,
    // so Enter returns false as it does for a missing field.
    void Null() override { Here().append_attribute("null") = true; }

    void Record() override {}
    bool Enter(std::string_view field) override {
        std::string name(field);
        return Go(Reading() ? Here().child(name.c_str()) : Here().append_child(name.c_str()));
    }
    size_t List(size_t size) override {
        if (!Reading()) return size;
        size = 0;
        // Only elements count, so that the size matches the steps of EnterItem, which passes over
        // everything else.
        for (auto child : Here().children()) size += child.type() == pugi::node_element;
        return size;
    }
    bool EnterItem(const char* name) override {
        if (!Reading()) return Go(Here().append_child(name));
        // The position is kept with the list's own Place, so a list inside an item doesn't disturb
        // that of the outer one.
        auto& last = mPath.back().lastItem;
        last = last ? NextElement(last) : FirstElement(Here());
        // Behind the last item the node is null and its name is "", so asking for too many items
        // fails here, too.
        if (last.name() != std::string_view(name)) Fail(std::string("there should be an element called ") + name);
        // Go takes the node by value: its push_back may move the Place that last refers to.
        return Go(last);
    }
    void Leave() override { mPath.pop_back(); }

    std::string Text() override {
        struct : pugi::xml_writer {
            // pugixml may deliver the document in several pieces, so each is appended.
            void write(const void* bytes, size_t size) override { text.append(static_cast<const char*>(bytes), size); }
            std::string text;
        } writer;
        mDocument.save(writer, "  ", pugi::format_default, pugi::encoding_utf8);
        // A member of a local is not moved by a plain return, so without std::move the whole text
        // would be copied.
        return std::move(writer.text);
    }
    void Fail(const std::string& why) override {
        std::string path;
        for (auto& place : mPath) path = path + '/' + place.element.name();
        throw std::runtime_error(path + ": " + why);
    }

  private:
    struct Place {
        pugi::xml_node element, lastItem;
    };

    static pugi::xml_node NextElement(pugi::xml_node node) {
        do node = node.next_sibling();
        while (node && node.type() != pugi::node_element);
        return node;
    }
    static pugi::xml_node FirstElement(pugi::xml_node parent) {
        auto first = parent.first_child();
        // Without children, first is a null node. pugixml allows calls on it, and a null node
        // comes back.
        return first.type() == pugi::node_element ? first : NextElement(first);
    }

    pugi::xml_node Here() { return mPath.back().element; }
    bool Go(pugi::xml_node element) {
        if (!element || element.attribute("null")) return false;
        mPath.push_back({element, {}});
        return true;
    }
    template <class T>
    void Number(T& value) {
        char digits[32];
        // to_chars gives the shortest text that reads back as the same float. An int64_t needs at
        // most 20 characters, so 32 are enough.
        std::string text(digits, std::to_chars(digits, std::end(digits), value).ptr);
        Exchange(text);
        if (!Reading()) return;
        const char* end = text.data() + text.size();
        auto result = FromChars(text.data(), end, value);
        // The whole text has to be the number: "12 apples" stops before the end and is refused.
        if (result.ec != std::errc() || result.ptr != end) Fail("there should be a number that fits here");
    }

    pugi::xml_document mDocument;
    std::vector<Place> mPath;
};

}  // namespace

std::unique_ptr<Archive> WriteXml(const std::string& kind) { return std::make_unique<XmlArchive>(kind); }
std::unique_ptr<Archive> ReadXml(std::string_view text, const std::string& kind) {
    return std::make_unique<XmlArchive>(text, kind);
}

}  // namespace engine
