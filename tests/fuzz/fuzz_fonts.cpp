/*
 * Parses the input as XML into a fresh font, and then measures a fixed word with whatever letters
 * the font got.
 */
#include "core/App.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "support/StubApplication.h"
#include "text/gfxFont.h"

#include <string>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static StubApplication application;
    // The application outlives each input, so its calls would pile up.
    application.calls.clear();
    App::SetGraphics(false);
    const std::string text(reinterpret_cast<const char*>(data), size);
    gfxFont font;
    XMLDocumentLoad document(nullptr);
    document.SetParent(&font);
    document.Parse(text.c_str(), 0);
    int count = 0;
    font.MeasureLine("Text", count);
    return 0;
}
