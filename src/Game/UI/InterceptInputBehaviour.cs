namespace Ironvale.Game.UI;

/// <summary>A panel that keeps touches from the world below it, and two switches that keep all of them.</summary>
public sealed class InterceptInputBehaviour : Behaviour
{
    private static readonly List<RectTransform> s_InputBlockers = [];
    private static bool s_IgnoreAll;

    static InterceptInputBehaviour() => Host.OnReset(static () =>
    {
        s_InputBlockers.Clear();
        Clear();
    });

    public static bool IsTutorial { get; private set; }

    public static void SetIgnoreAll(bool ignore) => s_IgnoreAll = ignore;

    public static void Tutorial(bool tutorial) => IsTutorial = tutorial;

    /// <summary>At every change of the game's mode.</summary>
    public static void Clear()
    {
        s_IgnoreAll = false;
        IsTutorial = false;
    }

    public static bool IgnoreInput() => s_IgnoreAll || IsTutorial;

    /// <summary>Whether a touch at this pixel is none of the world's business.</summary>
    public static bool IgnoreInput(Vector2 screenPosition) =>
        IgnoreInput() || s_InputBlockers.Exists(blocker => blocker.Exists() && blocker.Contains(screenPosition));

    protected override void WhenEnabled() => s_InputBlockers.Add((RectTransform)Transform);

    protected override void WhenDisabled() => s_InputBlockers.Remove((RectTransform)Transform);
}
