/*
 * Carries the item, zone, touch and scene of one run, and recovers them from a general
 * ActionParams.
 */
#include "adventure/actions/advActionParams.h"

#include "adventure/scene/advAdventure2.h"

advActionParams::advActionParams(advAdventure2* level) : advActionParams(nullptr, nullptr, -1, level) {}

advActionParams::advActionParams(Model* item, Model* zone, int value, advAdventure2* level)
    : m_item(item), m_zone(zone), m_value(value), m_level(level)
{
}

advActionParams::advActionParams(const advActionParams&) = default;

std::unique_ptr<ActionParams> advActionParams::Clone() const
{
    return std::make_unique<advActionParams>(*this);
}

const advActionParams& advActionParams::From(const ActionParams& params)
{
    // Static, because the function returns a reference to it. Its null scene makes callers such as
    // advAction::CanExecute return false.
    static const advActionParams none(nullptr);
    const auto* own = dynamic_cast<const advActionParams*>(&params);
    return own ? *own : none;
}
