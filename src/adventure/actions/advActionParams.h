#pragma once

#include "script/Action.h"

class Model;
class advAdventure2;

// The parameters for running a scene's action. The pointers to the nodes and the scene are weak: each becomes
// null when its object is destroyed.
class advActionParams final : public ActionParams
{
public:
    // For queries, and for actions that run without a click.
    explicit advActionParams(advAdventure2* level);
    advActionParams(Model* item, Model* zone, int value, advAdventure2* level);
    advActionParams(const advActionParams& other);
    std::unique_ptr<ActionParams> Clone() const override;

    Model* GetDraggedItem() const { return m_item.Get(); }
    Model* GetZoneNode() const { return m_zone.Get(); }
    // The touch that started the action, or -1.
    int GetValue() const { return m_value; }
    advAdventure2* GetLevel() const { return m_level.Get(); }

    // Returns the parameters as an advActionParams. If they are of another type, returns parameters without
    // nodes and scene.
    static const advActionParams& From(const ActionParams& params);

private:
    ref<Model> m_item;
    ref<Model> m_zone;
    int m_value;
    ref<advAdventure2> m_level;
};
