/*
 * Sets up a base with a sample player and a menu whose buttons open screens and popups directly.
 * Open places a few buildings, lets Build make the player and the menu, and then copies the HUD's
 * parts. AddPages, AddPopups and AddSquadNotices fill the menu through Add, which places each
 * button by the running count in m_Buttons. The shown side is static, so it outlives the instance
 * when the scene is opened again for the other side.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>The base's HUD without the base: a sample player, and a button for each screen and popup.</summary>
internal sealed class Hud : IDeveloperScene
{
    private const float WIDTH = 170, HEIGHT = 44, GAP = 6;
    private const int ROWS = 11;

    private static readonly string[] s_Parts =
    [
        "Notices/BraskColors", "Notices/ToastScreen", "Notices/TooltipScreen", "Notices/WorldUINotifications", "Loaders/SpriteLoader", "Screens/ResourceBars",
        "Screens/NonCombatHUD", "Screens/PlayerInfo",
        "Cargo/Cargo",
    ];

    /// <summary>
    /// OpenCrate goes through these in order, so the order here is the order of the clicks.
    /// </summary>
    private static readonly string[] s_Crates = ["Free", "Bronze", "Silver", "Gold", "Titanium", "Platinum", "Shop_Welcome"];

    private static Faction s_Side = Faction.Brask;

    /// <summary>
    /// The menu's canvas object: OpenCrate hides it during the sequence, and Collect uses it as the
    /// parent of its effect.
    /// </summary>
    private SceneObject? m_Root;
    private int m_Buttons;
    private int m_CratesOpened;

    /// <summary>
    /// Static state would otherwise carry the last chosen side over a reset of the host.
    /// </summary>
    static Hud() => Host.OnReset(static () => s_Side = Faction.Brask);

    private static ScreenManager Screens => ScreenManager.Get();

    /// <summary>
    /// Looked up at each use, so a click finds the building in the player data of that moment.
    /// </summary>
    private static PlayerBuilding Turret => Find("Def_MGTurret");

    public void Open()
    {
        Skin.Load();
        var set = new StageSet("ironvale");
        set.Build("BBuild_HQ", 7, 3, -17);
        set.Build("BDef_Mortar", 3, 12, -9);
        set.Finish(2, -12);
        GameFlowManager.SimulateMode(GameMode.Base);
        // Creates the sample player and the menu before the parts below are copied, so these start
        // with player data in place.
        Build();
        // Tries the part as a path first and falls back to a search by the same name.
        foreach (string part in s_Parts)
            World.Copy(Resources.Load<Template>(part) ?? Resources.Find<Template>(part)!);
        World.Create("Models").Add<ThreeDBuildingManager>();
        World.Create("Start").Add<LoadingEnd>();
    }

    /// <summary>
    /// Compares only the end of the name, so "Build_HQ" also finds "BBuild_HQ" and the caller need
    /// not know the side's prefix. The name must belong to a building of the sample player, as Find
    /// gives null otherwise.
    /// </summary>
    private static PlayerBuilding Find(string name) =>
        PlayerData.GetPlayerBaseData().GetBuildings().Find(building => building.GetData().m_Name.EndsWith(name, StringComparison.Ordinal))!;

    private static void AddScoutingLabels(RectTransform ground)
    {
        // The texts start empty; ScoutGak fills them once it updates.
        var labels = ground.Object.Add<ScoutGak>();
        labels.m_LatLon = Kit.Write(Kit.Place(ground, "Position", Align.Upper, -100, -16, 400, 24), "", "Counter", 16);
        labels.m_LevelTime = Kit.Write(Kit.Place(ground, "Time", Align.Upper, -100, -40, 400, 24), "", "Counter", 16);
    }

    private void Build()
    {
        // Skin and player take the same side, so that colours and buildings match.
        Skin.Use(s_Side);
        SamplePlayer.Create(s_Side);
        m_Root = Kit.AddCanvas("Menu").Object;
        m_Root.Add<SortCanvas>().Depth = ScreenDepth.World;
        RectTransform ground = Kit.Over(m_Root.Transform, "Ground");
        AddPages(ground);
        AddPopups(ground);
        Add(ground, "Other side", () =>
        {
            // The side has to change before the scene opens again, because the new instance reads
            // it in Build.
            s_Side = Factions.OppositeFaction(s_Side);
            LoadingManager.Get().Reset();
            DeveloperScenes.Open(nameof(Hud));
        });
    }

    private void AddPages(RectTransform ground)
    {
        Add(ground, "Store", () => Screens.OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("base"));
        Add(ground, "Info", () => BuildingInfoScreen.Show(Turret));
        Add(ground, "Headquarters info", () => BuildingInfoScreen.Show(Find("Build_HQ")));
        Add(ground, "Purchase", () => BuildingPurchaseScreen.Show(Turret));
        Add(ground, "Upgrade", () => BuildingUpgradeScreen.ShowFor(Turret));
        Add(ground, "Headquarters", () => BuildingUpgradeScreen.ShowFor(Find("Build_HQ")));
        // Passes the finished state directly, so the closing screen shows without an upgrade
        // having run.
        Add(ground, "Headquarters done", () => Screens.OpenScreen(ScreenType.HQUpgrade, new HQUpgradeScreenData(Find("Build_HQ"), UpgradeComplete: true)));
        Add(ground, "Builder busy", () => BuilderBusyScreen.Prompt(Turret, canAfford: true));
        Add(ground, "Busy and poor", () => BuilderBusyScreen.Prompt(Find("Build_HQ"), canAfford: false));
        Add(ground, "Level up", LevelUp);
        Add(ground, "Crate", OpenCrate);
        Add(ground, "Speed up", () => SpeedUpPopUp.Show(Find("Def_Sprayer")));
    }

    private void AddPopups(RectTransform ground)
    {
        Add(ground, "Too dear",
            () => Screens.OpenScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)?.InitializeUpgrade(Find("Build_HQ")));
        Add(ground, "Need Diamonds", () => NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, 1000));
        Add(ground, "Need Oil", () => NeedCurrencyScreen.Prompt(CurrencyType.Oil, 300_000));
        Add(ground, "Confirm", () => UpgradeOffer.Confirm(Turret, static _ => { }));
        Add(ground, "Notice", () => Screens.OpenScreen<NotificationPanel>(ScreenType.NotificationPanel)?.ShowTimedNotification(
            LocUtil.Localize("Text_Alliance_DonationRequestBusy_Notification"), 9));
        Add(ground, "Dry out", () => Screens.OpenScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply)?.Initialize(
            300_000, CurrencyType.Metal, static () => { }));
        Add(ground, "Raise a card", () => Screens.OpenScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)
            ?.Initialize(PlayerWallet.Get()!.GetCurrentRosterUnits(Faction.Brask).First(), null, null, returnToUnit: false));
        // The braces after attackStats add two entries to the list that the new data already
        // holds; they do not assign a list. One entry is a lost battle and one is not, so both
        // kinds of row appear.
        Add(ground, "Attacked", () => Screens.OpenScreen(ScreenType.PlayerAttacked, new PlayerAttackedData
        {
            stolenOil = 12_400,
            stolenMinerals = 3100,
            attackStats = { new AttackStats { level = 12, name = "Typo Raven", alliance = "Lost Luggage", time = 7300, trophies = -20, isLost = true },
                new AttackStats { level = 9, name = "Rusty Gallo", time = 90_000, trophies = 12 } },
        }));
        Add(ground, "Win Credits", () => Collect(CurrencyType.Unit));
        Add(ground, "Hero's post", () => Screens.OpenScreen<UnitGarrisonScreen>(ScreenType.GarrisonScreen)?.Initialize(Find("Build_HeroPost")));
        Add(ground, "Language", () => Screens.OpenScreen(ScreenType.ChooseLanguage));
        Add(ground, "Scouting labels", () => AddScoutingLabels(ground));
        AddSquadNotices(ground);
    }

    private void AddSquadNotices(RectTransform ground)
    {
        var tooltip = World.Copy(Resources.Load<Template>("Squad/CantBattleTooltip")!, ground).Get<CantBattleTooltip>()!;
        var popup = World.Copy(Resources.Load<Template>("Squad/SkillPortraitPopup")!, ground).Get<SkillPortraitPopup>()!;
        tooltip.Object.Active = false;
        // None is left out, as it gives no reason to show.
        CantBattleReason[] reasons = [.. Enum.GetValues<CantBattleReason>().Where(static reason => reason != CantBattleReason.None)];
        int shown = 0;
        // The captured counter moves on with each click, and the remainder starts again at the
        // first reason after the last.
        Add(ground, "Cannot fight", () => tooltip.SetMeUp(new Vector2(440, 0), reasons[shown++ % reasons.Length]));
        Add(ground, "Battle cry", () => popup.Populate(null));
    }

    private static void LevelUp()
    {
        // Creates the player anew with one unclaimed level first, so the screen has a level to
        // present.
        SamplePlayer.Create(s_Side, unclaimedLevels: 1);
        Screens.OpenScreen(ScreenType.PlayerProgression, new PlayerProgressionPopupData(ProgressionType.LevelUp));
    }

    /// <summary>Opens the next better crate each time.</summary>
    private void OpenCrate()
    {
        // The remainder wraps round: with seven names, the eighth click opens "Free" again.
        string crate = s_Crates[m_CratesOpened++ % s_Crates.Length];
        // The menu stays hidden until the sequence calls back, so that callback is the only way
        // back to the buttons.
        m_Root!.Active = false;
        CargoManager.StartCargoSequence("sample", SamplePlayer.Fill(crate, s_Side), () => m_Root.Active = true);
    }

    private void Collect(CurrencyType type)
    {
        // Adds the amount to the balance itself; the call below only shows the effect.
        CurrencyManager.Instance.AddCurrency(type, 500, CurrencySource.collect_credits);
        WorldUINotificationManager.Get()!.SpawnCurrencyExplosion(
            (RectTransform)m_Root!.Transform, type, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, null, ScreenDepth.SubTop);
    }

    private void Add(RectTransform ground, string name, Action clicked)
    {
        // Fills columns from top to bottom. Whole-number division gives the column and the
        // remainder the row: button 12 is in column 1, row 1, so x is -260 + 176 = -84 and y is
        // -130 - 50 = -180.
        RectTransform button = Kit.Place(
            ground, name, Align.Upper, -260 + (m_Buttons / ROWS * (WIDTH + GAP)), -130 - (m_Buttons % ROWS * (HEIGHT + GAP)), WIDTH, HEIGHT);
        // Counts up only after placing, so the first button gets column 0 and row 0.
        m_Buttons++;
        Kit.MakeButton(button, "Secondary", clicked);
        Kit.Label(button, name, Skin.Inks.Text, 16);
    }
}
