namespace Ironvale.Game;

/// <summary>What kind of card a building takes, and who is posted there.</summary>
public abstract class UnitGarrison
{
    /// <summary>Asks for a choice.</summary>
    public abstract string InstructionKey { get; }

    public string TitleKey => $"Text_{Side}DEF_{BuildingWord}";

    public string DescriptionKey => TitleKey + "_Desc";

    protected abstract string BuildingWord { get; }

    private static string Side => PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask ? "B" : "S";

    public abstract bool CheckProperType(RosterUnit card);

    /// <summary>The posted card's name; empty for nobody.</summary>
    public abstract string GetGarrisonedUnit();

    public abstract void SetSelectedUnit(string name);
}
