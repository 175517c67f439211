namespace Ironvale.Game;

/// <summary>Marks where a defender stands on a battle map, with a card for each defending faction.</summary>
public sealed class UnitSpawner2 : Behaviour
{
    public string m_BraskCoreID = "";
    public string m_SkarnCoreID = "";
    public int m_Level;
    public Team m_UnitTeam = Team.Defender;

    /// <summary>The marker stays empty when this is above the highest layer of its <see cref="SpawnerManager"/>.</summary>
    public int m_Layer;

    /// <param name="faction">The defenders; <see cref="Faction.None"/> for the player's enemy.</param>
    public int GetUnitID(Faction faction)
    {
        if (faction == Faction.None)
            faction = Factions.OppositeFaction(Played.Side);
        string name = faction == Faction.Skarn ? m_SkarnCoreID : m_BraskCoreID;
        return name.Length == 0 ? CardData.INVALID_ID : CardNames.NameLevelToID(name, m_Level);
    }
}
