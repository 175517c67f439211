namespace Ironvale.Game;

/// <summary>Base class for the nodes that can be attacked.</summary>
public abstract class WorldMapBattleNode(MapNodeData node, string name, int trophiesWon, int trophiesLost) : WorldMapItem(name)
{
    /// <summary>The scene of the island where the battle takes place.</summary>
    public abstract string MapScene { get; }

    /// <summary>The map's id, or the other player's, as in the battle log.</summary>
    public abstract string OpponentID { get; }

    public string GetNodeID() => node.m_ID;

    public int GetTrophiesOnWin() => trophiesWon;

    public int GetTrophiesOnLoss() => PlayerWallet.Get()!.GetTrophiesAtStake(trophiesLost);

    /// <summary>The amount of a currency that the battle offers.</summary>
    public abstract long GetLoot(CurrencyType type);

    public sealed override void Use()
    {
        BattleInitData battle = BattleInitData.Get();
        battle.SetNode(GetNodeID());
        battle.SetTextName(GetName());
        battle.SetAttackerName(PlayerWallet.Get()!.GetPlayerName());
        battle.SetTrophies(trophiesWon, GetTrophiesOnLoss());

        // The record outlives battles, and with it the last opponent's garrison.
        battle.SetGarrisonHero(CardData.INVALID_ID);
        battle.SetGarrisonAirUnit(CardData.INVALID_ID);
        SetUp(battle);
        Modes.Request(GameMode.Battle);
    }

    /// <summary>Fills in the fields that depend on the kind of opponent.</summary>
    protected abstract void SetUp(BattleInitData battle);
}
