#pragma once

#include "shell/story/krAdventureHO.h"

#include <optional>

// A search with two stages, which the player plays at different points of the story. To find an object, the
// player may have to use a tool in the scene, or open a compartment.
class krMothersHOBase : public krAdventureHO
{
public:
    // A thing that the player must use in the scene to find the object of a word. The player can drag the
    // thing from the moment when the word is on the list, until `action` has run.
    struct Tool {
        const char* word;
        const char* node;
        const char* action;
        // The text that is shown if the player drops the tool where it has no use. A slow click on the tool
        // also shows the text, because it counts as a drag.
        const char* remark;
        // The zone of the thing that holds the word's object after the action, such as a vase with flowers. A
        // click on this zone also takes the object.
        const char* holder = nullptr;
    };
    // A place that hides an object. One click on its zone opens it for good. Either of its two pictures may
    // be null.
    struct Compartment {
        const char* object;
        const char* zone;
        // The name of the chapter's value that is set once the compartment is open.
        const char* opened;
        const char* closedPicture = nullptr;
        const char* openPicture = nullptr;
        const char* sound;
    };
    struct Plan {
        StageWords first;
        StageWords second;
        std::vector<Tool> tools = {};
        std::optional<Compartment> compartment = {};
    };
    explicit krMothersHOBase(Plan plan) : m_plan(std::move(plan)) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void OnHOItemShown(Model* node) override;
    bool OnDrop(TransformNode* item, Model* zone) override;

    // These functions handle the compartment's zone, which has no action. They also disable the zone on which
    // a tool is used, unless the player can drag the tool now.
    bool IsZoneVisible(Model* zone) override;
    bool UpdateZoneCursor(Model* zone, Model* item, bool over) override;
    bool ActivateZone(Model* zone, Model* item, int touch) override;

protected:
    StageWords GetStageWords(int stage) const override { return stage == 1 ? m_plan.first : m_plan.second; }

private:
    bool IsToolZoneDisabled(const Model* zone);
    Model* FindObjectHeldBy(const Model* zone) const;
    bool IsShut() const;
    bool OpensCompartment(const Model* zone) const;
    void OpenCompartment(Model* zone);
    Model* FindPicture(const char* name) const { return name ? FindObject(name) : nullptr; }
    // Null once the player has found the object.
    Model* FindHiddenObject() const;

    const Plan m_plan;
};
