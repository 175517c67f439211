namespace Ironvale.Game.UI;

/// <summary>A panel that blocks input to the world below it, plus two switches that block all world input.</summary>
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

    /// <summary>Called on every game mode change.</summary>
    public static void Clear()
    {
        s_IgnoreAll = false;
        IsTutorial = false;
    }

    public static bool IgnoreInput() => s_IgnoreAll || IsTutorial;

    /// <summary>Whether the world should ignore input at this screen position.</summary>
    public static bool IgnoreInput(Vector2 screenPosition) => IsCovered(screenPosition) || IgnoreInput();

    /// <summary>Whether such a panel lies at this screen position.</summary>
    public static bool IsCovered(Vector2 screenPosition)
    {
        foreach (RectTransform blocker in s_InputBlockers)
        {
            if (blocker.Exists() && blocker.Contains(screenPosition))
                return true;
        }

        return false;
    }

    protected override void WhenEnabled() => s_InputBlockers.Add((RectTransform)Transform);

    protected override void WhenDisabled() => s_InputBlockers.Remove((RectTransform)Transform);
}
