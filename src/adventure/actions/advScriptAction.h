#pragma once

#include "adventure/actions/HintText.h"
#include "adventure/actions/advActionBase.h"
#include "script/gsCommandFunction.h"

class IElementLoad;

// An action that a document describes, as <AdventureAction>: its condition, its visual part and its logic
// part are scripts. It serves every visit to its place.
class advScriptAction final : public advActionBase
{
public:
    explicit advScriptAction(IElementLoad& element);
    // False for a function that is none of the three blocks. A block that is missing does nothing and is
    // true.
    bool SetScriptBlock(std::unique_ptr<gsCommandFunction> function);

    // With an item and a remark, the scene gets the companion "NAME_CursorStub".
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
