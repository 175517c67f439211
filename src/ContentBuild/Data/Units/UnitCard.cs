namespace Ironvale.ContentBuild.Data;

/// <summary>A soldier, or one side's version of a building, with its row in the designers' tables.</summary>
internal sealed record UnitCard(string Name, Faction Faction, DesignRow Row)
{
    /// <summary>The faction as model names spell it.</summary>
    private string Side => Faction == Faction.Skarn ? "Skarn" : "Ironvale";

    /// <summary>The value of "{Column}" in a unit file.</summary>
    public string this[string column] => column == nameof(Side) ? Side : Row[column];
}
