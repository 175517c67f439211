using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Everything that opens, closes, flies and explains, over a small base: click through it.</summary>
internal sealed class Screens : IDeveloperScene
{
    private const float WIDTH = 210, HEIGHT = 52, GAP = 10;

    private readonly SampleWallet m_Wallet = new();
    private SceneObject m_House = null!;
    private RectTransform m_Ground = null!;
    private int m_Row;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        Features.Sprites = m_Wallet;
        Features.ResourceBars = m_Wallet;
        BuildBase();
        foreach (string template in new[] { "Notices/BraskColors", "Notices/ToastScreen", "Notices/TooltipScreen", "Notices/WorldUINotifications",
                                            "Popups/ConfirmationScreen", "Popups/ServerScreen", "Developer/SamplePage", "Developer/SamplePopup", "Developer/SecondPopup" })
            World.Copy(Resources.Load<Template>(template)!);
        ConfirmationScreen.Instance!.Close(instant: true);
        BuildHud();
        LoadingManager.Get().RequestPostLoadStart();
    }

    private void BuildBase()
    {
        var set = new StageSet("ironvale");
        m_House = set.Build("BBuild_HQ", 6, 3, -17);
        set.Build("BBuild_OilProd", 3, -6, -12.5f);
        set.Build("BBuild_MetalProd", 3, 12, -9);
        set.Build("BDef_Barracks", 3, 4, -6);
        set.Finish(2, -12);
    }

    private void BuildHud()
    {
        RectTransform canvas = Kit.AddCanvas("Hud");
        canvas.Object.Add<SortCanvas>().Depth = ScreenDepth.Background;
        m_Ground = Kit.Over(canvas, "Ground");
        AddBars();
        AddButton("Open three", () => SampleScreen.Types.ToList().ForEach(type => ScreenManager.Get().OpenScreen(type)));
        AddButton("Queue three", () => SampleScreen.Types.ToList().ForEach(type => ScreenManager.Get().EnqueueScreen(type)));
        AddButton("Ask", Ask);
        AddButton("Connection lost", () => ServerScreen.Open(default, () => Say("Trying again")));
        AddButton("Three toasts", ShowToasts);
        AddButton("Sell something", Sell);
        AddButton("Credits fly", () => Collect(CurrencyType.Unit));
        AddButton("Metal flies", () => Collect(CurrencyType.Metal));
        AddButton("Other side", () => Skin.Use(Sprites.Skin == nameof(Faction.Skarn) ? Faction.Brask : Faction.Skarn));
        ScreenLayouts.Add(m_Ground);
        WorldUINotificationManager.Get()!.SpawnResourceMarker(null, m_House.Transform);
        ScreenManager.Get().SetSafeZones(canvas);
    }

    private void AddButton(string name, Action clicked)
    {
        RectTransform button = Kit.Place(m_Ground, name, Align.UpperLeft, 20, -130 - (m_Row++ * (HEIGHT + GAP)), WIDTH, HEIGHT);
        Kit.MakeButton(button, "Secondary", clicked);
        Kit.Label(button, name, Skin.Inks.Text);
        button.Object.Add<UIBloopAnimation>();
        if (m_Row == 1)
            AddGleam(button);
    }

    /// <summary>In a running game <see cref="UISheenStandard"/> does this.</summary>
    private static void AddGleam(RectTransform button)
    {
        var gleam = button.Object.Add<UISheenAnimationHandler>();
        gleam.SetTarget(button);
        gleam.SetAnimation(Resources.Find<UISheenAnimation>(nameof(UISheenStandard.SheenAnimationType.BasicShine_SheenAnimationNoMask)));
        gleam.SetLooping(true);
        gleam.PlayAnimation();
    }

    private void AddBars()
    {
        (CurrencyType Type, string Icon, string Name)[] bars =
            [(CurrencyType.Metal, "Icon_Metal", "Metal"), (CurrencyType.Oil, "Icon_Oil", "Oil"), (CurrencyType.Unit, "Icon_Credits", "Credits")];
        for (int i = 0; i < bars.Length; i++)
        {
            (CurrencyType type, string icon, string name) = bars[i];
            SceneObject bar = World.Copy(Resources.Load<Template>("Kit/ResourceBar")!, m_Ground);
            ((RectTransform)bar.Transform).AnchoredPosition = new Vector2(-20 - (i * 158), -14);
            bar.Transform.Find("Icon")!.Get<Image>()!.Sprite = Sprites.Find(icon);
            bar.Add<Button>().Clicked.Add(() => Explain((RectTransform)bar.Transform, name, icon));
            m_Wallet.Add(type, bar.Add<SampleBar>());
        }
    }

    private void Collect(CurrencyType type) =>
        WorldUINotificationManager.NotifyCollected(1000, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, m_House.Transform, type, null);

    private static void Explain(RectTransform bar, string name, string icon) => TooltipScreen.Get()!.LargeTip!.OpenTooltip(new SimpleTooltipData(name)
    {
        title = name,
        description = "Dry boots, spell charges, new land.",
        iconSprite = Sprites.Find(icon),
        stat1 = "Production  3 600/h",
        stat2 = "Storage  285 000",
        position = new Vector3(bar.ScreenRect.Center.X, bar.ScreenRect.Y, 0),
    });

    private static void Sell()
    {
        var data = new SimpleTooltipData("Sell") { title = "Speed up", description = "The Bunkhouse will be ready at once.", iconSprite = Sprites.Find("Icon_SpeedUp") };
        TooltipScreen.Get()!.ButtonTT!.OpenButtonToolTip(data, () => Say("Sold"), "25", Sprites.Find("Icon_Diamonds"), canAfford: true);
    }

    private static void Ask() => ConfirmationScreen.Instance!.Open(new ConfirmationInfo
    {
        LocalizedTitleText = "Finish now?",
        LocalizedDescriptionText = "The Bunkhouse will be ready at once. 1h 24m would be left.",
        LocalizedCancelButtonText = "Wait",
        LocalizedConfirmButtonText = "Finish",
        ConfirmButtonCallback = () => Say("The Bunkhouse is ready."),
    });

    private static void ShowToasts()
    {
        ToastScreen.QueueToast(new ToastData { title = "Mission complete", desc = "Win 3 battles", iconSprite = Sprites.Find("Icon_Missions") });
        ToastScreen.QueueToast(new ToastData { title = "New unit", desc = "The Trundle joins you", iconSprite = Sprites.Find("Icon_Units"), spriteText = "x1", ability = "Rolls over everything", rarity = UI.Util.GetRarityColor(Rarity.Epic) });
        Say("The store is full.");
    }

    private static void Say(string text) => Features.Toasts?.Show(text);
}
