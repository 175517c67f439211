namespace Ironvale.Game;

/// <summary>A camp of the campaign.</summary>
public sealed class WorldMapCampNode(MapNodeData node, PveMapData map)
    : WorldMapBattleNode(node, map.GetTextName(), map.m_VictoryVPAward, map.m_DefeatVPLoss)
{
    private const int ALL_STARS = 3;

    /// <summary>The stars of the player's best win.</summary>
    public int Stars => PlayerWallet.Get()!.KeyCount(map.m_CompleteID);

    /// <summary>True once the camp has paid its Diamonds.</summary>
    public bool HasAllStars => Stars >= ALL_STARS;

    /// <summary>True until the previous camp has been won.</summary>
    public bool IsLocked => IsClosed(map);

    /// <summary>True while it is locked and the previous camp can be attacked.</summary>
    public bool IsNextButOne => IsLocked && Previous is { } previous && !IsClosed(previous);

    /// <summary>The camp that must be won first.</summary>
    public PveMapData? Previous => PveMapDB.GetValues().Find(other => other.m_CompleteID == map.m_RequiredCompleteID);

    public PveMapData GetData() => map;

    public override string MapScene => map.m_MapScene;

    public override string OpponentID => map.m_ID;

    public override int GetLevel() => map.m_Level;

    public override long GetLoot(CurrencyType type) => map.GetStolenResources(type);

    private static bool IsClosed(PveMapData camp) =>
        camp.m_RequiredCompleteID != 0 && !PlayerWallet.Get()!.HasKey(camp.m_RequiredCompleteID);

    protected override void SetUp(BattleInitData battle)
    {
        battle.SetPvp(false);
        battle.SetPveMap(map);
        battle.SetCampaignHero(map.m_CampaignHero);
        if (!HasAllStars)
            battle.GetCurrencies()[(int)FactionCurrency.HardCurrency] = map.m_GemContentValue;
    }
}
