namespace Ironvale.Game;

/// <summary>Passes when the soldier has a spell in a given slot at its rank.</summary>
/// <remarks>Unused: no process list has a requirement.</remarks>
public sealed class ProcessReqSpell : ProcessRequirement
{
    private readonly List<int> m_SpellIDs = [];

    [Authored] private int m_SpellIndex;
    [Authored] private bool m_IsUnlocked = true;

    public override bool Evaluate(TunableHandle handle)
    {
        if (DBManager.Tables.GetUnitData(handle.TunableID) is not SoldierData card)
            return false;
        DBManager.Tables.GetSpells(card, handle.TunableRank, m_SpellIDs);
        return SlotMatches(m_SpellIDs, m_SpellIndex, m_IsUnlocked);
    }
}
