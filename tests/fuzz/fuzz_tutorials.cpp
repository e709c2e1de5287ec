// Fuzzes tutorials, from a document or from a data cache, and sends them some events.
#include "UntrustedObject.h"

#include "core/App.h"
#include "tutorial/TutorialCD.h"
#include "tutorial/TutorialManager.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    // The loaders are reduced once, before the first document is parsed.
    static const bool prepared =
        (App::SetGraphics(false), KeepLoaders({"Tutorial", "State", "Object", "Rect"}), true);
    if (!prepared)
        return 0;
    TutorialManager& manager = TutorialManager::Instance();
    const std::unique_ptr<IFileMapperObject> object = ReadUntrustedObject(data, size, manager);
    // Takes a tutorial through its whole course, with one event repeated, and deactivates it
    // before the next one starts.
    const auto lead = [&manager](Tutorial& tutorial) {
        tutorial.Activate(nullptr);
        for (const int event : {1, 3, 1, 77, -1})
            manager.PostEvent(event);
        tutorial.Deactivate();
    };
    // A tutorial from a cache isn't added to the manager here, and the unique_ptr keeps owning it.
    // For a document the object is null, and the loop below finds the tutorials.
    if (auto* tutorial = dynamic_cast<Tutorial*>(object.get()))
        lead(*tutorial);

    std::vector<FileMapperEntry> tutorials;
    manager.Enumerate(0, tutorials);
    for (const FileMapperEntry& entry : tutorials)
        lead(*manager.GetTutorial(entry.name));
    // Otherwise, the next input would also run the tutorials of this one.
    TutorialManager::Destroy();
    return 0;
}
