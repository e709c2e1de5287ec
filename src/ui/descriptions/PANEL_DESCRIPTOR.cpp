/*
 * Writes a panel description and its transitions to a data cache and reads them back. The values
 * carry no names, so Save and Load must handle them in the same order, and a change to one needs
 * the same change in the other. Load begins after the tag that Save writes first. The controls and
 * attributes are stored as references among the panel's own values and as objects behind them.
 */
#include "ui/descriptions/PANEL_DESCRIPTOR.h"

#include "ui/Functors.h"
#include "ui/descriptions/CacheRecord.h"

namespace {
void SaveTransitions(IFileMapperSaver& saver, std::vector<PANELANIM_DESCRIPTOR>& records)
{
    saver.WriteUInt(static_cast<std::uint32_t>(records.size()));
    for (PANELANIM_DESCRIPTOR& record : records)
        record.Save(saver);
}

void LoadTransitions(IFileMapperLoader& loader, IFileMapper& owner,
                     std::vector<PANELANIM_DESCRIPTOR>& records)
{
    records.resize(static_cast<size_t>(loader.ReadCount(20)));
    for (PANELANIM_DESCRIPTOR& record : records)
        record.Load(loader, owner);
}
} // namespace

void PANELANIM_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    WriteText(saver, panel);
    WriteText(saver, name);
    saver.WriteInt(duration);
    saver.WriteFloat(enable);
    saver.WriteFloat(delay);
}

void PANELANIM_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper&)
{
    panel = ReadText(loader);
    name = ReadText(loader);
    duration = loader.ReadInt();
    enable = loader.ReadFloat();
    delay = loader.ReadFloat();
}

std::unique_ptr<LOCALE_DESCRIPTOR> PANEL_DESCRIPTOR::CreateNew() const
{
    return std::make_unique<PANEL_DESCRIPTOR>();
}

// Doesn't write name or source, so a loaded panel keeps whatever these two held before.
void PANEL_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    const Functors& functors = Functors::Instance();
    saver.WriteUInt(TAG_PANEL);
    saver.WriteBool(fadeable);
    saver.WriteBool(modal);
    saver.WriteBool(moveable);
    SaveTransitions(saver, fadeOut);
    SaveTransitions(saver, fadeIn);
    saver.WriteFloat(exposure);
    // The cache holds the keys that Functors gives for these indices, not the indices. Load looks
    // the indices up again by key.
    saver.WriteUInt(functors.GetPanelCreateKey(createFunc));
    saver.WriteUInt(functors.GetPanelDestroyKey(destroyFunc));
    saver.WriteUInt(functors.GetPanelAnimCompleteKey(animFunc));
    saver.WriteInt(layer);
    saver.WriteBool(dynamic);
    // Only references to the first control and the first attribute go here. The objects follow
    // after the locale and the variants.
    saver.WriteUInt(saver.WriteObjectRef(controls.get()));
    saver.WriteUInt(saver.WriteObjectRef(attributes.get()));
    WriteText(saver, music);
    saver.WriteVector2(position);
    // Tells Load whether a position record follows. Without it, Load would take the locale values
    // for positions.
    saver.WriteInt(positions ? 1 : 0);
    if (positions)
        positions->Save(saver);
    SaveLocale(saver);

    SaveVariants(saver);
    CONTROL_DESCRIPTOR::SaveList(saver, controls.get());
    if (attributes)
        saver.WriteObject(attributes.get());
}

void PANEL_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    const Functors& functors = Functors::Instance();
    fadeable = loader.ReadBool();
    modal = loader.ReadBool();
    moveable = loader.ReadBool();
    LoadTransitions(loader, owner, fadeOut);
    LoadTransitions(loader, owner, fadeIn);
    exposure = loader.ReadFloat();
    createFunc = functors.FindPanelCreateByKey(loader.ReadUInt());
    destroyFunc = functors.FindPanelDestroyByKey(loader.ReadUInt());
    animFunc = functors.FindPanelAnimCompleteByKey(loader.ReadUInt());
    layer = loader.ReadInt();
    dynamic = loader.ReadBool();
    // The offsets wait in local variables until the panel's own values, up to and including the
    // locale, have been read in sequence.
    const std::uint32_t controlOffset = loader.ReadUInt();
    const std::uint32_t attributeOffset = loader.ReadUInt();
    music = ReadText(loader);
    position = loader.ReadVector2();
    if (loader.ReadBool()) {
        positions = std::make_unique<POINT_DESCRIPTOR>();
        positions->Load(loader, owner);
    }
    const std::uint32_t nextVariant = LoadLocale(loader);

    controls = CONTROL_DESCRIPTOR::LoadList(loader, owner, controlOffset);
    attributes = CreateReferenced<ATTRIBUTE_DESCRIPTOR>(loader, owner, attributeOffset);
    LoadVariants(loader, owner, nextVariant);
}
