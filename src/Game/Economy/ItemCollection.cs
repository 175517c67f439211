/*
 * Maps item ids to counts. Add and Remove change a count by a difference, while
 * UpdateItemFromServer sets a known one to an absolute value. An id whose count has dropped to 0
 * stays in the map, so Remove and UpdateItemFromServer still treat it as known.
 */
namespace Ironvale.Game;

/// <summary>The player's item counts.</summary>
public sealed class ItemCollection
{
    private readonly Dictionary<string, int> m_Items = [];

    public static int SpeedUpSeconds(string itemID) =>
        ItemDB.TryGet(itemID, out ItemData? item) && item is { ItemType: ItemType.Consume, ClassType: ClassType.Speedup }
            ? item.Value
            : 0;

    public void Add(string? itemID, int count, string source = "")
    {
        if (Str.IsEmpty(itemID))
            Log.Error("Items.Add() Invalid item : itemname is null or empty");
        else
            Add(ItemDB.Get(itemID!), count, source);
    }

    /// <summary>Only a gain with a source is reported.</summary>
    public void Add(ItemData? item, int count, string source = "")
    {
        if (item == null)
        {
            Log.Error("Items.AddInternal() Invalid item : item is null");
            return;
        }

        m_Items[item.ID] = m_Items.GetValueOrDefault(item.ID) + count;
        if (source.Length > 0)
            BraskAnalyticsManager.Instance?.ItemsUpdatedAnalytics(source, item.ID, LocUtil.Localize(item.TextName), count);
    }

    public void Remove(string itemID, string source, int count)
    {
        if (!m_Items.TryGetValue(itemID, out int held))
        {
            Log.Error($"Items.AddSubract Invalid item {itemID}");
            return;
        }

        // Removing too many is logged but still carried out: with 3 held and 5 removed, the count
        // becomes 0, and analytics are told -5.
        if (held < count)
            Log.Error($"Items.Subract() Removing more {itemID} than we have");
        m_Items[itemID] = Math.Max(held - count, 0);
        BraskAnalyticsManager.Instance?.ItemsUpdatedAnalytics(source, itemID, itemID, -count);
    }

    public bool Have(string itemID, int count) => m_Items.TryGetValue(itemID, out int held) && held >= count;

    public int Quanitity(ItemData? item) => item == null ? 0 : m_Items.GetValueOrDefault(item.ID);

    /// <summary>The server's count replaces the local one.</summary>
    public void UpdateItemFromServer(CardUpdate update)
    {
        // A new id goes through Add, so that it is looked up in ItemDB first; if that yields null,
        // the error is logged and nothing is stored. No source is passed, so analytics aren't
        // told.
        if (m_Items.ContainsKey(update.coreid))
            m_Items[update.coreid] = update.amount;
        else
            Add(update.coreid, update.amount);
    }

    public void Clear() => m_Items.Clear();
}
