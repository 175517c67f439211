namespace Ironvale.Rules;

/// <summary>All spells by card id.</summary>
public sealed class SpellDB : DataBase<SpellData, int>
{
    public bool IsSpell(int id) => Contains(id);
}
