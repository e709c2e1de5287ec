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

// The kind of control that a description creates.
enum ControlKind {
    CONTROL_PLAIN = 0,
    CONTROL_BUTTON = 1,
    CONTROL_CHECKBOX = 2,
    CONTROL_EDITBOX = 3,
    CONTROL_PROGRESS = 4,
    CONTROL_SLIDER = 5,
    CONTROL_PARTICLE = 6,
};

// Describes one control of a panel. Links to its first child and its next sibling. A string that the document
// doesn't set is empty.
struct CONTROL_DESCRIPTOR : LOCALE_DESCRIPTOR {
    ~CONTROL_DESCRIPTOR() override;

    // Creates an empty description for this kind of control. Null for an unknown kind.
    static std::unique_ptr<CONTROL_DESCRIPTOR> Create(std::uint32_t kind);

    std::string name;
    math::vector2 position;
    math::vector2 scale = {1, 1};
    // Radians.
    float rotation = 0;
    // The name of the model or, for a particle control, of the effect.
    std::string model;
    // Siblings and children are in the reverse order of the document. If a variant for another language has
    // no children, those of the first variant are used.
    std::shared_ptr<CONTROL_DESCRIPTOR> nextSibling;
    std::shared_ptr<CONTROL_DESCRIPTOR> firstChild;
    std::uint32_t type = CONTROL_PLAIN;
    std::unique_ptr<TEXT_DESCRIPTOR> text;
    // True if the position is relative to the screen, false if it is relative to the parent.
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
    // Returns the first child of this variant or, if it has none, of the first variant.
    const CONTROL_DESCRIPTOR* GetFirstChild(const CONTROL_DESCRIPTOR& head) const
    {
        return firstChild ? firstChild.get() : head.firstChild.get();
    }

    // Save and Load handle this control and everything inside it. SaveList and LoadList also handle the
    // siblings after it.
    void Save(IFileMapperSaver& saver) final;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) final;
    static void SaveList(IFileMapperSaver& saver, CONTROL_DESCRIPTOR* first);
    static std::shared_ptr<CONTROL_DESCRIPTOR> LoadList(IFileMapperLoader& loader, IFileMapper& owner,
                                                        std::uint32_t offset);

protected:
    // SaveKind and LoadKind handle the values that only this kind of control has.
    virtual void SaveKind(IFileMapperSaver&) {}
    virtual void LoadKind(IFileMapperLoader&) {}

private:
    // The offset of the next control of the list in the data cache.
    std::uint32_t m_nextOffset = NO_REFERENCE;
};

struct BUTTON_DESCRIPTOR : CONTROL_DESCRIPTOR {
    struct Action {
        // The index in the action table of Functors, or -1 for an unknown name.
        int index;
        std::string param;
    };
    std::vector<Action> actions;
    // The keys that press the button.
    std::vector<unsigned char> shortcuts;
    bool silence = false;
    // If true, the button acts as soon as it is pressed down.
    bool press = false;
    std::shared_ptr<const BUTTON_STYLE> style;

    bool TakeFrom(LOCALE_DESCRIPTOR& other) override;
    std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const override;

protected:
    void SaveKind(IFileMapperSaver& saver) override;
    void LoadKind(IFileMapperLoader& loader) override;
};

struct EDITOR_DESCRIPTOR : CONTROL_DESCRIPTOR {
    // The Enter and Escape keys press the buttons with these names in the same panel.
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
