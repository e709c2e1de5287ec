#pragma once

#include "adventure/actions/advAction.h"

// An action that only shows a remark. It can run any number of times.
class advHintAction : public advAction
{
public:
    advHintAction(const std::string& name, const std::string& zoneName, HintText text);
    // For an item that has no effect on the zone. Shows the remark when the player uses the item there. The
    // item then returns to the bar.
    advHintAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
                  advAdventure2& level, HintText text);

    const HintText& GetText() const { return m_text; }
    // Without a text, the action only gives its zone a cursor and a highlight, and clicks ignore it.
    bool HasText() const { return !m_text.id.empty(); }

private:
    bool RunVisual(const ActionParams& params) override;
    bool RunLogic(const ActionParams&) override { return true; }

    HintText m_text;
};
