namespace Ironvale.Game;

/// <summary>Defines which cards a building accepts and which one is posted there.</summary>
public abstract class UnitGarrison
{
    /// <summary>Text key of the prompt to choose a card.</summary>
    public abstract string InstructionKey { get; }

    public string TitleKey => $"Text_{Side}DEF_{BuildingWord}";

    public string DescriptionKey => TitleKey + "_Desc";

    protected abstract string BuildingWord { get; }

    private static string Side => PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask ? "B" : "S";

    public bool CheckProperType(RosterUnit card) => Accepts(card.GetData());

    /// <summary>The acceptable card that crates hold first; null if they hold none.</summary>
    public SoldierData? FindFirstInCrates()
    {
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        return SoldierDB.GetValues()
            .Where(row => row is { m_Level: 1, m_Hidden: false } && row.m_Faction == faction && Accepts(row) && DBManager.Tables.GetPvPTier(row) > 0)
            .MinBy(static row => DBManager.Tables.GetPvPTier(row));
    }

    /// <summary>The posted card's name; empty if there is none.</summary>
    public abstract string GetGarrisonedUnit();

    public abstract void SetSelectedUnit(string name);

    protected abstract bool Accepts(SoldierData row);
}
