using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Every line of the tutorial and the conversations in its panel, one at each click.</summary>
public sealed class Lines : IDeveloperScene
{
    private static readonly string[] s_Parts =
    [
        "Notices/BraskColors", "Notices/TooltipScreen", "Tutorial/TutorialBG", "Tutorial/TutorialInputBlocker", "Tutorial/TutorialTips", "Tutorial/TutorialHUD",
    ];

    /// <summary>The window in which two tiles side by side make a picture of 1600 pixels.</summary>
    public const int WINDOW_WIDTH = 1024, WINDOW_HEIGHT = 576;

    /// <summary>Where to save all lines as contact sheets; null to page through them by hand.</summary>
    public static string? Folder { get; set; }

    /// <summary>The languages of the contact sheets.</summary>
    public static string[] Languages { get; set; } = [];

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        GameFlowManager.SimulateMode(GameMode.Base);
        SamplePlayer.Create(Faction.Brask);
        Camera camera = World.Create("Camera").Add<Camera>();
        camera.IsMain = true;
        camera.Background = Color.Parse("4D809E");
        foreach (string part in s_Parts)
            World.Copy(Resources.Load<Template>(part)!);
        World.Create("Start").Add<LoadingEnd>().Started = static () => World.Create("Lines").Add<LinePages>();
    }
}
