#pragma once

#include "core/Singleton.h"
#include "loading/cache/IFileMapper.h"
#include "tutorial/Tutorial.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// The built-in events. AddEventName adds more.
enum TutorialEvent {
    TUTORIAL_BEGIN = 0,
    TUTORIAL_CLICK = 1,
    TUTORIAL_ANIM = 2, // an animation of the tutorial's panel has ended
    TUTORIAL_BACK = 3,
};

// Owns all tutorials, and the list of the events that lead from step to step.
class TutorialManager final : public Singleton<TutorialManager>, public IFileMapper
{
public:
    // --- Starting tutorials ---

    // Starts a tutorial and shows its first step. False for an unknown name. The steps place their models in
    // `panel`.
    bool StartTutorial(const std::string& name, TransformNode* panel);
    // Like StartTutorial, but doesn't show the first step yet. The next call of PostClick shows it.
    bool BindTutorial(const std::string& name, TransformNode* panel);
    // Null for an unknown name.
    Tutorial* GetTutorial(const std::string& name);

    // --- Events for running tutorials ---

    void PostEvent(int column);
    void PostClick() { PostEvent(TUTORIAL_CLICK); }
    void PostBack() { PostEvent(TUTORIAL_BACK); }
    // Adds an event. Its index in GetEventNames is the number to pass to PostEvent, and its column in each
    // tutorial's table (see Tutorial).
    void AddEventName(const std::string& name) { m_eventNames.push_back(name); }
    const std::vector<std::string>& GetEventNames() const { return m_eventNames; }

    // --- Creating tutorials ---

    // Null if the name is taken.
    Tutorial* CreateTutorial(const std::string& name);
    using Factory = std::unique_ptr<Tutorial> (*)();
    void SetFactory(Factory factory) { m_factory = factory; }

    // --- Data cache ---

    std::uint32_t GetId() override { return FourCC("TUTL"); }
    int GetTableCount() override { return 2; }
    int GetObjectCount(int table) override;
    void Describe(int table, int index, FileMapperEntry& entry) override;
    void AddObject(int table, const char* name, int offset, const char* file) override;
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override;

private:
    friend class Singleton<TutorialManager>;
    TutorialManager();
    ~TutorialManager();

    // A tutorial from a data cache is only loaded when it is first needed. Until then, only its offset in the
    // cache is known.
    struct Entry {
        std::unique_ptr<Tutorial> tutorial;
        int offset = -1;
    };
    Tutorial* Load(Entry& entry);

    std::map<std::string, Entry, std::less<>> m_tutorials;
    std::vector<std::string> m_eventNames;
    Factory m_factory;
};
