/*
 * Shows a remark in the visual part and leaves the logic part empty, so the scene's
 * PlayActionVisual and ExecuteAction aren't called.
 */
#include "adventure/actions/advHintAction.h"

#include "adventure/scene/advAdventure2.h"

#include <utility>

// `once` is false, so CanExecute doesn't refuse the action after an earlier run.
advHintAction::advHintAction(const std::string& name, const std::string& zoneName, HintText text)
    : advAction(name, zoneName, false, false), m_text(std::move(text))
{
    m_cursor = CURSOR_QUESTION;
}

advHintAction::advHintAction(const std::string& name, const std::string& zoneName,
                             const std::string& itemName, advAdventure2& level, HintText text)
    : advAction(name, zoneName, itemName, level, false, false), m_text(std::move(text))
{
    // Set directly, because SetCursor would also change the cursor of the companion.
    m_cursor = CURSOR_QUESTION;
    m_highlightClass = HIGHLIGHT_NAVIGATION;
}

bool advHintAction::RunVisual(const ActionParams& params)
{
    const advActionParams& call = advActionParams::From(params);
    advAdventure2* level = call.GetLevel();
    if (!level || !HasText())
        return true;
    level->ShowTutorialText(m_text.id, m_text.count, m_text.cycle);
    if (Model* item = call.GetDraggedItem())
        level->EndDrag(item, true, true);
    return true;
}
