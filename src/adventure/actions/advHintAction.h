#pragma once

#include "adventure/actions/advAction.h"

// An action that only makes a remark, as often as it is asked.
class advHintAction : public advAction
{
public:
    advHintAction(const std::string& name, const std::string& zoneName, HintText text);
    // For an item that is of no use here: it goes back to the bar.
    advHintAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
                  advAdventure2& level, HintText text);

    const HintText& GetText() const { return m_text; }
    // Without one it only gives its zone a cursor, and a click passes it over.
    bool HasText() const { return !m_text.id.empty(); }

private:
    bool RunVisual(const ActionParams& params) override;
    bool RunLogic(const ActionParams&) override { return true; }

    HintText m_text;
};
