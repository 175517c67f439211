using static Ironvale.Bench.Play.Purse;

namespace Ironvale.Bench.Play;

/// <summary>
/// Collects and keeps the builder busy: the quickest job first, and the headquarters once two thirds of the allowed levels stand.
/// Diamonds are spent on time only.
/// </summary>
internal sealed class Builder(Controls controls)
{
    private const double ENOUGH_BUILT = 2 / 3.0;
    private const string CONTEXT = "BuildingContext/Frame/Buttons/";

    private static readonly (string Button, string Item, int Minutes)[] s_SpeedUps =
        [("Four", "Item_Speed480", 480), ("Three", "Item_Speed120", 120), ("Two", "Item_Speed30", 30), ("One", "Item_Speed5", 5)];

    /// <summary>What would fit only if the player moved other buildings, which this one doesn't.</summary>
    private readonly HashSet<BuildingData> m_WithoutRoom = [];

    /// <summary>Diamonds that may still be spent in this visit.</summary>
    public int Allowance { get; set; }

    /// <summary>The share of all levels allowed by the headquarters that stand.</summary>
    public static double ShareBuilt =>
        (double)Buildings.Where(static building => !building.IsHQ()).Sum(static building => building.GetData().m_Level)
        / AllowedRows.Where(static row => !row.IsHQ()).Sum(static row => BuildingRestrictionDB.Instance.GetLimit(row.m_Name, Headquarters));

    public static PlayerBuilding? InWork => PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway();

    private static IEnumerable<BuildingData> AllowedRows => DBManager.Tables.Buildings.GetValues()
        .Where(static row => row.m_Faction == Own.GetPlayerFaction() && !row.m_Hidden && row.m_HQUnlockReq <= Headquarters);

    /// <summary>Waits for the jobs that end before the player leaves, and shortens the others if it can.</summary>
    public void Work(DateTime leaving)
    {
        controls.Do(GameMode.Base, Collect);
        controls.Do(GameMode.Base, BuyLand);
        controls.Do(GameMode.Base, PostHero);
        while ((InWork is not { } site || Finish(site, leaving)) && Choose() is { } job)
            controls.Do(GameMode.Base, () => Start(job));
    }

    private Job? Choose()
    {
        List<Job> jobs =
        [
            .. AllowedRows.Where(row => row.m_Level == 1 && !row.IsHQ() && row.m_Class != BuildingClass.Economy && !m_WithoutRoom.Contains(row)
                && PlayerBaseConstructionManager.CanConstructBuilding(row.m_ID)).Select(static row => new Job(row, null)),
            .. Buildings.Where(PlayerBaseConstructionManager.CanUpgrade)
                .Select(static building => new Job(building.GetData().GetNextLevelData()!, building)),
        ];
        Job? headquarters = jobs.Find(static job => job.Row.IsHQ());
        jobs.Remove(headquarters!);
        if (headquarters != null && ShareBuilt >= ENOUGH_BUILT)
        {
            if (headquarters.IsAffordable)
                return headquarters;
            jobs.RemoveAll(job => job.Row.m_CostResourceOil >= headquarters.Row.m_CostResourceOil / 10 && !job.Row.IsStorage());
        }

        return jobs.Where(static job => job.IsAffordable).MinBy(static job => (job.Row.m_BuildTime, job.Row.m_CostResourceOil));
    }

    private void Collect()
    {
        foreach (ResourceCollectionMarker marker in World.All<ResourceCollectionMarker>().ToArray())
        {
            marker.OnClick();
            controls.Idle(.2);
        }
    }

    /// <summary>The boat with the Credits takes a while to arrive.</summary>
    public void MeetBoat() => controls.Do(GameMode.Base, () =>
    {
        controls.Idle(15);
        Collect();
    });

    private void BuyLand()
    {
        int level = Own.GetAreaUnlockLevel() + 1;
        if (BuildingUnlockDB.Instance.GetAtStage(level, Own.GetPlayerFaction()) is not { } land
            || land.m_Level > Headquarters || land.m_CostMinerals > Amount(CurrencyType.Metal))
            return;
        Vector3 centre = level == 1 ? PlayerBaseBounds.ZONE_2_CENTER : PlayerBaseBounds.ZONE_3_CENTER;
        TopDownCameraManager.Pan(centre, 10);
        controls.ClickGround(centre);
        controls.Click("TooltipScreen/Buy/Buy");
        controls.Idle(3);
    }

    private void PostHero()
    {
        if (Posts.Hero.Length > 0 || Buildings.Find(static building => building.IsGarrison() && !building.IsHelipad() && building.IsCompleted()) is not { } post)
            return;
        controls.Select(post);
        controls.Click(CONTEXT + "Garrison");
        controls.Idle(1);
        controls.Click(World.All<UnitGarrisonPanel>().First(static card => card.IsRunning).Object);
    }

    private void Start(Job job)
    {
        if (InWork != null || !job.IsAffordable)
            return;
        Controls.Note($"build {job.Row.m_FullName}");
        if (job.Building == null)
        {
            string page = job.Row.m_Class == BuildingClass.Defense ? "Defence" : "Support";
            int before = Buildings.Count;
            controls.Click("NonCombatHUD/LowerLeft/Left");
            controls.Click($"Store/Page/Tabs/{page}");
            controls.Click($"Store/Page/{page}/Offers/{job.Row.m_Name}/Build");
            controls.Idle(1);
            if (!Controls.IsShown(CONTEXT + "Accept"))
            {
                Controls.Note("no room");
                m_WithoutRoom.Add(job.Row);
                controls.Click(CONTEXT + "Cancel");
                return;
            }

            controls.Click(CONTEXT + "Accept");
            if (PlayerBaseConstructionManager.Instance!.ConstructionPending)
                controls.Click(CONTEXT + "Cancel");
            controls.Await(() => Buildings.Count(static building => building.HasServerID) > before, "the new building");
        }
        else if (job.Building.GetData() != job.Row)
        {
            controls.Select(job.Building);
            controls.Click(CONTEXT + "Upgrade");
            controls.Click("Popup/Panel/Offer/Offer/Upgrade");
            controls.Await(() => job.Building.IsUnderConstruction() || job.Building.GetData() == job.Row, "the upgrade");
        }
    }

    /// <returns>False if the job outlasts the visit.</returns>
    private bool Finish(PlayerBuilding site, DateTime leaving)
    {
        double Overrun() => site.IsUnderConstruction() ? (site.GetConstructionTime() - Math.Max((leaving - controls.Now).TotalSeconds, 5)) / 60 : 0;
        while (Overrun() > 0 && FindSpeedUp(Overrun()) is { } button)
            controls.Do(GameMode.Base, () => UseSpeedUp(site, button));
        if (Overrun() > 0)
        {
            int price = site.CalculateInstantCompleteCost();
            if (price > Math.Min(Allowance, Amount(CurrencyType.HardCurrency)))
                return false;
            Allowance -= price;
            Controls.Note($"finish for {price} Diamonds");
            controls.Do(GameMode.Base, () => PayToFinish(site));
        }

        if (site.IsUnderConstruction())
            controls.Skip(TimeSpan.FromSeconds(Math.Max(site.GetConstructionTime(), 0) + 1));
        controls.Do(GameMode.Base, () => controls.Await(site.IsCompleted, $"{site} to be completed"));
        return true;
    }

    /// <summary>An item is used if it ends the job within the visit, and not more than half of it is wasted.</summary>
    private static string? FindSpeedUp(double minutes)
    {
        static int Owned(string item) => Own.GetItems().Quanitity(ItemDB.Get(item));
        var fitting = s_SpeedUps.Where(size => Owned(size.Item) > 0 && size.Minutes <= 2 * minutes + 5).ToArray();
        return fitting.Sum(static size => Owned(size.Item) * size.Minutes) >= minutes ? fitting[0].Button : null;
    }

    private void UseSpeedUp(PlayerBuilding site, string button)
    {
        controls.Select(site);
        controls.Click(CONTEXT + "SpeedUp");
        controls.Click($"SpeedUp/Popup/Panel/Items/{button}");
        controls.Idle(2);
    }

    private void PayToFinish(PlayerBuilding site)
    {
        if (!site.IsUnderConstruction())
            return;
        controls.Select(site);
        controls.Click(CONTEXT + "SpeedUp");
        controls.Click("SpeedUp/Popup/Panel/Buttons/Finish");
        controls.Idle(2);
    }

    /// <param name="Row">The level to reach.</param>
    /// <param name="Building">Null for a new building.</param>
    private sealed record Job(BuildingData Row, PlayerBuilding? Building)
    {
        public bool IsAffordable => Amount(CurrencyType.Oil) >= Row.m_CostResourceOil && Amount(CurrencyType.Gold) >= Row.m_CostResourceIntel;
    }
}
