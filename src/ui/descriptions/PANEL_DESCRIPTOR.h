#pragma once

#include "scene/ModelPositions.h"
#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

#include <memory>
#include <string>
#include <vector>

// A transition: the animation with which a panel opens or closes. Which transition is played depends on the
// other panels on the screen.
struct PANELANIM_DESCRIPTOR : IFileMapperObject {
    // The name of the other panel for which this transition is meant. The name can contain wildcards. Empty
    // for the default transition.
    std::string panel;
    std::string name;
    // Milliseconds. 0 means the animation's own duration.
    std::int32_t duration = 0;
    // The fraction of the duration after which an opening panel takes input.
    float enable = 0;
    // Milliseconds.
    float delay = 0;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

struct PANEL_DESCRIPTOR : LOCALE_DESCRIPTOR {
    std::string name;
    // The path of the document, for the log. Empty if the panel comes from a data cache.
    std::string source;
    bool fadeable = false;
    bool modal = false;
    bool moveable = false;
    std::vector<PANELANIM_DESCRIPTOR> fadeOut;
    std::vector<PANELANIM_DESCRIPTOR> fadeIn;
    // Seconds until the panel presses its button "exposure" by itself, or -1.
    float exposure = 0;
    // The indices in the panel tables of Functors, or -1.
    std::int32_t createFunc = -1;
    std::int32_t destroyFunc = -1;
    std::int32_t animFunc = -1;
    std::int32_t layer = 0;
    // Stored in data caches, but not used.
    bool dynamic = false;
    std::shared_ptr<CONTROL_DESCRIPTOR> controls;
    std::string music;
    math::vector2 position;
    std::unique_ptr<POINT_DESCRIPTOR> positions;
    AttributeList attributes;

    // Returns the name and document of the panel, for the log.
    std::string GetWhere() const { return "panel " + name + (source.empty() ? "" : " in " + source); }

    const PANEL_DESCRIPTOR* GetLocalized() const
    {
        return static_cast<const PANEL_DESCRIPTOR*>(LOCALE_DESCRIPTOR::GetLocalized());
    }
    // Does nothing: a panel for another language is read directly into its variant.
    bool TakeFrom(LOCALE_DESCRIPTOR&) override { return true; }
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;
    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};
