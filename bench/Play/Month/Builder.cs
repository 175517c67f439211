/*
 * Carries out the building part of a visit by clicking through the base. Work collects, buys land
 * and posts a hero, then alternates between finishing the job under way and starting the one that
 * BuildOrder chooses, until a job outlasts the visit or nothing is left to choose. Each step runs
 * in a controls.Do of its own, so Start and PayToFinish check the state again before they click.
 * Allowance shrinks with each payment, while m_WithoutRoom only grows for as long as the instance
 * lives.
 */
using static Ironvale.Bench.Play.Purse;

namespace Ironvale.Bench.Play;

/// <summary>Collects, and builds by the <see cref="BuildOrder"/>. Diamonds are spent on time only.</summary>
internal sealed class Builder(Controls controls)
{
    private const string CONTEXT = "BuildingContext/Frame/Buttons/";

    /// <summary>Names of buildings that would fit only if the player moved others, which this one doesn't.</summary>
    private readonly HashSet<string> m_WithoutRoom = [];

    /// <summary>Diamonds that may still be spent in this visit.</summary>
    public int Allowance { get; set; }

    public static PlayerBuilding? InWork => PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway();

    /// <summary>Waits for the jobs that end before the player leaves, and shortens the others if it can.</summary>
    public void Work(DateTime leaving, DateTime returning)
    {
        controls.Do(GameMode.Base, Collect);
        controls.Do(GameMode.Base, BuyLand);
        controls.Do(GameMode.Base, PostHero);
        // Finish comes first, because Start does nothing while another job is under way. If it
        // returns false, no further job is chosen.
        while ((InWork is not { } site || Finish(site, leaving)) && Choose(leaving, returning) is { } job)
            controls.Do(GameMode.Base, () => Start(job));
    }

    private BuildOrder.Job? Choose(DateTime leaving, DateTime returning) =>
        controls.Look(player => BuildOrder.Choose(player, m_WithoutRoom, (leaving - controls.Now).TotalMinutes, (returning - controls.Now).TotalMinutes));

    private void Collect()
    {
        // The array fixes the list of markers before the first click, as the clicks and the
        // waiting may change the scene during the loop.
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
        // Land is bought in stages: a player at unlock level 0 buys stage 1 around the centre of
        // zone 2, and later stages use the centre of zone 3.
        Vector3 centre = level == 1 ? PlayerBaseBounds.ZONE_2_CENTER : PlayerBaseBounds.ZONE_3_CENTER;
        TopDownCameraManager.Pan(centre, 10);
        controls.ClickGround(centre);
        controls.Click("TooltipScreen/Buy/Buy");
        controls.Idle(3);
    }

    private void PostHero()
    {
        if (Posts.Hero.Length > 0
            || Buildings.Find(static building => building.IsGarrison() && !building.IsHelipad() && building.IsCompleted()) is not { } post)
            return;
        controls.Select(post);
        controls.Click(CONTEXT + "Garrison");
        controls.Idle(1);
        controls.Click(World.All<UnitGarrisonPanel>().First(static card => card.IsRunning).Object);
    }

    private void Start(BuildOrder.Job job)
    {
        // The job was chosen before this step began, so a free builder and the price are checked
        // again.
        if (InWork != null || !controls.Look(player => player.CanPay(job.Row)))
            return;
        Controls.Note($"build {job.Row.m_FullName}");
        if (job.Id is not { } id)
        {
            string page = job.Row.m_Class == BuildingClass.Defense ? "Defence" : "Support";
            int before = Buildings.Count;
            controls.Click("NonCombatHUD/LowerLeft/Left");
            controls.Click($"Store/Page/Tabs/{page}");
            controls.Click($"Store/Page/{page}/Offers/{job.Row.m_Name}/Build");
            controls.Idle(1);
            // A missing Accept button is taken as lack of room. Remembering the name makes
            // BuildOrder pass over new buildings of that kind, though not upgrades; otherwise Work
            // would choose the same job again and again.
            if (!Controls.IsShown(CONTEXT + "Accept"))
            {
                Controls.Note("no room");
                m_WithoutRoom.Add(job.Row.m_Name);
                controls.Click(CONTEXT + "Cancel");
                return;
            }

            controls.Click(CONTEXT + "Accept");
            if (PlayerBaseConstructionManager.Instance!.ConstructionPending)
                controls.Click(CONTEXT + "Cancel");
            // With 12 buildings before, the wait ends when 13 have a server ID, so one that is
            // merely placed in the scene isn't enough.
            controls.Await(() => Buildings.Count(static building => building.HasServerID) > before, "the new building");
        }
        else if (PlayerData.GetPlayerBaseData().GetBuilding(id) is { } building && building.GetTypeID() != job.Row.m_ID)
        {
            controls.Select(building);
            controls.Click(CONTEXT + "Upgrade");
            controls.Click("Popup/Panel/Offer/Offer/Upgrade");
            // The new level counts as well, because a short upgrade may be over before it is seen
            // under construction.
            controls.Await(() => building.IsUnderConstruction() || building.GetTypeID() == job.Row.m_ID, "the upgrade");
        }
    }

    /// <returns>False if the job outlasts the visit.</returns>
    private bool Finish(PlayerBuilding site, DateTime leaving)
    {
        // Minutes by which the job outlasts the visit, read anew at each call. With 900 seconds of
        // work and 600 until leaving it is 5. At least 5 seconds are granted even when the time to
        // leave has come, so a job that is almost done is waited for.
        double Overrun() => site.IsUnderConstruction() ? (site.GetConstructionTime() - Math.Max((leaving - controls.Now).TotalSeconds, 5)) / 60 : 0;
        while (Overrun() > 0 && SpeedUp.Find(Overrun(), static item => Own.GetItems().Quanitity(ItemDB.Get(item))) is { } speedUp)
            controls.Do(GameMode.Base, () => UseSpeedUp(site, speedUp.Button));
        if (Overrun() > 0)
        {
            int price = site.CalculateInstantCompleteCost();
            // The lower of the allowance and the Diamonds owned is the limit: with 30 allowed and
            // 12 owned, a price of 20 is refused and the job stays under way.
            if (price > Math.Min(Allowance, Amount(CurrencyType.HardCurrency)))
                return false;
            Allowance -= price;
            Controls.Note($"finish for {price} Diamonds");
            controls.Do(GameMode.Base, () => PayToFinish(site));
        }

        // What remains fits into the visit, so the time is skipped, with a second more to get past
        // the end. A negative rest counts as zero.
        if (site.IsUnderConstruction())
            controls.Skip(TimeSpan.FromSeconds(Math.Max(site.GetConstructionTime(), 0) + 1));
        controls.Do(GameMode.Base, () => controls.Await(site.IsCompleted, $"{site} to be completed"));
        return true;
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
}
