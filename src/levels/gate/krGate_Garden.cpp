/*
 * Shows the garden with a doll that disappears once DOLL_FOUND is set, and with rain once the
 * player has been on the porch. Init builds the picture from the global flags, LoadState reacts to
 * a doll found meanwhile, and one location action adds a wallpaper to the player's collection.
 */
#include "game/GameManager.h"
#include "levels/gate/GateShared.h"
#include "ui/CollectionOfItems.h"

namespace {
constexpr char GREETED[] = "gate_garden_do_once";

// The garden behind the gate, where the doll waits.
class krGate_Garden : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        if (IsSet(PORCH_SEEN)) {
            StartEffect("Main_Gate_garden_Gate_door_house_rain");
            AddSound("rain_wind");
        }
        if (!IsSet(GREETED)) {
            SetValue(GREETED);
            ShowTutorialText("$ID_HINT_GATE_GARDEN_MOVIE");
        }
        Show(FindObject("doll"), !IsSet(DOLL_FOUND));
        AddForestSounds(*this);
    }

    void LoadState() override
    {
        krAdventure::LoadState();
        // A value of 1 is a find this scene hasn't handled yet. It becomes 2 below, so the next
        // LoadState returns here and leaves the doll alone.
        if (Profile::Instance().GetGlobalInt(DOLL_FOUND) != 1)
            return;
        SetValue(DOLL_FOUND, 2);
        Show(FindObject("doll"), false);
    }

    void CreateActions() override { AddLocationAction(CreateAction("AddWallpaper", "", true, false)); }

    bool IsActionAvailable(const std::string& name) override
    {
        return name == "AddWallpaper" || krAdventure::IsActionAvailable(name);
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (name != "AddWallpaper")
            return krAdventure::ExecuteAction(name, params);
        // Without that collection nothing is added, but the action still counts as handled.
        if (CollectionOfItems* wallpapers = GameManager::Current()->FindCollection("Wallpapers"))
            wallpapers->AddItem("Wallpapers_Garden");
        return true;
    }
};

const RegisterLevel<krGate_Garden> registration("garden", "Gate");
} // namespace
