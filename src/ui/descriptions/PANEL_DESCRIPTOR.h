#pragma once

#include "scene/ModelPositions.h"
#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

#include <memory>
#include <string>
#include <vector>

// How a panel comes or goes when another one does.
struct PANELANIM_DESCRIPTOR : IFileMapperObject {
    // Pattern for the name of the other panel; empty: for all others.
    std::string panel;
    std::string name;
    // Milliseconds; 0 leaves the animation's own time.
    std::int32_t duration = 0;
    // The part of the duration after which a panel that comes takes input.
    float enable = 0;
    // Milliseconds.
    float delay = 0;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// A panel as data describes it.
struct PANEL_DESCRIPTOR : LOCALE_DESCRIPTOR {
    std::string name;
    // The document that it was read from, for messages; a data cache doesn't keep it.
    std::string source;
    bool fadeable = false;
    bool modal = false;
    bool moveable = false;
    std::vector<PANELANIM_DESCRIPTOR> fadeOut;
    std::vector<PANELANIM_DESCRIPTOR> fadeIn;
    // Seconds until the button "exposure" presses itself, -1 for never.
    float exposure = 0;
    // In the panel tables of Functors, -1 for none.
    std::int32_t createFunc = -1;
    std::int32_t destroyFunc = -1;
    std::int32_t animFunc = -1;
    std::int32_t layer = 0;
    // Read and kept; nothing applies it.
    bool dynamic = false;
    std::shared_ptr<CONTROL_DESCRIPTOR> controls;
    std::string music;
    math::vector2 position;
    std::unique_ptr<POINT_DESCRIPTOR> positions;
    AttributeList attributes;

    // For messages about a mistake in the data.
    std::string GetWhere() const { return "panel " + name + (source.empty() ? "" : " in " + source); }

    const PANEL_DESCRIPTOR* GetLocalized() const
    {
        return static_cast<const PANEL_DESCRIPTOR*>(LOCALE_DESCRIPTOR::GetLocalized());
    }
    // Panels of another language are read in place; nothing is ever taken from one.
    bool TakeFrom(LOCALE_DESCRIPTOR&) override { return true; }
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;
    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
