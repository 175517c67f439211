namespace Ironvale.Game;

/// <summary>Passes when the card has an ability in a given slot at its rank.</summary>
/// <remarks>Unused: no process list has a requirement.</remarks>
public sealed class ProcessReqAbility : ProcessRequirement
{
    private readonly List<int> m_AbilityIDs = [];

    [Authored] private int m_AbilityIndex;
    [Authored] private bool m_IsUnlocked = true;

    public override bool Evaluate(TunableHandle handle)
    {
        if (DBManager.Tables.GetUnitData(handle.TunableID) is not SquadData card)
            return false;
        DBManager.Tables.GetAbilities(card, handle.TunableRank, m_AbilityIDs);
        return SlotMatches(m_AbilityIDs, m_AbilityIndex, m_IsUnlocked);
    }
}
