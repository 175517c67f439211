namespace Ironvale.Bench.Play;

/// <summary>The state in which a monkey finds the game.</summary>
/// <param name="Name">For the report.</param>
/// <param name="Side">The faction that is played.</param>
/// <param name="Model">The simulated player whose base, cards and trophies are copied; null for a new player in the tutorial.</param>
/// <param name="Riches">The amount of Diamonds and of Credits.</param>
internal sealed record Account(string Name, Faction Side, string? Model, int Riches)
{
    private static readonly Account[] s_All =
    [
        new("new", Faction.Skarn, null, 0),
        new("rich", Faction.Brask, "s-560", 200_000),
        new("small", Faction.Skarn, "s-120", 150),
        new("new", Faction.Brask, null, 0),
        new("rich", Faction.Skarn, "s-420", 200_000),
        new("small", Faction.Brask, "s-200", 150),
    ];

    public static Account Of(int seed) => s_All[seed % s_All.Length];

    public override string ToString() => $"{Name} account of {Side}";

    /// <summary>Changes the server's record; the game sees it at its next start.</summary>
    public void Furnish(PlayHost host) => host.ChangePlayer(request =>
    {
        Player model = host.Server.GetService<Households>().Visit(request.Data, Model!, Side, request.Now)!;
        CopyBase(model, request.Player);
        CopyBelongings(model, request.Player);
        AddProgress(host.Server.GetService<DesignTables>(), request.Player, request.Now);
    });

    private void CopyBase(Player model, Player player)
    {
        player.Faction = Side;
        player.Level = player.Belongings.LastLevelRewarded = model.Level;
        Side from = model[Side];
        Side to = player[Side];
        to.Trophies = from.Trophies;
        to.Tier = from.Tier;

        // Both sides share the level, which may come from the other one.
        to.Exp = model.Sides.Max(static side => side.Exp);
        to.BaseArea = from.BaseArea;
        to.Traps = from.Traps;
        to.Hero = from.Hero;
        to.AirUnit = from.AirUnit;
        to.Buildings.Clear();
        foreach (Building building in from.Buildings.Values)
            to.Buildings[++player.Belongings.LastBuildingId] = building;
    }

    private void CopyBelongings(Player model, Player player)
    {
        model.Wallet.Amounts.CopyTo(player.Wallet.Amounts, 0);
        foreach (CurrencyType currency in (CurrencyType[])[CurrencyType.HardCurrency, CurrencyType.Unit])
            player.Wallet.Change(Currencies.ConvertCurrency(currency, Side), Riches, "monkey");
        foreach ((string name, Card card) in model.Belongings.Cards)
        {
            card.Spare = Riches / 50;
            player.Belongings.Cards[name] = card;
        }
    }

    private void AddProgress(DesignTables tables, Player player, long now)
    {
        var home = new Home(tables, player.Played);
        int radar = home.GetRadarLevel(now);
        player.Played.Areas.UnionWith(
            tables.MapNodes.GetValues().Where(area => area.CanBeBought(radar)).Select(static area => area.m_AreaID).Order().SkipLast(1));
        player.Played.IsPlayersTurn = true;
        foreach (PveMapData camp in PveMapDB.GetValues()
            .Where(camp => camp.m_Faction != Side && camp.m_CompleteID != 0 && camp.m_Level < home.HqLevel))
            player.Belongings.Keys.TryAdd(camp.m_CompleteID, 2);
        foreach (int talk in PveMapDB.GetValues().Select(static camp => camp.m_BaseDialogueCompleteKey + camp.m_WorldMapDialogueCompleteKey)
            .Where(static key => key != 0))
            player.Belongings.Keys.TryAdd(talk, 1);
        foreach (ItemData item in tables.Items.GetValues().Where(static item => !item.Hidden))
            player.Belongings.Items[item.ID] = 1 + (Riches / 1000);
    }
}
