using System.Runtime.InteropServices;

namespace Ironvale.Rules;

/// <summary>The result of a roll: cards by core name, items by id, and currencies.</summary>
public sealed class DropResult
{
    public Dictionary<string, int> Cards { get; init; } = [];
    public Dictionary<string, int> Items { get; init; } = [];
    public Dictionary<CurrencyType, int> Currencies { get; init; } = [];

    public static void Add<TKey>(Dictionary<TKey, int> things, TKey key, int quantity) where TKey : notnull =>
        CollectionsMarshal.GetValueRefOrAddDefault(things, key, out _) += quantity;
}
