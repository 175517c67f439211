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

    public abstract bool CheckProperType(RosterUnit card);

    /// <summary>The posted card's name; empty if there is none.</summary>
    public abstract string GetGarrisonedUnit();

    public abstract void SetSelectedUnit(string name);
}
