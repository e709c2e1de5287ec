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
    // Returns false for any other type. A part without a script does nothing and counts as true.
    bool SetScriptBlock(std::unique_ptr<gsCommandFunction> function);

    // If the action needs an item, adds the companion "NAME_CursorStub" to the scene, unless the action's
    // HintTextCount is 0.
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
