#pragma once

#include "core/StringUtils.h"
#include "game/GameProperties.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "support/Examples.h"
#include "ui/PanelTest.h"

// Runs the game with the achievements and panels of docs/players.md: "FirstNight", the secret "Stowaway", the
// group "Finder1" to "Finder3", and "AllAchievements".
class AchievementTest : public PanelTest
{
protected:
    void SetUp() override
    {
        PanelTest::SetUp();
        // Begin and end a pause, because the program counts as paused until the first call of SetPause.
        App::SetPause(true);
        App::SetPause(false);
        for (const char* element : {"property", "achievement", "Models", "Panels"})
            for (const std::string& example : GetExamples(element, "players.md"))
                ASSERT_TRUE(LoadXml(example));
    }

    static AchievementManager& Achievements() { return AchievementManager::Instance(); }
    static Achievement& Get(const char* name) { return *Achievements().Find(name); }

    void Add(const std::string& name, const std::string& attributes, const char* enabled = "1")
    {
        GameProperties::Instance().SetString("achieve_" + name, enabled);
        LoadXml("<Achievements><achievement name='" + name + "' " + attributes + "/></Achievements>");
    }

    // Returns the visible stars of a node, from left to right: '*' for a full star, '.' for an empty one.
    static std::string GetStars(const TransformNode* node)
    {
        std::map<float, char> row;
        for (Model* star : node->FindChildren<Model>("Star*"))
            if (star->IsVisible())
                row[star->GetPosition().x] = star->GetName().starts_with("StarFull") ? '*' : '.';
        std::string stars;
        for (const auto& [x, star] : row)
            stars += star;
        return stars;
    }
    static std::u16string GetText(const TransformNode* node, const char* name)
    {
        const Model* model = node ? node->FindChild<Model>(name) : nullptr;
        return model ? model->GetText() : u"(none)";
    }
};
