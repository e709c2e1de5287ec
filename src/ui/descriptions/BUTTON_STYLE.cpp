#include "ui/descriptions/BUTTON_STYLE.h"

#include "ui/descriptions/CacheRecord.h"

void BUTTON_STYLE::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(TAG_STYLE);
    for (const std::optional<STYLE_STATE>& state : states) {
        saver.WriteInt(state ? 1 : 0);
        if (!state)
            continue;
        WriteText(saver, state->name);
        saver.WriteFloat(state->scale);
        saver.WriteVector2(state->offset);
        saver.WriteUInt(state->color);
    }
}

void BUTTON_STYLE::Load(IFileMapperLoader& loader, IFileMapper&)
{
    for (std::optional<STYLE_STATE>& state : states) {
        if (!loader.ReadBool())
            continue;
        state = STYLE_STATE{};
        state->name = ReadText(loader);
        state->scale = loader.ReadFloat();
        state->offset = loader.ReadVector2();
        state->color = loader.ReadUInt();
    }
}
