#pragma once

#include "core/Log.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/ILoadable.h"

#include <string>

// Base class of the loaders for panel documents. Reports mistakes in the log, with the file, the line and the
// element.
class PanelElementLoad : public ILoadable
{
protected:
    // Returns the loader of the parent element if it is of this class. Otherwise, reports that the element is
    // in the wrong place, and returns null.
    template <class Parent>
    Parent* FindParent(ILoadable* parent, IElementLoad& element)
    {
        SetPlace(element);
        auto* found = dynamic_cast<Parent*>(parent);
        if (!found)
            Refuse(element, "is in the wrong place");
        return found;
    }
    void SetPlace(IElementLoad& element)
    {
        m_element = element.GetName();
        m_document = &element.GetDocument();
        m_line = element.GetLine();
    }
    std::string GetWhere() const
    {
        return "<" + m_element + "> in " + m_document->GetPlace(m_line);
    }
    // Reports why the loader ignores the element. Also prevents messages about attributes that the loader
    // hasn't read.
    void Refuse(IElementLoad& element, const char* what) const
    {
        Complain(what);
        element.LeaveOut();
    }
    void Complain(const char* what, const std::string& name = {}) const
    {
        Log("%s %s%s", GetWhere().c_str(), what, name.c_str());
    }

private:
    std::string m_element;
    const IDocumentLoad* m_document = nullptr;
    int m_line = 0;
};
