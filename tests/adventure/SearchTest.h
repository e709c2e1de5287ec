/*
 * Helps tests run a search for hidden objects in the shed and compare what the player sees.
 * StartList enters the scene, adds the objects and starts the search, and after that the other
 * helpers read its labels, list and hint. They use the current scene, so references from TheShed
 * and List must not be kept when the place changes.
 */
#pragma once

#include "adventure/scene/HOStage.h"
#include "game/GameCreator.h"
#include "game/GameProperties.h"
#include "game/achievements/AchievementManager.h"
#include "support/AdventureTest.h"

#include <set>

constexpr std::uint32_t NORMAL = 0xFF0C110A;
constexpr std::uint32_t LOCKED = 0xFF840E0A;
constexpr std::uint32_t ELSEWHERE = 0xFF726F5C;

// The scene of the shed, without its own searches. Each test starts the search that it needs.
class Shed : public MillScene
{
public:
    using MillScene::m_hoExcluded;
    using MillScene::m_offScreenLabels;
    using MillScene::m_stage;
    using MillScene::m_travelTarget;

    void OnComplete() override
    {
        MillScene::OnComplete();
        ++completions;
        // Set after the base class has run, so that the test's target wins over one chosen there.
        m_travelTarget = wayOut;
    }
    bool CheckWrongClicks() override
    {
        ++wrongClicks;
        return MillScene::CheckWrongClicks();
    }
    void ShowLeaveHint() override { ++leaveHints; }

    std::string wayOut;
    int completions = 0;
    int wrongClicks = 0;
    int leaveHints = 0;
};

class SearchTest : public AdventureTest
{
protected:
    // Valid only while the current scene is a Shed, because the cast isn't checked.
    static Shed& TheShed() { return static_cast<Shed&>(*Scene()); }
    static const SearchList& List() { return Scene()->GetSearch().list; }

    void Enter(const std::string& place = "Shed_HO")
    {
        RegisterLevel<Shed>(place.c_str(), "Mill");
        GoTo(place);
    }
    // Starts a search for these objects, in this order. The labels show the first three words.
    void StartList(const std::vector<std::string>& objects)
    {
        // The scene must be entered first, because the objects are looked up in it.
        Enter();
        for (const std::string& object : objects)
            TheShed().AddHOItem(FindModel(object));
        TheShed().m_stage = 0;
        TheShed().StartHOSearch("label_*");
        WaitUntilFree();
    }
    // Doesn't register Shed, so the scene has whatever class is registered for the place.
    void EnterStage(int stage)
    {
        SetHOStage("Shed_HO", "Mill", stage);
        GoTo("Shed_HO");
    }

    static std::vector<std::string> Labels()
    {
        std::vector<std::string> texts;
        for (const char* name : {"label_0", "label_1", "label_2"}) {
            if (FindModel(name)->IsVisible(true))
                texts.push_back(Read(name));
        }
        return texts;
    }
    // Returns the labels and the counter, such as "Coin, -, Nail 4/7". "-" stands for an empty label.
    static std::string Board()
    {
        std::string text;
        for (const char* name : {"label_0", "label_1", "label_2"}) {
            const std::string word = FindModel(name)->IsVisible(true) ? Read(name) : "";
            // The dash also keeps the text from being empty, so the comma follows even a first
            // label without a word, as in "-, Coin, Nail 4/7".
            text += (text.empty() ? "" : ", ") + (word.empty() ? "-" : word);
        }
        return text + " " + Read("Items_left") + "/" + Read("Items_total");
    }
    void TakeUpAgain()
    {
        GoTo("Yard");
        Enter();
        // Unlike StartList, this adds no objects, so a test sees what the game itself has kept of
        // the search.
        TheShed().StartHOSearch("label_*");
        WaitUntilFree();
    }
    static std::uint32_t ColorOf(const char* object)
    {
        // The object's index in the list is also the index of its label, so the object must be on
        // the list and have a label.
        return Scene()->GetSearch().labels.GetSlot(List().FindIndex(FindModel(object)))->GetColor();
    }
    static std::set<std::string> Words()
    {
        std::set<std::string> words;
        for (const advHOEntry& entry : List().GetEntries())
            words.insert(entry.name);
        return words;
    }
    static std::set<std::string> Hidden()
    {
        std::set<std::string> names;
        for (const ref<Model>& node : Scene()->GetSearch().objects.Get()) {
            if (!node->HasFlags(TransformNode::Visible))
                names.insert(node->GetName());
        }
        return names;
    }
    static std::string Hinted()
    {
        const TransformNode* hint = Find("hint");
        // The hint is attached to the object that it points out, so the parent's name is the
        // answer.
        return hint ? hint->GetParent()->GetName() : "";
    }
    static Achievement& Offer(const std::string& name, int valueToOpen = 1)
    {
        auto achievement = std::make_unique<Achievement>();
        achievement->name = name;
        achievement->valueToOpen = valueToOpen;
        GameProperties::Instance().SetInt("achieve_" + name, 1);
        AchievementManager::Instance().Add(std::move(achievement));
        // The pointer was moved away above, so the achievement is looked up again. It belongs to
        // the manager.
        return *AchievementManager::Instance().Find(name);
    }
};
