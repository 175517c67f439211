namespace Ironvale.ContentBuild.Data;

/// <summary>A soldier, or one side's version of a building, with its row in the designers' tables.</summary>
internal sealed record UnitCard(string Name, Faction Faction, DesignRow Row)
{
    /// <summary>The value of "{Column}" in a unit file. "Side" is the faction as model names spell it.</summary>
    public string this[string column] => column == "Side" ? (Faction == Faction.Skarn ? "Skarn" : "Ironvale") : Row[column];
}
