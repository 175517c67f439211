/*
 * Keeps a list of amounts that are added to balances for display. Lookups, sums and removals share
 * one predicate from Matching, in which null stands for any currency or any key. Initialize fills
 * the list from the player's record, AddDisplayModifier extends it and CleanUp empties it.
 */
namespace Ironvale.Game;

/// <summary>The display modifiers, which can be looked up by currency, by key or by both.</summary>
public sealed partial class CurrencyManager
{
    private readonly List<CurrencyDisplayModifier> m_Modifiers = [];

    /// <summary>The amount shown in the wallet bar; prices are checked against the actual amount.</summary>
    public long GetDisplayAmountOf(CurrencyType type) => GetAmountOf(type) + GetModifierValueWithType(type);

    public long GetModifierValueWithType(CurrencyType type) => Sum(GetDisplayModifiersWithType(type));

    public long GetModifierValueWithKey(string key) => Sum(GetDisplayModifiersWithKey(key));

    public long GetModifierValueWithTypeAndKey(CurrencyType type, string key) => Sum(GetDisplayModifiersWithTypeAndKey(type, key));

    public List<CurrencyDisplayModifier> GetDisplayModifiersWithType(CurrencyType type) => m_Modifiers.FindAll(Matching(type, null));

    public List<CurrencyDisplayModifier> GetDisplayModifiersWithKey(string key) => m_Modifiers.FindAll(Matching(null, key));

    public List<CurrencyDisplayModifier> GetDisplayModifiersWithTypeAndKey(CurrencyType type, string key) =>
        m_Modifiers.FindAll(Matching(type, key));

    public void AddDisplayModifier(CurrencyType type, string key, int amount)
    {
        CurrencyDisplayModifier? modifier = m_Modifiers.Find(Matching(type, key));
        if (modifier == null)
            m_Modifiers.Add(modifier = new CurrencyDisplayModifier { CurrencyType = (int)type, ModifierKey = key });
        // Calls for the same currency and key add up in one entry: 50 and then 20 leave a single
        // modifier of 70. A sum of 0 stays in the list until it is removed.
        modifier.Amount += amount;
    }

    public void RemoveDisplayModifiersWithType(CurrencyType type) => m_Modifiers.RemoveAll(Matching(type, null));

    public void RemoveDisplayModifiersWithKey(string key) => m_Modifiers.RemoveAll(Matching(null, key));

    public void RemoveDisplayModifiersWithTypeAndKey(CurrencyType type, string key) => m_Modifiers.RemoveAll(Matching(type, key));

    private static long Sum(List<CurrencyDisplayModifier> modifiers) => modifiers.Sum(static modifier => modifier.Amount);

    /// <summary>
    /// The null test has to come first in each pair, because casting a null type to int would
    /// throw. With both arguments null, the predicate would match the whole list.
    /// </summary>
    private static Predicate<CurrencyDisplayModifier> Matching(CurrencyType? type, string? key) =>
        modifier => (type == null || modifier.CurrencyType == (int)type) && (key == null || modifier.ModifierKey == key);
}
