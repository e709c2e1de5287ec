#pragma once

#include "shell/story/krAdventureHO.h"

#include <optional>

// A search of two stages, in which a word may need a tool of the scene, or lie in a compartment.
class krMothersHOBase : public krAdventureHO
{
public:
    // An object of the search that is used in the scene. It can be dragged from the moment that its word is
    // on the list until its action has run.
    struct Tool {
        const char* word;
        const char* node;
        const char* action;
        // Said when the tool is let go where it does nothing, as after a slow click.
        const char* remark;
        // The zone of what the object stands in once the action has run. A click on either takes it.
        const char* holder = nullptr;
    };
    // A place that hides an object. One click on its zone opens it for good. Of its two pictures either may
    // be null.
    struct Compartment {
        const char* object;
        const char* zone;
        // A value of the chapter.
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

    // The compartment's zone has no action, so the scene answers for it. A tool's zone is mute while the list
    // doesn't ask for its word.
    bool IsZoneVisible(Model* zone) override;
    bool UpdateZoneCursor(Model* zone, Model* item, bool over) override;
    bool ActivateZone(Model* zone, Model* item, int touch) override;

protected:
    StageWords GetStageWords(int stage) const override { return stage == 1 ? m_plan.first : m_plan.second; }

private:
    bool WaitsForItsWord(const Model* zone);
    Model* FindObjectHeldBy(const Model* zone) const;
    bool IsShut() const;
    bool OpensCompartment(const Model* zone) const;
    void OpenCompartment(Model* zone);
    Model* FindPicture(const char* name) const { return name ? FindObject(name) : nullptr; }
    // Null once it has been found.
    Model* FindHiddenObject() const;

    const Plan m_plan;
};
