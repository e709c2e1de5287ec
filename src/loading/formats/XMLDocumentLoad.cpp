#include "loading/formats/XMLDocumentLoad.h"

#include "core/LoaderLock.h"
#include "core/Log.h"
#include "loading/FileBuffer.h"
#include "loading/formats/XMLElementLoad.h"

#include <algorithm>

#include <tinyxml.h>

namespace {
// The parser steps over a character of UTF-8 by the length that its first byte tells, and so could step over
// the end of the text.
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

// The parser goes one call deeper for every element inside another. No honest document comes close to the end
// of the stack.
bool NestsTooDeep(std::string_view text)
{
    constexpr int deepest = 4096;
    int depth = 0;
    std::size_t next = 0;
    for (std::size_t at = text.find('<'); at != text.npos; at = next) {
        next = text.find('<', at + 1);
        const std::string_view tag = text.substr(at, next - at);
        if (tag.starts_with("</"))
            --depth;
        else if (!tag.starts_with("<!") && !tag.starts_with("<?") &&
                 !tag.substr(0, tag.rfind('>')).ends_with('/') && ++depth > deepest)
            return true;
    }
    return false;
}
} // namespace

bool XMLDocumentLoad::Load(const std::string& path, int flags)
{
    Log("Loading:%s...", path.c_str());
    m_path = path;
    const FileBuffer buffer(path);
    return buffer.IsValid() && Parse({buffer.GetData(), buffer.GetSize()}, flags);
}

bool XMLDocumentLoad::Parse(std::string_view text, int flags)
{
    if (EndsWithinCharacter(text) || NestsTooDeep(text))
        return false;
    TiXmlDocument document;
    document.Parse(text.data(), nullptr, TIXML_ENCODING_UNKNOWN);
    if (document.Error()) {
        // For whoever is writing the document; the log of the players only needs its name.
        if (!m_path.empty())
            DebugOutput(
                FormatString("%s:%i: %s\n", m_path.c_str(), document.ErrorRow(), document.ErrorDesc()));
        return false;
    }
    if (TiXmlElement* root = document.RootElement())
        LoadElement(*root, nullptr, flags);
    return true;
}

void XMLDocumentLoad::LoadElement(TiXmlElement& element, ILoadable* parent, int flags)
{
    ILoadable* const loader = IsWanted(element.ValueStr()) ? CreateLoader(element.ValueStr()) : nullptr;
    if (loader) {
        const LoaderLock lock;
        XMLElementLoad attributes(*this, flags, element);
        loader->Load(parent, attributes);
    }
    for (TiXmlElement* child = element.FirstChildElement(); child; child = child->NextSiblingElement())
        LoadElement(*child, loader, flags);
    if (loader) {
        const LoaderLock lock;
        loader->EndLoad(parent);
    }
}
