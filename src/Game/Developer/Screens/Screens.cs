/*
 * Sets up a base, the shared screen templates and a column of buttons, each of which triggers one
 * piece of the interface. Open first loads the skin, simulates base mode and creates a sample
 * player, then builds the base, copies the templates and adds the buttons. The button handlers
 * reach the screens through their static instances or managers, so they depend on those templates.
 * What should appear by itself waits for LoadingEnd, which calls ShowGains. The headquarters in
 * m_House is the anchor for markers and flying icons.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>An interactive demo of screens, popups, flying icons and tooltips over a small base.</summary>
internal sealed class Screens : IDeveloperScene
{
    private const float WIDTH = 210, HEIGHT = 52, GAP = 10;

    private SceneObject m_House = null!;
    private RectTransform m_Ground = null!;
    /// <summary>
    /// Counts the buttons added so far and thereby gives the next one its row.
    /// </summary>
    private int m_Row;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        GameFlowManager.SimulateMode(GameMode.Base);
        SamplePlayer.Create(Faction.Brask);
        BuildBase();
        // These copies have to exist before the code below and the button handlers run:
        // ConfirmationScreen.Instance is used right after the loop.
        foreach (string template in new[] { "Notices/BraskColors", "Notices/ToastScreen", "Notices/TooltipScreen", "Notices/WorldUINotifications",
                                            "Loaders/SpriteLoader", "Screens/ResourceBars", "Popups/ConfirmationScreen",
                                            "Popups/ServerScreen", "Developer/SamplePage", "Developer/SamplePopup", "Developer/SecondPopup" })
            World.Copy(Resources.Load<Template>(template)!);
        // Closed at once, without its animation, so that the demo does not begin with an open
        // question.
        ConfirmationScreen.Instance!.Close(instant: true);
        BuildHud();
        // ShowGains needs m_House and the copied templates, so it is attached last and left for
        // LoadingEnd to call.
        World.Create("Start").Add<LoadingEnd>().Started = ShowGains;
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
        // Opens all the sample types in one click, lowest first, whereas the next button puts the
        // same types into the queue. Comparing the two shows how stack and queue differ.
        AddButton("Open three", () => SampleScreen.Types.ToList().ForEach(type => ScreenManager.Get().OpenScreen(type)));
        AddButton("Queue three", () => SampleScreen.Types.ToList().ForEach(type => ScreenManager.Get().EnqueueScreen(type)));
        AddButton("Ask", Ask);
        AddButton("Connection lost", () => ServerScreen.Open(default, () => ToastScreen.QueueToast("Trying again")));
        AddButton("Three toasts", ShowToasts);
        AddButton("Sell something", Sell);
        AddButton("Credits fly", () => Collect(CurrencyType.Unit));
        AddButton("Metal flies", () => Collect(CurrencyType.Metal));
        // Toggles by the name of the current skin: Skarn changes to Brask, and anything else
        // changes to Skarn.
        AddButton("Other side", () => Skin.Use(Sprites.Skin == nameof(Faction.Skarn) ? Faction.Brask : Faction.Skarn));
        ScreenLayouts.Add(m_Ground);
        ScreenManager.Get().SetSafeZones(canvas);
    }

    private void AddButton(string name, Action clicked)
    {
        // The increment takes effect after the row is used: the first button is at y = -130, the
        // second at -130 - 62 = -192.
        RectTransform button = Kit.Place(m_Ground, name, Align.UpperLeft, 20, -130 - (m_Row++ * (HEIGHT + GAP)), WIDTH, HEIGHT);
        Kit.MakeButton(button, "Secondary", clicked);
        Kit.Label(button, name, Skin.Inks.Text);
        button.Object.Add<UIBloopAnimation>();
        // m_Row has already been incremented here, so 1 means the first button, the only one that
        // gleams.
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

    private void ShowGains()
    {
        // The bar is set up only if the manager returns a canvas; otherwise this step is skipped
        // and the marker still appears.
        ScreenManager.Get().OpenScreen<ResourceCanvas>(ScreenType.ResourceBars)?.SetupResourceBar();
        WorldUINotificationManager.Get()!.SpawnResourceMarker(null, m_House.Transform);
    }

    private void Collect(CurrencyType type) =>
        WorldUINotificationManager.NotifyCollected(1000, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, m_House.Transform, type, null);

    private static void Sell()
    {
        var data = new SimpleTooltipData("Sell")
        {
            title = "Speed up", description = "The Bunkhouse will be ready at once.", iconSprite = Sprites.Find("Icon_SpeedUp"),
        };
        // Price and affordability are fixed values, so the sale works without a balance;
        // confirming only queues a toast.
        TooltipScreen.Get()!.ButtonTT!.OpenButtonToolTip(data, () => ToastScreen.QueueToast("Sold"), "25", Sprites.Find("Icon_Diamonds"), canAfford: true);
    }

    private static void Ask() => ConfirmationScreen.Instance!.Open(new ConfirmationInfo
    {
        LocalizedTitleText = "Finish now?",
        LocalizedDescriptionText = "The Bunkhouse will be ready at once. 1h 24m would be left.",
        LocalizedCancelButtonText = "Wait",
        LocalizedConfirmButtonText = "Finish",
        ConfirmButtonCallback = () => ToastScreen.QueueToast("The Bunkhouse is ready."),
    });

    private static void ShowToasts()
    {
        // Queues three toasts in one go to show them following each other: one with a title and
        // picture, one that also fills the extra text, ability and rarity, and one of plain text.
        ToastScreen.QueueToast(new ToastData { title = "Mission complete", desc = "Win 3 battles", iconSprite = Sprites.Find("Icon_Missions") });
        ToastScreen.QueueToast(new ToastData
        {
            title = "New unit",
            desc = "The Trundle joins you",
            iconSprite = Sprites.Find("Icon_Units"),
            spriteText = "x1",
            ability = "Rolls over everything",
            rarity = UI.Util.GetRarityColor(Rarity.Epic),
        });
        ToastScreen.QueueToast("All crate places are taken. Open one to make room for the next.");
    }
}
