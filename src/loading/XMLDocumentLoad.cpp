/*
 * Parses an XML document and walks through its elements depth first, calling Load of an element's
 * loader before its children are visited and EndLoad after them.
 */
#include "loading/XMLDocumentLoad.h"

#include "core/Application.h"
#include "core/Log.h"
#include "loading/FileBuffer.h"
#include "loading/XMLElementLoad.h"

#include <tinyxml.h>

bool XMLDocumentLoad::Load(const std::string& path, int flags)
{
    Log("Loading:%s...", path.c_str());
    m_path = path;
    const FileBuffer buffer(path);
    return buffer.IsValid() && Parse(buffer.GetData(), flags);
}

bool XMLDocumentLoad::Parse(const char* text, int flags)
{
    TiXmlDocument document;
    document.Parse(text, nullptr, TIXML_ENCODING_UNKNOWN);
    if (document.Error())
        return false;
    if (TiXmlElement* root = document.RootElement())
        LoadElement(*root, nullptr, flags);
    return true;
}

void XMLDocumentLoad::LoadElement(TiXmlElement& element, ILoadable* parent, int flags)
{
    // An element without a loader is skipped, but its children are still loaded, with a null
    // parent.
    ILoadable* const loader = IsWanted(element.ValueStr()) ? CreateLoader(element.ValueStr()) : nullptr;
    if (loader) {
        // The lock ends with this block, so it isn't held while the children load. EndLoad takes
        // it again.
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
