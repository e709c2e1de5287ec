#include "audio/MusicManager.h"
#include "support/GameTest.h"
#include "support/Paths.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

#include <cstdlib>

// Dialogs may lie over each other, and close in any order. After that, the earlier music must play again.
TEST_F(GameTest, TheEarlierMusicReturnsAfterADialog)
{
    setenv("ALSOFT_DRIVERS", "null", 1);
    StartWithPictures(64, 64);
    std::string tracks;
    for (const char* name : {"Scene", "Shop", "Letter"})
        tracks += "<Music name=\"" + std::string(name) + "\" val=\"" + TestData("/sound/tone.ogg") +
                  "\" volume=\"1\" loop=\"true\"/>";
    LoadXml("<Musics>" + tracks + "</Musics>");
    MusicManager& music = MusicManager::Instance();
    ASSERT_TRUE(music.CanPlay());
    LoadXml(R"(<Panels><Panel name="Scene" music="Scene"/><Panel name="Banner" music="Scene"/>
        <Panel name="Silent" modal="true"/><Panel name="Shop" modal="true" music="Shop"/>
        <Panel name="Letter" modal="true" music="Letter"/></Panels>)");
    PanelManager& panels = PanelManager::Instance();
    panels.NewPanel("Scene");
    EXPECT_EQ(music.GetCurrentName(), "Scene");
    PaneObject* banner = panels.AddPanel("Banner");
    PaneObject* shop = panels.AddPanel("Shop");
    PaneObject* silent = panels.AddPanel("Silent");
    PaneObject* letter = panels.AddPanel("Letter");
    EXPECT_EQ(music.GetCurrentName(), "Letter");
    silent->Close();
    banner->Close();
    EXPECT_EQ(music.GetCurrentName(), "Letter");
    letter->Close();
    EXPECT_EQ(music.GetCurrentName(), "Shop");
    shop->Close();
    EXPECT_EQ(music.GetCurrentName(), "Scene");
    panels.AddPanel("Shop")->Release();
    EXPECT_EQ(music.GetCurrentName(), "Scene");
}
