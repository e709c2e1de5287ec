// Checks how long it takes to travel to another scene, until its first frame: at most 1.5 times as long as
// decoding and uploading the scene's pictures. Also checks that the game doesn't hold more textures, sounds,
// nodes or memory after the player has travelled 200 times than after 20 times.
#include "Compare.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "audio/SoundManager.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "support/AdventureTest.h"
#include "support/PaintedPicture.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace {
// Each scene has a background and this many things, each with its zone and its action.
constexpr int THINGS = 15;

struct Holdings {
    double textures = 0;
    double sounds = 0;
    double nodes = 0;
    double bytes = 0;
};

// Counts the textures, looped sounds and nodes that exist now, and the bytes on the heap. Finds the textures
// by trying all handles, which are numbered from 1.
Holdings CountHoldings()
{
    Holdings held;
    Gfx& gfx = Gfx::Instance();
    const int newest = gfx.CreateTexture(1, 1);
    gfx.ReleaseTexture(newest);
    for (int handle = 1; handle < newest; ++handle)
        held.textures += gfx.GetTextureSize(handle).x > 0;
    for (int instance = 1; instance < 100; ++instance)
        held.sounds +=
            SoundManager::Instance().IsLooped(instance) && SoundManager::Instance().IsPlaying(instance);
    held.nodes = static_cast<double>(Stage::Instance().GetRoot()->FindChildren("*").size());
    const struct mallinfo2 heap = mallinfo2();
    held.bytes = static_cast<double>(heap.uordblks + heap.hblkhd);
    return held;
}

class Game : public AdventureTest
{
public:
    Game()
    {
        // Use a small window: without a graphics card, drawing would take longer than everything else.
        StartWithPictures(160, 90);
        EndFirstPause();
        LoadMill();
        for (const char* place : {"East", "West"})
            MakePlace(place);
        GoTo("Yard");
        for (const char* item : {"key", "ladder", "crank_index_2"})
            advInventory::Instance().AddItem(item, false);
    }

    void OneTravel(benchmark::State& state)
    {
        std::string here = "West";
        std::string there = "East";
        Go(here);
        const auto loadPictures = [&] {
            std::vector<int> textures;
            for (int i = 0; i <= THINGS; ++i)
                textures.push_back(Gfx::Instance().GetTexture(GetPicture(there, i)));
            Gfx::Instance().Render();
            for (const int texture : textures)
                Gfx::Instance().ReleaseTexture(texture);
            return Require(state, textures.back() != -1, "a picture can't be loaded");
        };
        const auto travel = [&] {
            std::swap(here, there);
            Go(here);
            return Require(state,
                           Gfx::Instance().FindTexture(GetPicture(here, THINGS)) != -1 &&
                               Gfx::Instance().FindTexture(GetPicture(there, 0)) == -1,
                           "the new scene lacks pictures, or those of the last scene are still loaded");
        };
        Compare(state, 1.5, travel, loadPictures);
    }

    void ManyTravels(benchmark::State& state)
    {
        for ([[maybe_unused]] auto _ : state) {
            MakeRounds(20);
            const Holdings early = CountHoldings();
            MakeRounds(180);
            const Holdings late = CountHoldings();
            state.counters = {{"textures", late.textures},
                              {"sounds", late.sounds},
                              {"nodes", late.nodes},
                              {"more bytes", late.bytes - early.bytes}};
            // The heap may keep this many bytes in its own caches. If travelling leaked 100 bytes each time,
            // the sum would be above this limit.
            constexpr double slack = 16 * 1024;
            if (!Require(state,
                         late.textures == early.textures && late.sounds == early.sounds &&
                             late.nodes == early.nodes && late.bytes <= early.bytes + slack,
                         FormatString("180 travels have changed what the game holds: "
                                      "%+.0f textures, %+.0f sounds, %+.0f nodes, %+.0f bytes",
                                      late.textures - early.textures, late.sounds - early.sounds,
                                      late.nodes - early.nodes, late.bytes - early.bytes)))
                break;
        }
    }

private:
    void TestBody() override {}

    std::string GetPicture(const std::string& place, int number) const
    {
        return TempPath(place + std::to_string(number) + ".png");
    }

    void MakePlace(const std::string& place)
    {
        std::string models;
        std::string controls;
        std::string actions;
        for (int i = 0; i <= THINGS; ++i) {
            const int width = i == 0 ? 1280 : 160;
            const int height = i == 0 ? 720 : 120;
            WritePaintedPng(GetPicture(place, i), width, height);
            const std::string id = place + std::to_string(i);
            models += FormatString("<Model id='%s'><Sprite texture='%s' w='%i' h='%i' sort='%i'/></Model>",
                                   id.c_str(), GetPicture(place, i).c_str(), width, height, i);
            controls += FormatString("<PanelControl name='bg_%i' mdl_idx='%s' x='%i'/>"
                                     "<PanelControl name='zone_%i' mdl_idx='mill_zone' x='%i'/>",
                                     i, id.c_str(), i * 70, i, i * 70);
            actions += FormatString("<AdventureAction PanelName='Mill_%s' name='do_%i' ZoneName='zone_%i' "
                                    "bImportant='true' bOnce='true'/>",
                                    place.c_str(), i, i);
        }
        LoadXml("<Root><Models>" + models + "</Models><Panels><Panel name='Mill_" + place + "'>" + controls +
                "</Panel><Panel name='Main_Mill_" + place + "'/></Panels>" + actions + "</Root>");
    }

    void Go(const std::string& place)
    {
        advGameManager::Instance().StartAdventure(place, "Mill", false, false);
        RunFrames();
    }

    // Travels this many times with fades, in rounds of five. In each round, the player also leaves a close-up
    // open, and gets an item and loses it again.
    void MakeRounds(int travels)
    {
        advGameManager& manager = advGameManager::Instance();
        for (int i = 0; i < travels / 5; ++i) {
            advInventory::Instance().RemoveItem("gear");
            for (const std::string place : {"East", "Loft", "Hall", "West", "Yard"}) {
                manager.StartAdventure(place, "Mill", true, false);
                RunFrames(4, 0.25f);
                if (place == "Hall")
                    manager.StartMiniAdventure("Chest", "Mill", false);
            }
            advInventory::Instance().AddItemWithInfo("gear");
            RunFrames(16, 0.25f);
        }
    }
};
} // namespace

int main(int argc, char** argv)
{
    UseSilentSoundCard();
    Game game;
    const auto add = [&game](const char* name, void (Game::*run)(benchmark::State&)) {
        return benchmark::RegisterBenchmark(name,
                                            [&game, run](benchmark::State& state) { (game.*run)(state); })
            ->Unit(benchmark::kMillisecond);
    };
    add("a travel", &Game::OneTravel)->Iterations(ROUNDS)->UseManualTime();
    add("200 travels", &Game::ManyTravels)->Iterations(1);
    return RunBenchmarks(argc, argv);
}
