#pragma once

#include "adventure/actions/HintText.h"
#include "adventure/actions/advActionBase.h"
#include "script/gsCommandFunction.h"

class IElementLoad;

// An action that a document describes in an <AdventureAction> element. Its condition, visual part and logic
// part are scripts. The same object is used for every visit to its place.
class advScriptAction final : public advActionBase
{
public:
    explicit advScriptAction(IElementLoad& element);
    // Stores the script as the condition, the visual part or the logic part, depending on the script's type.
    // False for any other type. A missing condition counts as met.
    bool SetScriptBlock(std::unique_ptr<gsCommandFunction> function);

    // Adds a companion to the scene: the action "NAME_CursorStub", which handles clicks without the item.
    // Does nothing if this action needs no item, or if its HintTextCount is 0.
    void AttachToLevel(advAdventure2* level) override;

    int GetImportanceOverride(const ActionParams& params) override;
    bool CanExecute(const ActionParams& params) override;
    void Stop() override;

private:
    void Load(IElementLoad& element);
    void UpdateKind();

    bool RunVisual(const ActionParams& params) override;
    bool RunLogic(const ActionParams& params) override;

    std::unique_ptr<gsCommandFunction> m_condition;
    std::unique_ptr<gsCommandFunction> m_visual;
    std::unique_ptr<gsCommandFunction> m_logic;
    HintText m_hint;
};
