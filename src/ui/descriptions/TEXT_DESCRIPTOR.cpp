/*
 * Writes a text description to a data cache and reads it back. The values are stored without
 * names, so Save and Load must keep the same order and types.
 */
#include "ui/descriptions/TEXT_DESCRIPTOR.h"

#include "ui/descriptions/CacheRecord.h"

void TEXT_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(TAG_TEXT);
    WriteText(saver, text);
    WriteText(saver, font);
    saver.WriteUInt(color);
    saver.WriteUInt(align);
    saver.WriteBool(pixels);
    saver.WriteVector2(offset);
    saver.WriteFloat(reserved);
    saver.WriteUInt(flags);
}

// Doesn't read the tag that Save writes first, so the loader must already be past it.
void TEXT_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper&)
{
    text = ReadText(loader);
    font = ReadText(loader);
    color = loader.ReadUInt();
    align = loader.ReadUInt();
    pixels = loader.ReadBool();
    offset = loader.ReadVector2();
    reserved = loader.ReadFloat();
    flags = loader.ReadUInt();
}
