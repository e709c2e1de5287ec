#include "Testing/TestManager.h"
#include "app/PCApplication.h"
#include "core/CrashReport.h"
#include "core/Log.h"
#include "core/Singleton.h"
#include "loading/file.h"
#include "platform/System.h"
#include "shell/debug/tmTestZones.h"
#include "shell/krApplication.h"

#include <cstdio>

namespace {
// Don't change the title or the publisher. They name the folder of the saved games: after a change, players
// would lose their progress.
const PCApplication::Product PRODUCT = {.title = "Dusk Hollow - Silent Wards",
                                        .windowTitle = "Dusk Hollow: Silent Wards",
                                        .publisher = "Quorlin"};
constexpr char TEST_REPORT[] = "TestReport.xml";

void AddCheckPoints()
{
    struct CheckPoint {
        const char* name;
        const char* edition;
    };
    constexpr CheckPoint checkPoints[] = {
        {"Begin of act 1", "SE"},     {"End of act 1", "SE"},     {"Begin of act 2", "SE"},
        {"End of act 2", "SE"},       {"Begin of act 3", "SE"},   {"End of act 3", "SE"},
        {"Begin of admission", "CE"}, {"End of admission", "CE"},
    };
    for (const CheckPoint& each : checkPoints)
        TestManager::Instance().AddCheckPoint(each.name, AUTOMATIC_TEST, AUTOMATIC_TEST, each.edition);
}

std::string JoinArguments(int argc, char** argv)
{
    std::string line;
    for (int i = 1; i < argc; ++i)
        line += (i > 1 ? " " : "") + std::string(argv[i]);
    return line;
}
} // namespace

int main(int argc, char** argv)
{
    const std::string commandLine = JoinArguments(argc, argv);
    krApplication& application = krApplication::Instance();
    // Create the platform before any file is used. Its constructor makes the program's folder the current
    // folder, and the game opens its files by relative paths.
    PCApplication platform(PRODUCT);

    CrashReport::Settings crash;
    crash.applicationName = PRODUCT.title;
    crash.folder = GetAppDataFolder(PRODUCT.publisher, PRODUCT.title);
    crash.version = FormatString("Beta.build_%s_%s", application.GetBuildNumber(), "_Full");
    if (const CrashReport::Start start = CrashReport::Install(crash, commandLine);
        start != CrashReport::Start::Play)
        return start == CrashReport::Start::Done ? 0 : 1;

    TestManager& tests = TestManager::Instance();
    App::SetTestMode(tests.ParseCommandLine(commandLine));
    App::SetGraphics(!tests.HasTest("-Without", "Graphics"));
    if (tests.IsTestMode()) {
        AddCheckPoints();
        tmTestZones::Add();
    }

    application.SetPlatformApplication(&platform);
    application.Initialize();
    application.Run();
    application.Shutdown();
    std::string failure;
    if (tests.IsTestMode()) {
        tests.WriteReport(TEST_REPORT);
        failure = tests.GetFirstFailure();
        if (!failure.empty())
            failure += "\nThe report is " + System::GetProgramFolder() + "/" + TEST_REPORT;
    }
    if (application.HasFailed())
        failure = "The game could not start: " + application.GetError();
    // Destroy the services before the window, which they use.
    SingletonRegistry::DestroyAll();
    // Print this last, after all other messages of a test run.
    if (!failure.empty())
        std::fprintf(stderr, "%s\n", failure.c_str());
    return failure.empty() ? 0 : 1;
}
