#include "adventure/actions/advScriptAction.h"

#include "adventure/actions/advCommandParametr.h"
#include "adventure/actions/advItemUseHintAction.h"
#include "loading/IElementLoad.h"

namespace {
advActionBase::Type ParseType(const std::string& text)
{
    using Type = advActionBase::Type;
    return text == "Init"    ? Type::Init
           : text == "Event" ? Type::Event
           : text == "Auto"  ? Type::Auto
                             : Type::Zone;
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
    element.ReportOthersThan({"PanelName", "name", "ZoneName", "ItemName", "bImportant", "bMove", "bZoom",
                              "bOnce", "HintTextID", "HintTextCount", "ActionType", "bVisual", "cursor",
                              "HighlightClass"});
    m_important = Attribute("bImportant", element).AsBool();
    m_move = Attribute("bMove", element).AsBool();
    m_zoom = Attribute("bZoom", element).AsBool();
    m_once = Attribute("bOnce", element).AsBool();
    m_hint.id = Attribute("HintTextID", element).GetText();
    m_hint.count = Attribute("HintTextCount", element).AsInt();
    m_type = ParseType(Attribute("ActionType", element).GetText());
    m_autoRun = m_type == Type::Init && Attribute("bVisual", element).AsBool();
    LoadHighlightClass(element);

    m_cursor = Attribute("cursor", element).AsInt();
    if (m_cursor < 0)
        m_cursor = !GetItemName().empty() ? CURSOR_USE : m_move ? CURSOR_DOWN : CURSOR_TAKE;
}

void advScriptAction::UpdateKind()
{
    m_defaultKind = m_move && GetKind() == KIND_PLAIN ? HIGHLIGHT_NAVIGATION : HIGHLIGHT_PLAIN;
}

void advScriptAction::LoadHighlightClass(IElementLoad& element)
{
    const std::string name = Attribute("HighlightClass", element).GetText();
    if (name == "Advanced")
        SetKindOverride(HIGHLIGHT_ADVANCED);
    else if (!name.empty())
        Log("%s: there is no highlight class \"%s\"", element.GetPlace().c_str(), name.c_str());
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
    // The other two blocks never stand in the middle of a run.
    if (m_visual)
        m_visual->Reset();
    advActionBase::Stop();
}
