namespace Ironvale.Game;

/// <summary>Who fights whom, and where.</summary>
public interface IBattleSetup
{
    bool IsPvp { get; }

    string GetPvpOpponentID();

    void SetPvpMatchID(int id);

    /// <summary>How much of the opponent's land beyond the first piece is open.</summary>
    int GetOpponentAreasUnlocked();

    /// <summary>What the opponent keeps beside his buildings; none without an opponent.</summary>
    PlayerBaseData.ExtraData? GetOpponentBaseData();

    /// <summary>Whose island the battle against a player takes place on.</summary>
    Faction GetMapFaction();

    /// <summary>The scene of a battle without another player.</summary>
    string GetEnemyMapName();

    /// <summary>The template of the base there; empty when the scene has its own.</summary>
    string GetPveBaseName();

    /// <summary>On what the battle is fought; unassigned against another player.</summary>
    MovementElement GetMapElement();

    /// <summary>Ids of the squads that take part; the opening battle lends them.</summary>
    IEnumerable<int> GetCards();

    IEnumerable<int> GetSpells();
}
