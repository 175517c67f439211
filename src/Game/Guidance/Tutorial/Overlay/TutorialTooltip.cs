using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The tooltip of a tutorial step. It lies on a chosen side of its anchor and stays open until the step closes it.</summary>
public sealed class TutorialTooltip : SimpleTooltip
{
    [Authored] private SceneObject m_NextMark = null!;

    /// <summary>Says that a click anywhere continues. The next tip hides it again.</summary>
    public void ShowNextMark() => m_NextMark.Active = true;

    public SimpleTooltipData CreateData(TutorialTips.Data tip)
    {
        m_NextMark.Active = false;
        SetPivotToArea(tip.m_Area);
        return new SimpleTooltipData("TUTORIAL_TOOLTIP_" + tip.m_TextLocKey) { description = tip.GetText() };
    }

    public void SetPivotToArea(TutorialTips.Area area) => Rect.Pivot = area switch
    {
        TutorialTips.Area.Top => new Vector2(0.5f, -0.6f),
        TutorialTips.Area.Right => new Vector2(-0.15f, 0.5f),
        TutorialTips.Area.Bottom => new Vector2(0.5f, 1.6f),
        TutorialTips.Area.Left => new Vector2(1.15f, 0.5f),
        TutorialTips.Area.Center => new Vector2(0.5f, 0.5f),
        TutorialTips.Area.TopRight => new Vector2(0.175f, -0.6f),
        TutorialTips.Area.TopLeft => new Vector2(0.825f, -0.6f),
        TutorialTips.Area.BottomRight => new Vector2(0.175f, 1.6f),
        TutorialTips.Area.BottomLeft => new Vector2(0.825f, 1.6f),
        _ => Rect.Pivot,
    };

    /// <summary>Moves it to an anchor given in pixels, as far as the window allows.</summary>
    public void MoveTo(Vector2 anchor)
    {
        var parent = (RectTransform)Transform.Parent!;
        if (parent.ToLocal(anchor) is not { } local)
            return;
        Rect.AnchorMin = Rect.AnchorMax = Vector2.Zero;
        Rect.AnchoredPosition = Panels.KeepInside(local - parent.Rect.Position, Rect.Size, Rect.Pivot, parent.Size);
    }

    /// <summary>Screens close the registered tooltips when they open.</summary>
    protected override void PostLoadStart()
    {
        base.PostLoadStart();
        TooltipScreen.UnregisterTooltip(this);
    }

    protected override void EachFrame()
    {
    }

    protected override void PlaceAtPoint() => MoveTo(Point);
}
