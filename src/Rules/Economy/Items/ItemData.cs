/*
 * Describes one item row, keyed by ID, with fallbacks for a tier range or image that the sheet
 * leaves unset.
 */
namespace Ironvale.Rules;

/// <summary>Goods that are neither cards nor currency: speed-ups, manuals, medals, kits.</summary>
[Sheet("ItemData")]
public sealed class ItemData : IDataDictItem<string>
{
    public string ID = "";
    public string CoreID = "";
    public Faction Faction;
    public ItemType ItemType = ItemType.Max;
    public ClassType ClassType;

    /// <summary>The seconds that a speed-up saves.</summary>
    public int Value;
    public Rarity Rarity = Rarity.NumTypes;
    public bool Hidden;
    public int m_PVPTierMin = 1;
    public int m_PVPTierMax = -1;
    [SpriteName] public string ImageKey = "";
    [TextKey] public string TextName = "";
    [TextKey] public string TextDescription = "";

    public int PVPTierMin => m_PVPTierMin;
    /// <summary>
    /// Never falls below the minimum: with the default of -1, an item from tier 3 has the range 3
    /// to 3.
    /// </summary>
    public int PVPTierMax => Math.Max(m_PVPTierMin, m_PVPTierMax);

    public string GetID() => ID;

    /// <summary>
    /// An item without its own image key uses its id as the sprite name.
    /// </summary>
    public string GetImageKey() => ImageKey.Length > 0 ? ImageKey : ID;

    public override string ToString() => ID;
}
