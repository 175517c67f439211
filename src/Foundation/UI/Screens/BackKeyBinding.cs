namespace Ironvale.Game.UI;

/// <summary>Makes the back key press the button on the same object, unless the button is covered.</summary>
public sealed class BackKeyBinding : Behaviour
{
    private static readonly List<BackKeyBinding> s_Buttons = [];

    static BackKeyBinding() => Host.OnReset(s_Buttons.Clear);

    /// <summary>A panel that leaves the page's own button free appeared after it, and is closed before it.</summary>
    public static Button? FindOnTop() =>
        s_Buttons.Select(static one => one.Get<Button>()!).LastOrDefault(static button => button.IsUsable && button.IsUncovered);

    /// <summary>The highest one below the tutorial's blocker, through which the tutorial points at it.</summary>
    public static Button? FindHighest() => s_Buttons.Select(static one => one.Get<Button>()!)
        .Where(static button => button.Rect.Canvas!.SortingOrder < ScreenDepths.GetUpdatedDepth(ScreenDepth.Tutorial))
        .MaxBy(static button => button.Rect.Canvas!.SortingOrder);

    protected override void WhenEnabled() => s_Buttons.Add(this);

    protected override void WhenDisabled() => s_Buttons.Remove(this);
}
