// Loaders for the elements of panel documents. The loader of an inner element passes its result to the loader
// of the parent element. PanelManager stores the descriptions of panels.
#include "core/RunSettings.h"
#include "core/math/Scalar.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "ui/Functors.h"
#include "ui/PanelManager.h"
#include "ui/descriptions/PanelElementLoad.h"

#include <cctype>
#include <cstdlib>
#include <cstring>
#include <map>
#include <typeinfo>
#include <utility>

namespace {

// Puts the attribute at the front, so A followed by B gives the list B, A. The attribute must not
// be null, and its old next link is overwritten.
void AddAttribute(AttributeList& list, AttributeList attribute)
{
    attribute->next = std::move(list);
    list = std::move(attribute);
}

class PanelControlLoad;

// Collects the controls of one parent. If a control has the same index as an earlier one, it becomes that
// control's variant for another language.
class ControlList
{
public:
    void Adopt(std::shared_ptr<CONTROL_DESCRIPTOR>& list, PanelControlLoad& child);

private:
    // Points to the first control with each index. The list that is passed to Adopt owns these
    // records, so it has to outlive the map's use.
    std::map<int, CONTROL_DESCRIPTOR*> m_byIndex;
};

// --- Controls ---

class PanelControlLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override;
    void OnChildElement(IElementLoad& element) override;
    void EndLoad(ILoadable*) override;

    // Without a record, because the type was unknown, the child isn't adopted and goes away with
    // its loader. The same check makes SetText and AddAttribute drop what they get.
    void AddChildControl(PanelControlLoad& child)
    {
        if (m_record)
            m_children.Adopt(m_record->firstChild, child);
    }
    // Replaces an earlier text, so the last Text element of a control wins.
    void SetText(std::unique_ptr<TEXT_DESCRIPTOR> text)
    {
        if (m_record)
            m_record->text = std::move(text);
    }
    void AddAttribute(AttributeList attribute)
    {
        // The leading :: selects the function above instead of this method, which has the same
        // name.
        if (m_record)
            ::AddAttribute(m_record->attributes, std::move(attribute));
    }
    // Actions and shortcuts gather in the loader, because their final order and whether the button
    // gets them are only decided in EndLoad.
    void AddAction(int index, const std::string& param) { m_actions.push_back({index, param}); }
    void AddShortcut(unsigned char key) { m_shortcuts.push_back(key); }
    // Also false if there is no record, since a dynamic_cast of null gives null.
    bool IsButton() const { return dynamic_cast<BUTTON_DESCRIPTOR*>(m_record) != nullptr; }

private:
    friend class ControlList;
    void ReadKind(IElementLoad& element);
    void MoveToEnd(const char* action);

    // The new record. Null once the parent has taken it.
    std::shared_ptr<CONTROL_DESCRIPTOR> m_own;
    // The record that this element fills: m_own or, for another language, the variant that the parent has
    // created.
    CONTROL_DESCRIPTOR* m_record = nullptr;
    // The locale and index are kept for Adopt, which needs them to match this control with its
    // earlier siblings.
    std::string m_locale;
    int m_index = 0;
    ControlList m_children;
    // True if the element contains actions, even if their names are unknown.
    bool m_hasActionElements = false;
    std::vector<BUTTON_DESCRIPTOR::Action> m_actions;
    std::vector<unsigned char> m_shortcuts;
};

// Runs during the child's own Load, after its attributes but before its inner elements. The child
// is either moved into the list or merged into a variant of an earlier control.
void ControlList::Adopt(std::shared_ptr<CONTROL_DESCRIPTOR>& list, PanelControlLoad& child)
{
    if (!child.m_own)
        return;
    const auto known = m_byIndex.find(child.m_index);
    if (known == m_byIndex.end()) {
        // Lower indices aren't remembered, so two controls with index 0 both join the list, while
        // a second control with index 3 becomes a variant of the first.
        if (child.m_index >= 1)
            m_byIndex.emplace(child.m_index, child.m_record);
        // Adds at the front: controls 1, 2, 3 are linked as 3, 2, 1. The child's m_record stays
        // valid, because only the ownership moves, not the object.
        child.m_own->nextSibling = std::move(list);
        list = std::move(child.m_own);
        return;
    }
    // A variant for another language must be of the same kind of control.
    CONTROL_DESCRIPTOR& head = *known->second;
    // The classes are compared before AddVariant is called, so a mismatch doesn't leave an empty
    // variant behind. The cast below also depends on the match.
    LOCALE_DESCRIPTOR* variant =
        typeid(head) == typeid(*child.m_record) ? head.AddVariant(child.m_locale.c_str()) : nullptr;
    // The child keeps its own record here. Its inner elements still have somewhere to go, but the
    // record never joins the list.
    if (!variant) {
        Log("Control error:%s (%s)", child.m_record->name.c_str(), child.GetWhere().c_str());
        return;
    }
    // The order matters: TakeFrom still needs the child's record, m_record must then point to the
    // variant so that inner elements fill that one, and only after this can the old record be
    // freed.
    variant->TakeFrom(*child.m_record);
    child.m_record = static_cast<CONTROL_DESCRIPTOR*>(variant);
    child.m_own.reset();
}

// --- Panels ---

class PanelsLoad : public PanelElementLoad
{
public:
    // Has nothing to read. The class exists so that PanelLoad can recognise its parent.
    void Load(ILoadable*, IElementLoad&) override {}
};

// Fills a panel description in place. The record belongs to the descriptions of PanelManager from
// the start, so nothing has to be handed over at the end. Inner loaders add to it through the
// public methods, which do nothing while m_record is null.
class PanelLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        SetPlace(element);
        const std::string name = Attribute("name", element).GetText();
        // Outside of a Panels element, or without a parent, the element only names the first
        // panel. m_record stays null, so anything inside is ignored.
        if (!dynamic_cast<PanelsLoad*>(parent)) {
            GetRunSettings().firstPanel = name;
            m_isStart = true;
            element.LeaveOut();
            return;
        }
        if (name.empty()) {
            Refuse(element, "has no name");
            return;
        }
        // Must come before the attributes are read, as they are written straight into this record.
        m_record = FindRecord(name, Attribute("locale", element).GetText());

        const Functors& functors = Functors::Instance();
        const std::string where = GetWhere();
        PANEL_DESCRIPTOR& panel = *m_record;
        panel.source = element.GetDocument().GetPath();
        panel.layer = Attribute("layer", element).AsInt();
        panel.createFunc =
            functors.FindPanelCreate(Attribute("createFunc", element).AsString(), where.c_str());
        panel.destroyFunc =
            functors.FindPanelDestroy(Attribute("destroyFunc", element).AsString(), where.c_str());
        panel.animFunc =
            functors.FindPanelAnimComplete(Attribute("animFunc", element).AsString(), where.c_str());
        panel.fadeable = Attribute("fadeable", element).AsBool();
        panel.modal = Attribute("modal", element).AsBool();
        panel.moveable = Attribute("moveable", element).AsBool();
        panel.dynamic = Attribute("dynamic", element).AsBool();
        panel.exposure = Attribute("exposure", element).AsFloat();
        // An exposure of 0 becomes -1, so that the panel doesn't press its button by itself at
        // once. A value such as 2.5 is kept.
        if (panel.exposure == 0)
            panel.exposure = -1;
        panel.music = Attribute("music", element).GetText();
        panel.position = element.GetPoint();
    }

    void OnChildElement(IElementLoad&) override
    {
        // Clears the flag while testing it, so the message appears for the first inner element and
        // not again for the next ones.
        if (std::exchange(m_isStart, false))
            Complain("doesn't describe a panel, because it isn't directly in <Panels>");
    }

    // Indices are matched among the controls directly in this panel. Controls inside another
    // control use the ControlList of that control, so equal indices at different levels don't
    // meet.
    void AddControl(PanelControlLoad& child)
    {
        if (m_record)
            m_controls.Adopt(m_record->controls, child);
    }
    void AddAttribute(AttributeList attribute)
    {
        if (m_record)
            ::AddAttribute(m_record->attributes, std::move(attribute));
    }
    // An empty list leaves the existing transitions alone, while a filled one replaces them as a
    // whole. With a second Transitions element that only has FadeIn, the fadeOut of the first one
    // stays.
    void SetTransitions(std::vector<PANELANIM_DESCRIPTOR> fadeIn, std::vector<PANELANIM_DESCRIPTOR> fadeOut)
    {
        if (m_record && !fadeIn.empty())
            m_record->fadeIn = std::move(fadeIn);
        if (m_record && !fadeOut.empty())
            m_record->fadeOut = std::move(fadeOut);
    }

private:
    // Returns the record to fill: a new description, a new variant of a known one, or the existing
    // variant if the language is already taken. The result is not null.
    PANEL_DESCRIPTOR* FindRecord(const std::string& name, const std::string& locale)
    {
        bool added = false;
        m_head = PanelManager::Instance().FindOrAddDescription(name, added);
        if (added) {
            // The first language that is read for a name becomes the head of the variants,
            // whichever language it is.
            m_head->SetLocale(locale.c_str());
            return m_head.get();
        }
        if (LOCALE_DESCRIPTOR* variant = m_head->AddVariant(locale.c_str())) {
            // The name has to be set here, because Load doesn't write it into the record.
            static_cast<PANEL_DESCRIPTOR*>(variant)->name = name;
            return static_cast<PANEL_DESCRIPTOR*>(variant);
        }
        Log("Error locale panel:%s locale:%s (%s)", name.c_str(), locale.c_str(), GetWhere().c_str());
        // Overwrite the existing variant for this language. The variants for other languages stay as they
        // are.
        const std::string code = locale == "__" ? "" : locale.substr(0, 7);
        // The code must have the form that GetLocale returns: "__" becomes empty, and "abcdefghi"
        // is cut to "abcdefg". The loop doesn't test for the end of the chain. It relies on
        // AddVariant returning null only when a variant with this code exists.
        LOCALE_DESCRIPTOR* same = m_head.get();
        while (same->GetLocale() != code)
            same = same->GetNextVariant();
        return static_cast<PANEL_DESCRIPTOR*>(same);
    }

    // Shares ownership of the first variant while m_record, a plain pointer, refers to it or to
    // one of its variants.
    std::shared_ptr<PANEL_DESCRIPTOR> m_head;
    // Null if the element is refused or only sets the first panel.
    PANEL_DESCRIPTOR* m_record = nullptr;
    // True for an element outside of <Panels>, which only sets RunSettings::firstPanel.
    bool m_isStart = false;
    ControlList m_controls;
};

// Reads all attributes into a new record and hands it to the parent last. If the control turns out
// to be a variant, Adopt transfers the values at that moment, so a value set after the handover
// would have to go through m_record again.
void PanelControlLoad::Load(ILoadable* parent, IElementLoad& element)
{
    SetPlace(element);
    m_locale = Attribute("locale", element).GetText();
    m_index = Attribute("index", element).AsInt();
    m_own = CONTROL_DESCRIPTOR::Create(static_cast<std::uint32_t>(element.GetType()));
    m_record = m_own.get();
    if (!m_record) {
        Refuse(element, "has a type that isn't a control");
        return;
    }
    m_record->SetLocale(m_locale.c_str());
    // Belongs before the handover, so that TakeFrom also finds the values of the special kinds.
    ReadKind(element);

    // Without the attribute the scale is 1 instead of the number that AsFloat gives. For example,
    // sx="2" alone results in {2, 1}, while a written 0 stays 0.
    const auto getScale = [&element](const char* name) {
        const char* text = Attribute(name, element).AsString();
        return text ? Attribute(name, element).AsFloat() : 1.0f;
    };
    // The document states the opposite of the field: relative="true" gives absolute = false.
    m_record->absolute = !Attribute("relative", element).AsBool();
    m_record->showChildren = Attribute("showchilds", element).AsBool();
    m_record->hidden = Attribute("hide", element).AsBool();
    m_record->position = element.GetPoint();
    m_record->scale = {getScale("sx"), getScale("sy")};
    // The document uses degrees: 90 becomes about 1.571.
    m_record->rotation = DegToRad(Attribute("rot", element).AsFloat());
    m_record->model = Attribute("mdl_idx", element).GetText();
    m_record->name = Attribute("name", element).GetText();
    m_record->animation = Attribute("animation", element).GetText();
    m_record->animTime = Attribute("time", element).AsFloat();
    m_record->animOffset = Attribute("offset", element).AsFloat();
    m_record->animDelay = Attribute("delay", element).AsFloat();
    m_record->flags = static_cast<std::uint32_t>(element.GetFlags());
    m_record->data = Attribute("data", element).AsInt();
    m_record->sort = Attribute("sort", element).AsInt();

    // A control is tried first with a plain cast, because FindParent would report an error for it.
    // Only a parent that is neither a control nor a panel is reported, and the record then isn't
    // adopted.
    if (auto* control = dynamic_cast<PanelControlLoad*>(parent))
        control->AddChildControl(*this);
    else if (auto* panel = FindParent<PanelLoad>(parent, element))
        panel->AddControl(*this);
}

// Needs m_record to be set. A control that is not a button, editor or slider passes through
// without reading anything.
void PanelControlLoad::ReadKind(IElementLoad& element)
{
    if (auto* button = dynamic_cast<BUTTON_DESCRIPTOR*>(m_record)) {
        button->silence = Attribute("silence", element).AsBool();
        button->press = Attribute("press", element).AsBool();
        const std::string style = Attribute("style", element).GetText();
        // The style is looked up right away, so PanelManager must already know it. An unknown one
        // is reported and the button is kept, with a null style.
        button->style = PanelManager::Instance().FindStyle(style.c_str());
        if (!style.empty() && !button->style)
            Complain("uses an unknown style: ", style);
    } else if (auto* editor = dynamic_cast<EDITOR_DESCRIPTOR*>(m_record)) {
        editor->okButton = Attribute("ok_btn", element).GetText();
        editor->cancelButton = Attribute("cancel_btn", element).GetText();
        // A length of 0 or less leaves the default of 10 in place.
        if (const int length = Attribute("maxlen", element).AsInt(); length > 0)
            editor->maxLength = length;
        if (const std::string cursor = Attribute("cursor", element).GetText(); !cursor.empty())
            editor->cursor = static_cast<unsigned char>(cursor.front());
    } else if (auto* slider = dynamic_cast<SLIDER_DESCRIPTOR*>(m_record)) {
        // Load also reads this attribute into animOffset, so offset="40" on a slider sets both
        // fields.
        slider->offset = Attribute("offset", element).AsInt();
    }
}

// Notes the element by its name, because ActionLoad doesn't pass on an action that Functors
// doesn't know. Otherwise a misspelt action would also cause the Shortcut message in EndLoad.
void PanelControlLoad::OnChildElement(IElementLoad& element)
{
    m_hasActionElements |= std::strcmp(element.GetName(), "Action") == 0;
}

// Gives the collected actions and shortcuts to the button once all inner elements have been read.
// A button without known actions gets neither, so its shortcuts are dropped too.
void PanelControlLoad::EndLoad(ILoadable*)
{
    if (!m_shortcuts.empty() && !m_hasActionElements)
        Complain("has a Shortcut but no Action: the key does nothing");
    auto* button = dynamic_cast<BUTTON_DESCRIPTOR*>(m_record);
    if (!button || m_actions.empty())
        return;
    // Run these actions last: they close the panel or the tutorial, which the other actions still need.
    MoveToEnd("tut_close");
    // Comes second so that "close" ends up behind "tut_close": close, A, tut_close first turns
    // into A, close, tut_close after no change of order among the others, and then into A,
    // tut_close, close.
    MoveToEnd("close");
    button->actions = std::move(m_actions);
    button->shortcuts = std::move(m_shortcuts);
}

// Removes all entries of this action and appends one again, with the parameter of the last one
// found. The other actions keep their order, and repeated ones of this kind shrink to one.
void PanelControlLoad::MoveToEnd(const char* action)
{
    const int index = Functors::Instance().FindAction(action);
    // The index -1 means that nothing was found. It can't be mistaken for an entry, since
    // ActionLoad only adds indices from 0 up.
    BUTTON_DESCRIPTOR::Action last{-1, {}};
    std::erase_if(m_actions, [&](const BUTTON_DESCRIPTOR::Action& entry) {
        if (entry.index != index)
            return false;
        last = entry;
        return true;
    });
    if (last.index >= 0)
        m_actions.push_back(std::move(last));
}

// --- Elements inside controls and panels ---

class TextLoad : public PanelElementLoad
{
public:
    // Builds the whole text before passing it on, since SetText takes ownership.
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        auto* control = FindParent<PanelControlLoad>(parent, element);
        if (!control)
            return;
        auto text = std::make_unique<TEXT_DESCRIPTOR>();
        text->text = Attribute("text", element).GetText();
        text->font = Attribute("font", element).GetText();
        text->color = element.GetColor();
        text->align = static_cast<std::uint32_t>(element.GetAlign());
        text->pixels = Attribute("pixels", element).AsBool();
        text->offset = element.GetPoint();
        text->flags = static_cast<std::uint32_t>(element.GetFlags());
        control->SetText(std::move(text));
    }
};

class ActionLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        auto* control = FindParent<PanelControlLoad>(parent, element);
        if (!control)
            return;
        // This also refuses actions in a control whose type is unknown, as it has no record.
        if (!control->IsButton()) {
            Refuse(element, "only works in a button or check box");
            return;
        }
        const std::string name = Attribute("name", element).GetText();
        const std::string param = Attribute("param", element).GetText();
        const int index = Functors::Instance().FindAction(name.c_str(), GetWhere().c_str());
        // An unknown name is left out, so every entry in the list has a valid index.
        if (index >= 0)
            control->AddAction(index, param);
    }
};

class ShortcutLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        auto* control = FindParent<PanelControlLoad>(parent, element);
        if (!control)
            return;
        const std::string key = Attribute("val", element).GetText();
        // The test for an empty key comes first and picks the message. It also protects GetKey,
        // which reads the first character without checking.
        if (key.empty() || !control->IsButton())
            Complain(key.empty() ? "has no val" : "only works in a button or check box");
        else if (key == "ESC")
            control->AddShortcut(27);
        else if (key == "ENTER")
            control->AddShortcut(13);
        else
            control->AddShortcut(GetKey(key));
    }

private:
    // Returns the code of a key: a space, a digit or a capital letter. For any other word, logs a message and
    // returns the first character.
    unsigned char GetKey(const std::string& word) const
    {
        // The conversion is needed because isdigit and isupper have undefined behaviour for
        // negative char values. An unknown key still yields a code: "F1" is reported and then acts
        // as F.
        const auto key = static_cast<unsigned char>(word.front());
        if (word.size() > 1 || !(key == ' ' || std::isdigit(key) || std::isupper(key)))
            Complain("uses an unknown key: ", word);
        return key;
    }
};

class AttributeLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // The attribute is built before the parent is known. If the parent is neither a control
        // nor a panel, it is discarded after the message.
        auto attribute = std::make_unique<ATTRIBUTE_DESCRIPTOR>(Attribute("name", element).GetText());
        const std::string type = Attribute("type", element).GetText();
        const Attribute value("val", element);
        // The comparison is exact, so anything other than INT or FLOAT, including "int" or a
        // missing type, is stored as text.
        if (type == "INT") {
            attribute->SetInt(value.AsInt());
        } else if (type == "FLOAT") {
            attribute->type = ATTRIBUTE_DESCRIPTOR::Float;
            attribute->SetFloat(value.AsFloat());
        } else {
            attribute->SetText(value.GetText());
        }
        if (auto* control = dynamic_cast<PanelControlLoad*>(parent))
            control->AddAttribute(std::move(attribute));
        else if (auto* panel = FindParent<PanelLoad>(parent, element))
            panel->AddAttribute(std::move(attribute));
    }
};

// --- Transitions ---

class TransitionsLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // Null in the wrong place. FadeIn and FadeOut elements inside are then still collected,
        // but EndLoad drops them.
        m_panel = FindParent<PanelLoad>(parent, element);
    }
    // Waits for the end, because SetTransitions replaces a whole list and has to see it complete.
    void EndLoad(ILoadable*) override
    {
        if (m_panel)
            m_panel->SetTransitions(std::move(fadeIn), std::move(fadeOut));
    }

    // Public so that TransitionLoad can reach both lists through a pointer to member.
    std::vector<PANELANIM_DESCRIPTOR> fadeIn;
    std::vector<PANELANIM_DESCRIPTOR> fadeOut;

private:
    PanelLoad* m_panel = nullptr;
};

// The template argument selects the list of the parent to which the records are added, so one
// class serves both FadeIn and FadeOut.
template <std::vector<PANELANIM_DESCRIPTOR> TransitionsLoad::*list>
class TransitionLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        auto* transitions = FindParent<TransitionsLoad>(parent, element);
        if (!transitions)
            return;
        // Keeps the order of the document, unlike controls and attributes. The reference is only
        // good until the next record is added, because the vector may then move its contents.
        PANELANIM_DESCRIPTOR& record = (transitions->*list).emplace_back();
        record.panel = Attribute("panel", element).GetText();
        record.name = Attribute("name", element).GetText();
        record.duration = Attribute("duration", element).AsInt();
        record.delay = Attribute("delay", element).AsFloat();
        record.enable = Attribute("enable", element).AsFloat();
    }
};
using FadeInLoad = TransitionLoad<&TransitionsLoad::fadeIn>;
using FadeOutLoad = TransitionLoad<&TransitionsLoad::fadeOut>;

// Each constant ties an element name to its loader class. An element of a new kind needs an entry
// here.
const RegisterElement<PanelsLoad> panels("Panels");
const RegisterElement<PanelLoad> panel("Panel");
const RegisterElement<PanelControlLoad> panelControl("PanelControl");
const RegisterElement<TextLoad> text("Text");
// PanelControlLoad::OnChildElement compares with this name too, so both have to change together.
const RegisterElement<ActionLoad> action("Action");
const RegisterElement<ShortcutLoad> shortcut("Shortcut");
const RegisterElement<AttributeLoad> attribute("Attribute");
const RegisterElement<TransitionsLoad> transitions("Transitions");
const RegisterElement<FadeInLoad> fadeIn("FadeIn");
const RegisterElement<FadeOutLoad> fadeOut("FadeOut");
} // namespace
