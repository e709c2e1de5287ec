#pragma once

#include "script/Action.h"

class Model;
class advAdventure2;

// What an action of an adventure is called with. It only looks at its nodes and its scene: each is null once
// it has died.
class advActionParams final : public ActionParams
{
public:
    // For a mere question, or an action that nobody has clicked.
    explicit advActionParams(advAdventure2* level);
    advActionParams(Model* item, Model* zone, int value, advAdventure2* level);
    advActionParams(const advActionParams& other);
    std::unique_ptr<ActionParams> Clone() const override;

    Model* GetDraggedItem() const { return m_item.Get(); }
    Model* GetZoneNode() const { return m_zone.Get(); }
    // The touch that set it off, -1 for none.
    int GetValue() const { return m_value; }
    advAdventure2* GetLevel() const { return m_level.Get(); }

    // Parameters of any kind as those of an adventure: without nodes and scene where they are none.
    static const advActionParams& From(const ActionParams& params);

private:
    ref<Model> m_item;
    ref<Model> m_zone;
    int m_value;
    ref<advAdventure2> m_level;
};
