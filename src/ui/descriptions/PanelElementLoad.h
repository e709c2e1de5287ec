#pragma once

#include "core/Log.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/ILoadable.h"

#include <string>

// What the loaders of panel documents share: they tell a mistake in one line, with the file and the element.
class PanelElementLoad : public ILoadable
{
protected:
    explicit PanelElementLoad(const char* element) : m_element(element) {}

    // The enclosing loader when it is of that class; others can't use this element.
    template <class Parent>
    Parent* FindParent(ILoadable* parent, IElementLoad& element)
    {
        m_document = &element.GetDocument();
        auto* found = dynamic_cast<Parent*>(parent);
        if (!found)
            Complain("stands in the wrong place");
        return found;
    }
    void SetDocument(IElementLoad& element) { m_document = &element.GetDocument(); }
    std::string GetWhere() const { return std::string("<") + m_element + "> in " + m_document->GetPath(); }
    void Complain(const char* what, const std::string& name = {}) const
    {
        Log("%s %s%s", GetWhere().c_str(), what, name.c_str());
    }

private:
    const char* m_element;
    const IDocumentLoad* m_document = nullptr;
};
