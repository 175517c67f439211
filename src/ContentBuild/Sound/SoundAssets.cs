using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Sound;

/// <summary>Puts the sounds into the built-in bundle, since the first click comes before any download.</summary>
internal sealed class SoundAssets : IAssetSource
{
    public IEnumerable<AssetFile> Find(string content, string work)
    {
        string sheets = Path.Combine(content, SoundBankBuilder.FOLDER);
        return !Directory.Exists(sheets) ? [] :
        [
            new AssetFile(PackedNames.RESOURCES, SoundBankBuilder.FILE, SoundBankBuilder.Version(sheets),
                () => SoundBankBuilder.Build(sheets, Path.Combine(work, "sounds"))) { Source = SoundBankBuilder.FOLDER },
        ];
    }
}
