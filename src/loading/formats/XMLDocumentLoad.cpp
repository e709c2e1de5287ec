#include "loading/formats/XMLDocumentLoad.h"

#include "core/LoaderLock.h"
#include "core/Log.h"
#include "core/StringUtils.h"
#include "loading/FileBuffer.h"
#include "loading/formats/XMLElementLoad.h"

#include <algorithm>

#include <cctype>
#include <tinyxml.h>

namespace {
// True if the text ends in the middle of a UTF-8 character. The parser takes a character's length from its
// first byte, so it would read beyond the end of such a text.
bool EndsWithinCharacter(std::string_view text)
{
    const std::string_view end = text.substr(text.size() - std::min<std::size_t>(text.size(), 3));
    for (std::size_t i = 0; i < end.size(); ++i) {
        const auto byte = static_cast<unsigned char>(end[i]);
        const std::size_t length = byte >= 0xF0 ? 4 : byte >= 0xE0 ? 3 : byte >= 0xC0 ? 2 : 1;
        if (length > end.size() - i)
            return true;
    }
    return false;
}

// Returns the position where the parser ends a tag: the first '>' that isn't inside a quoted value. npos if
// there is none.
std::size_t FindTagEnd(std::string_view text, std::size_t at)
{
    bool valueIsDue = false;
    for (; at < text.size(); ++at) {
        const char c = text[at];
        if (c == '>')
            return at;
        if (valueIsDue && (c == '"' || c == '\'') && (at = text.find(c, at + 1)) == text.npos)
            break;
        valueIsDue = c == '=' || (valueIsDue && c <= ' ');
    }
    return text.npos;
}
} // namespace

bool XMLDocumentLoad::NestsTooDeep(std::string_view text, int maxDepth)
{
    // Most documents have fewer tags than this limit, so they needn't be examined further.
    if (std::ranges::count(text, '<') <= maxDepth)
        return false;
    int depth = 0;
    for (std::size_t at = text.find('<'); at != text.npos; at = text.find('<', at)) {
        const std::string_view tag = text.substr(at);
        const auto first = static_cast<unsigned char>(tag.size() > 1 ? tag[1] : 0);
        if (tag.starts_with("<!--")) {
            at = text.find("-->", at + 4);
        } else if (tag.starts_with("<![CDATA[")) {
            at = text.find("]]>", at);
        } else if (std::isalpha(first) || first == '_' || first >= 127) {
            at = FindTagEnd(text, at);
            if (at != text.npos && text[at - 1] != '/' && ++depth > maxDepth)
                return true;
        } else if (CompareNoCase(std::string(tag.substr(0, 5)).c_str(), "<?xml") == 0) {
            at = FindTagEnd(text, at);
        } else {
            // The parser ignores an end tag without a start tag, so the depth can't fall below 0.
            if (first == '/')
                depth = std::max(depth - 1, 0);
            at = text.find('>', at);
        }
    }
    return false;
}

bool XMLDocumentLoad::Load(const std::string& path, int flags)
{
    Log("Loading:%s...", path.c_str());
    m_path = path;
    const FileBuffer buffer(path);
    return buffer.IsValid() && Parse({buffer.GetData(), buffer.GetSize()}, flags);
}

bool XMLDocumentLoad::Parse(std::string_view text, int flags)
{
    if (EndsWithinCharacter(text))
        return Refuse("it ends in the middle of a character");
    if (NestsTooDeep(text))
        return Refuse("its elements are nested too deeply");
    TiXmlDocument document;
    document.Parse(text.data(), nullptr, TIXML_ENCODING_UNKNOWN);
    if (document.Error())
        return Refuse(FormatString("line %i: %s", document.ErrorRow(), document.ErrorDesc()));
    if (TiXmlElement* root = document.RootElement())
        LoadElement(*root, nullptr, flags);
    return true;
}

void XMLDocumentLoad::LoadElement(TiXmlElement& element, ILoadable* parent, int flags)
{
    // Every element needs a loader, except the root and elements that only group other elements. A group has
    // no attributes, and the element around it has no loader either.
    const bool mustHaveLoader = parent || (element.FirstAttribute() && element.Parent()->ToElement());
    ILoadable* const loader = IsWanted(element.ValueStr())
                                  ? CreateLoader(element.ValueStr(), mustHaveLoader, element.Row())
                                  : nullptr;
    if (loader) {
        const LoaderLock lock;
        XMLElementLoad attributes(*this, flags, element);
        if (parent)
            parent->OnChildElement(attributes);
        loader->Load(parent, attributes);
        if (!attributes.IsLeftOut())
            attributes.ReportUnread();
    }
    for (TiXmlElement* child = element.FirstChildElement(); child; child = child->NextSiblingElement())
        LoadElement(*child, loader, flags);
    if (loader) {
        const LoaderLock lock;
        loader->EndLoad(parent);
    }
}
