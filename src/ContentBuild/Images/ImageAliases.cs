using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>
/// Images that the game also looks up under another name or in another bundle: offers show what they sell, and abilities use the image for
/// their name, so all perks of a kind look alike.
/// </summary>
internal static class ImageAliases
{
    private const string STORE = "sprites/storeitems", ABILITIES = "sprites/abilities", TEXT = "Text_";

    public static IEnumerable<AssetFile> Of(IEnumerable<AssetFile> files, DesignTables tables)
    {
        ILookup<string, AssetFile> images = files.Where(file => file.Bundle.StartsWith("sprites/", StringComparison.Ordinal)).ToLookup(file => file.Name);
        foreach (string image in tables.Store.GetValues().Select(offer => offer.m_ItemImageSprite).Distinct())
        {
            if (images[image].FirstOrDefault() is { } sold && images[image].All(file => file.Bundle != STORE))
                yield return Again(sold, STORE, sold.Name);
        }

        foreach (AbilityData ability in tables.Abilities.GetValues().Where(ability => ability.m_Level == 1 && ability.m_TextName.StartsWith(TEXT)))
        {
            if (!images.Contains(ability.m_Name) && images[ability.m_TextName[TEXT.Length..]].FirstOrDefault() is { } named)
                yield return Again(named, ABILITIES, ability.m_Name);
        }
    }

    private static AssetFile Again(AssetFile image, string bundle, string name) =>
        image with { Bundle = bundle, File = name + ".png", Source = $"{image.Source}, as {bundle}/{name}" };
}
