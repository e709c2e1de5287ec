// Checks that the descriptions of 20 panels are loaded from the data cache at least five times as fast as
// from an XML document. The time to read the files isn't included. Also measures how long
// PanelManager::Update takes with many open buttons.

#include "Compare.h"
#include "core/App.h"
#include "core/Timer.h"
#include "loading/cache/FileMapperLoader.h"
#include "loading/cache/FileMapperSaver.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "support/StubApplication.h"
#include "support/TempFolder.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

#include <benchmark/benchmark.h>

namespace {
// Two measurements share the PanelManager singleton and fill it from XML text built in memory.
// FromCache parses the document once, saves the result to a temporary cache file and reopens that
// through Cache, whose Panels collects offsets; the timed part then creates the records at these
// offsets, against parsing the same document again. OpenPanels opens one panel with as many
// buttons as the benchmark's argument, and times Update after a warm-up.
constexpr int PANELS = 20;

// Returns a document with 20 panels of 50 controls each, similar to those of menus and scenes.
std::string MakeDocument()
{
    std::string text = "<Panels>\n";
    for (int panel = 0; panel < PANELS; ++panel) {
        text += "<Panel name=\"Panel" + std::to_string(panel) +
                "\" layer=\"3\" modal=\"true\">\n"
                "<Transitions><FadeIn name=\"fade_in\" duration=\"300\" enable=\"1\"/>"
                "<FadeOut name=\"fade_out\" duration=\"300\"/></Transitions>\n";
        for (int i = 0; i < 50; ++i) {
            const std::string number = std::to_string(i);
            // The nested text, actions and attribute make both loaders handle child records, not
            // just flat ones. Button 7, for example, gets x="7.5", sort="7" and the text
            // $ID_MENU_7.
            text += "<PanelControl type=\"Button\" name=\"button_" + number + "\" mdl_idx=\"menu_button_" +
                    number + "\" x=\"" + number + ".5\" y=\"100\" relative=\"true\" sort=\"" + number +
                    "\"><Text text=\"$ID_MENU_" + number +
                    "\" font=\"main\" color=\"FF102030\" align=\"Center\"/>"
                    "<Action name=\"addpanel\" param=\"Options\"/><Action name=\"close\"/>"
                    "<Attribute name=\"Cursor\" type=\"INT\" val=\"2\"/></PanelControl>\n";
        }
        text += "</Panel>\n";
    }
    return text + "</Panels>\n";
}

// Collects the offsets at which the panels begin in the cache file, so that the benchmark can load the panels
// itself.
class Panels : public PanelManager
{
public:
    // Keeps the offset instead of creating the description, so that opening the cache doesn't do
    // the work which is measured later.
    void AddObject(int, const char*, int offset, const char*) override { offsets.push_back(offset); }
    void FixUp(IFileMapperLoader&) override {}
    std::vector<int> offsets;
};

class Cache : public FileMapperLoader
{
public:
    // Ignores the id, because the file is written from the PanelManager alone.
    IFileMapper* FindMapper(std::uint32_t) override { return &panels; }
    Panels panels;
};

void FromCache(benchmark::State& state)
{
    const std::string document = MakeDocument();
    const TempFolder folder;
    // SaveToFile writes what the manager holds, so panels left by an earlier benchmark must go
    // first. The second Destroy lets the XML rounds start without the panels parsed here.
    PanelManager::Destroy();
    XMLDocumentLoad(nullptr).Parse(document.c_str(), 0);
    FileMapperSaver().SaveToFile(folder.Path("cache"), PanelManager::Instance());
    PanelManager::Destroy();
    Cache cache;
    if (!Require(state, cache.Open(folder.Path("cache"), true) && cache.panels.offsets.size() == PANELS,
                 "the cache can't be opened, or lacks panels"))
        return;

    // The records are freed when the lambda returns, so this side includes the cost of freeing, as
    // loadXml does with Destroy. Taking records.back() relies on the check above that there are 20
    // offsets.
    const auto load = [&] {
        std::vector<std::unique_ptr<IFileMapperObject>> records;
        for (int offset : cache.panels.offsets)
            records.emplace_back(cache.panels.CreateAt(cache, offset));
        // The cast gives null for a record of another type, and the condition then stops before it
        // reads the controls. The last panel needs at least two controls, and a text on the first.
        const auto* last = dynamic_cast<const PANEL_DESCRIPTOR*>(records.back().get());
        return Require(state, last && last->controls && last->controls->nextSibling && last->controls->text,
                       "the cache is damaged");
    };
    const auto loadXml = [&] {
        XMLDocumentLoad(nullptr).Parse(document.c_str(), 0);
        // Looks for Panel19, the last of the 20. This must happen before Destroy, which empties
        // the manager for the next round.
        const bool read =
            PanelManager::Instance().FindDescription(FormatString("Panel%i", PANELS - 1)) != nullptr;
        PanelManager::Destroy();
        return Require(state, read, "the document was not read to its end");
    };
    // With the limit of 0.2, the cache may take 200 µs if the XML takes 1,000 µs.
    Compare(state, 0.2, load, loadXml);
}

void OpenPanels(benchmark::State& state, bool visible)
{
    std::string text = "<Panels><Panel name=\"Open\">";
    for (int i = 0; i < state.range(0); ++i)
        text += "<PanelControl type=\"Button\" name=\"b\" x=\"500\" y=\"500\"/>";
    XMLDocumentLoad(nullptr).Parse((text + "</Panel></Panels>").c_str(), 0);
    PaneObject* panel = PanelManager::Instance().AddPanel("Open");
    // All buttons share the name "b", so a search for it must find as many as the argument says.
    if (!Require(state, panel && std::ssize(panel->FindChildren("b", false)) == state.range(0),
                 "the panel lacks buttons"))
        return;
    panel->SetVisible(visible);
    Timer::SetPlayback(true);
    // At 0.2 for each update, the ten updates below advance the time by 2 in total, before the
    // measurement starts.
    Timer::Instance().SetDeltaTime(0.2);
    // Wait until the new panel takes input.
    for (int i = 0; i < 10; ++i)
        PanelManager::Instance().Update();
    for (auto _ : state)
        PanelManager::Instance().Update();
    // Also applies to the hidden panel, which must still be active for its time to count.
    Require(state, panel->IsActive(), "the panel took no input");
    PanelManager::Destroy();
}

void OpenButtons(benchmark::State& state)
{
    OpenPanels(state, true);
}

void HiddenButtons(benchmark::State& state)
{
    OpenPanels(state, false);
}

BENCHMARK(OpenButtons)->Arg(100)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(HiddenButtons)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(FromCache)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMicrosecond);
} // namespace

int main(int argc, char** argv)
{
    const StubApplication application;
    App::SetGraphics(false);
    return RunBenchmarks(argc, argv);
}
