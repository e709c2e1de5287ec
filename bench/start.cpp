// Checks how much processor time the game needs from its start until the menu takes clicks: at most 1.5 times
// the time needed to decode the pictures and sounds that the start reads. Also checks that the start reads no
// files of the chapters, and that the menu allocates no memory at rest.
#include "Compare.h"
#include "audio/MusicManager.h"
#include "audio/SoundFile.h"
#include "audio/SoundManager.h"
#include "render/Gfx.h"
#include "shell/menus/MainMenu.h"
#include "support/Allocations.h"
#include "support/GameTest.h"
#include "ui/PaneObject.h"

#include <benchmark/benchmark.h>
#include <sys/inotify.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <map>
#include <set>

namespace {
namespace fs = std::filesystem;

// Bytes. All larger sound files are streamed, so the start reads only their beginning.
constexpr std::uintmax_t SMALLEST_STREAM = 32'000;

// Records which files in the subfolders of data/ are read, by any process.
class Watch
{
public:
    Watch()
    {
        for (const auto& entry : fs::recursive_directory_iterator(GameRoot("/data")))
            if (entry.is_directory())
                m_folders[inotify_add_watch(m_queue, entry.path().c_str(), IN_ACCESS)] = entry.path();
    }
    ~Watch() { close(m_queue); }

    // Returns the files that were read since the last call, relative to the project's folder.
    std::set<std::string> TakeRead() const
    {
        std::set<std::string> files;
        alignas(inotify_event) char buffer[4096];
        for (ssize_t size; (size = read(m_queue, buffer, sizeof buffer)) > 0;) {
            for (const char* next = buffer; next < buffer + size;) {
                const auto* event = reinterpret_cast<const inotify_event*>(next);
                if (event->len > 0 && !(event->mask & IN_ISDIR))
                    files.insert((m_folders.at(event->wd) / event->name).lexically_relative(GameRoot()));
                next += sizeof *event + event->len;
            }
        }
        return files;
    }

private:
    int m_queue = inotify_init1(IN_NONBLOCK);
    std::map<int, fs::path> m_folders;
};

class Game : public GameTest
{
public:
    // Starts the game, and runs it until the main menu takes clicks. Uses frames of a second each, to pass
    // the logos and fades quickly.
    bool ReachMenu()
    {
        // Use a small window: without a graphics card, drawing would take longer than everything else.
        StartGame(true, LinkGame(TempPath("game"), 160, 90));
        for (int frame = 0; frame < 1000 && !(MainMenu::Find() && MainMenu::Find()->IsActive()); ++frame)
            RunFrames(1, 1);
        return MainMenu::Find() != nullptr;
    }

    // Decodes the pictures and sounds in `files`, without starting the game. Also opens a window, because
    // every start does.
    bool Decode(const std::set<std::string>& files)
    {
        StartWithPictures(160, 90);
        int decoded = 0;
        for (const std::string& file : files) {
            const std::string path = GameRoot("/" + file);
            SoundData sound;
            // If a JPEG and a PNG have the same name, the PNG is the JPEG's alpha channel, and is loaded with
            // it.
            const bool isAlpha =
                file.ends_with(".png") && files.contains(fs::path(file).replace_extension("jpg"));
            if (file.ends_with(".jpg") || (file.ends_with(".png") && !isAlpha))
                decoded += Gfx::Instance().GetTexture(path) != -1;
            else if (file.ends_with(".ogg") && fs::file_size(path) < SMALLEST_STREAM)
                decoded += ReadOggFile(path, sound);
        }
        RunFrames();
        return decoded > 0;
    }

    void Rest(benchmark::State& state)
    {
        if (!Require(state, ReachMenu(), "the main menu doesn't open"))
            return;
        // Play no sounds and no music: when one begins, it allocates memory to open its file and to write to
        // the log.
        SoundManager::Instance().Disable();
        MusicManager::Instance().Pause();
        // Wait until rain and dust are as dense as they get.
        RunFrames(200, 0.1f);
        const long before = CountAllocations();
        const auto frames = state.max_iterations;
        RunFrames(static_cast<int>(frames));
        const long allocations = CountAllocations() - before;
        for ([[maybe_unused]] auto _ : state)
            RunFrames();
        if (!Require(state, !App::IsQuitting(), "the game has quit"))
            return;
        state.counters["allocations"] = static_cast<double>(allocations);
        RequireLimit(state, allocations == 0,
                     FormatString("the main menu made %li allocations in %li frames", allocations, frames));
    }

private:
    void TestBody() override {}
};

// Returns how many seconds of processor time `work` takes, or a number below 0 if it returns false. Each run
// needs a new process, because the services can start only once.
double MeasureInNewProcess(const std::function<bool(Game&)>& work)
{
    int ends[2];
    double seconds = -1;
    if (pipe(ends) != 0)
        return seconds;
    const pid_t child = fork();
    if (child == 0) {
        {
            Game game;
            seconds = TimeIfDone([&] { return work(game); });
        }
        _exit(write(ends[1], &seconds, sizeof seconds) != sizeof seconds);
    }
    close(ends[1]);
    if (read(ends[0], &seconds, sizeof seconds) != sizeof seconds)
        seconds = -1;
    close(ends[0]);
    waitpid(child, nullptr, 0);
    return seconds;
}

std::set<std::string> GetFilesOfTheStart()
{
    const Watch watch;
    MeasureInNewProcess(&Game::ReachMenu);
    return watch.TakeRead();
}

void StartToMenu(benchmark::State& state)
{
    // Check that the start reads no file of a chapter. A brief run doesn't check this: it may run while other
    // programs read these files.
    const std::set<std::string> files = GetFilesOfTheStart();
    for (const std::string& file : files)
        for (const std::string chapter : {"intro", "gate", "sisters", "mothers", "admissions"})
            if (!RequireLimit(state, !file.starts_with("data/" + chapter + "/"),
                              ("the start reads a file of a chapter: " + file).c_str()))
                return;
    const auto decode = [&files](Game& game) { return game.Decode(files); };
    CompareSeconds(
        state, 1.5, [] { return MeasureInNewProcess(&Game::ReachMenu); },
        [&] { return MeasureInNewProcess(decode); });
    state.counters["files"] = static_cast<double>(files.size());
}

// Keep this the last benchmark, because it starts the game in this process.
void MenuAtRest(benchmark::State& state)
{
    Game().Rest(state);
}

BENCHMARK(StartToMenu)
    ->Iterations(std::min(ROUNDS, GetRepetitions(5, 2)))
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
BENCHMARK(MenuAtRest)->Unit(benchmark::kMicrosecond)->Iterations(GetRepetitions(100));
} // namespace

int main(int argc, char** argv)
{
    UseSilentSoundCard();
    return RunBenchmarks(argc, argv);
}
