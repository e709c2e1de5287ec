#pragma once

#include "core/math/vector2.h"
#include "loading/LOCALE_DESCRIPTOR.h"
#include "scene/ATTRIBUTE_DESCRIPTOR.h"
#include "ui/descriptions/BUTTON_STYLE.h"
#include "ui/descriptions/CacheRecord.h"
#include "ui/descriptions/TEXT_DESCRIPTOR.h"

#include <memory>
#include <string>
#include <vector>

// What a control description builds.
enum ControlKind {
    CONTROL_PLAIN = 0,
    CONTROL_BUTTON = 1,
    CONTROL_CHECKBOX = 2,
    CONTROL_EDITBOX = 3,
    CONTROL_PROGRESS = 4,
    CONTROL_SLIDER = 5,
    CONTROL_PARTICLE = 6,
};

// One control of a panel, with its children and the controls beside it. An empty text stands for an absent
// one.
struct CONTROL_DESCRIPTOR : LOCALE_DESCRIPTOR {
    ~CONTROL_DESCRIPTOR() override;

    // The record of a kind; null for a kind that has none.
    static std::unique_ptr<CONTROL_DESCRIPTOR> Create(std::uint32_t kind);

    std::string name;
    math::vector2 position;
    math::vector2 scale = {1, 1};
    // Radians.
    float rotation = 0;
    // Of a particle control: the name of the effect.
    std::string model;
    // Lists stand in reverse order of the document. A language variant without links has those of the head.
    std::shared_ptr<CONTROL_DESCRIPTOR> nextSibling;
    std::shared_ptr<CONTROL_DESCRIPTOR> firstChild;
    std::uint32_t type = CONTROL_PLAIN;
    std::unique_ptr<TEXT_DESCRIPTOR> text;
    // The position is one on the screen, not in the parent.
    bool absolute = true;
    bool showChildren = false;
    bool hidden = false;
    std::string animation;
    float animTime = 0;
    float animOffset = 0;
    float animDelay = 0;
    std::uint32_t flags = 0;
    std::int32_t data = 0;
    std::int32_t sort = 0;
    AttributeList attributes;

    const CONTROL_DESCRIPTOR* GetLocalized() const
    {
        return static_cast<const CONTROL_DESCRIPTOR*>(LOCALE_DESCRIPTOR::GetLocalized());
    }
    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;
    // What hangs on this record, or else on the head of its variants.
    const CONTROL_DESCRIPTOR* GetFirstChild(const CONTROL_DESCRIPTOR& head) const
    {
        return firstChild ? firstChild.get() : head.firstChild.get();
    }

    // One record; its links to others are written and read by the list operations.
    void Save(IFileMapperSaver& saver) final;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) final;
    static void SaveList(IFileMapperSaver& saver, CONTROL_DESCRIPTOR* first);
    static std::shared_ptr<CONTROL_DESCRIPTOR> LoadList(IFileMapperLoader& loader, IFileMapper& owner,
                                                        std::uint32_t offset);

protected:
    // What only one kind has; in data caches it stands before the rest.
    virtual void SaveKind(IFileMapperSaver&) {}
    virtual void LoadKind(IFileMapperLoader&) {}

private:
    // Where the next control of the list stands in the data cache.
    std::uint32_t m_nextOffset = NO_REFERENCE;
};

struct BUTTON_DESCRIPTOR : CONTROL_DESCRIPTOR {
    struct Action {
        // In the action table of Functors, -1 for a name that nobody registered.
        int index;
        std::string param;
    };
    std::vector<Action> actions;
    // Keys that press the button.
    std::vector<unsigned char> shortcuts;
    bool silence = false;
    // Acts as soon as it is pressed down.
    bool press = false;
    std::shared_ptr<const BUTTON_STYLE> style;

    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;

protected:
    void SaveKind(IFileMapperSaver& saver) override;
    void LoadKind(IFileMapperLoader& loader) override;
};

struct EDITOR_DESCRIPTOR : CONTROL_DESCRIPTOR {
    // Buttons of the same panel that Enter and Escape press.
    std::string okButton;
    std::string cancelButton;
    std::int32_t maxLength = 10;
    std::uint32_t cursor = '|';

    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;

protected:
    void SaveKind(IFileMapperSaver& saver) override;
    void LoadKind(IFileMapperLoader& loader) override;
};

struct SLIDER_DESCRIPTOR : CONTROL_DESCRIPTOR {
    // How far the knob travels.
    std::int32_t offset = 0;

    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;

protected:
    void SaveKind(IFileMapperSaver& saver) override;
    void LoadKind(IFileMapperLoader& loader) override;
};
