#include "adventure/actions/advScriptAction.h"

#include "adventure/actions/advCommandParametr.h"
#include "adventure/actions/advItemUseHintAction.h"
#include "loading/IElementLoad.h"

#include <algorithm>

namespace {
advActionBase::Type ReadType(IElementLoad& element)
{
    using Type = advActionBase::Type;
    const std::string text = Attribute("ActionType", element).GetText();
    if (text == "Init")
        return Type::Init;
    if (text == "Event")
        return Type::Event;
    if (text == "Auto")
        return Type::Auto;
    if (text != "Zone")
        element.Report("ActionType", "isn't a type of action: the action reacts to clicks on its zone");
    return Type::Zone;
}

int ReadCursor(IElementLoad& element)
{
    constexpr int byUse = -1;
    const int cursor = Attribute("cursor", element).AsInt();
    constexpr int known[] = {byUse,           CURSOR_PLAIN, CURSOR_USE,  CURSOR_ZOOM,  CURSOR_TAKE,
                             CURSOR_QUESTION, CURSOR_DOWN,  CURSOR_LEFT, CURSOR_RIGHT, CURSOR_UP};
    if (std::ranges::find(known, cursor) == std::end(known))
        element.Report("cursor", "isn't a cursor");
    return cursor;
}

// Returns 0 if the document names no highlight class. In that case, UpdateKind chooses the class.
int ReadHighlightClass(IElementLoad& element)
{
    const std::string name = Attribute("HighlightClass", element).GetText();
    if (name == "Advanced")
        return advActionBase::HIGHLIGHT_ADVANCED;
    if (name == "Casual")
        return advActionBase::HIGHLIGHT_PLAIN;
    if (name == "None")
        return advActionBase::HIGHLIGHT_NAVIGATION;
    if (!name.empty())
        element.Report("HighlightClass", "isn't a highlight class");
    return 0;
}

bool RunBlock(gsCommandFunction* block, const ActionParams& params)
{
    if (!block)
        return true;
    advCommandParametr context(advActionParams::From(params));
    return block->Run(context);
}
} // namespace

// --- Reading ---

advScriptAction::advScriptAction(IElementLoad& element)
    : advActionBase(Attribute("name", element).GetText(), Attribute("ZoneName", element).GetText(),
                    Attribute("ItemName", element).GetText())
{
    Load(element);
    UpdateKind();
}

void advScriptAction::Load(IElementLoad& element)
{
    m_important = Attribute("bImportant", element).AsBool();
    m_move = Attribute("bMove", element).AsBool();
    m_zoom = Attribute("bZoom", element).AsBool();
    m_once = Attribute("bOnce", element).AsBool();
    m_hint.id = Attribute("HintTextID", element).GetText();
    m_hint.count = Attribute("HintTextCount", element).AsInt();
    if (GetItemName().empty() || m_hint.count == 0)
        element.Report("HintTextID",
                       "is never shown: the action needs an ItemName, and a HintTextCount above 0");
    m_type = ReadType(element);
    m_autoRun = Attribute("bVisual", element).AsBool() && m_type == Type::Init;
    SetKindOverride(ReadHighlightClass(element));

    m_cursor = ReadCursor(element);
    if (m_cursor < 0)
        m_cursor = !GetItemName().empty() ? CURSOR_USE : m_move ? CURSOR_DOWN : CURSOR_TAKE;
}

void advScriptAction::UpdateKind()
{
    m_highlightClass = m_move && GetKind() == KIND_PLAIN ? HIGHLIGHT_NAVIGATION : HIGHLIGHT_PLAIN;
}

bool advScriptAction::SetScriptBlock(std::unique_ptr<gsCommandFunction> function)
{
    const std::string& type = function->GetType();
    auto* const block = type == "condition" ? &m_condition
                        : type == "visual"  ? &m_visual
                        : type == "logic"   ? &m_logic
                                            : nullptr;
    if (!block)
        return false;
    function->SetListener(this);
    *block = std::move(function);
    return true;
}

void advScriptAction::AttachToLevel(advAdventure2* level)
{
    if (level && !GetItemName().empty() && m_hint.count != 0)
        AddCompanion(*level,
                     std::make_unique<advItemUseHintAction>(GetName() + "_CursorStub", *this, m_hint));
}

// --- Running ---

int advScriptAction::GetImportanceOverride(const ActionParams&)
{
    return m_alwaysImportant ? IMPORTANT : IMPORTANCE_OWN;
}

bool advScriptAction::CanExecute(const ActionParams& params)
{
    return advActionBase::CanExecute(params) && RunBlock(m_condition.get(), params);
}

bool advScriptAction::RunVisual(const ActionParams& params)
{
    return RunBlock(m_visual.get(), params);
}

bool advScriptAction::RunLogic(const ActionParams& params)
{
    return RunBlock(m_logic.get(), params);
}

void advScriptAction::Stop()
{
    // Reset only m_visual. The condition and the logic part can't contain waits, so they are never suspended.
    if (m_visual)
        m_visual->Reset();
    advActionBase::Stop();
}
