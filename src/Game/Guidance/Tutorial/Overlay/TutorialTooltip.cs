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

    /// <summary>Moves it to an anchor given in pixels, as far as the window and what it must not cover allow.</summary>
    public void MoveTo(Vector2 anchor)
    {
        var parent = (RectTransform)Transform.Parent!;
        if (parent.ToLocal(anchor) is not { } local)
            return;
        Rect.AnchorMin = Rect.AnchorMax = Vector2.Zero;
        Vector2 place = Panels.KeepInside(local - parent.Rect.Position, Rect.Size, Rect.Pivot, parent.Size), corner = Rect.Size * Rect.Pivot;
        var panel = new Rect(place.X - corner.X, place.Y - corner.Y, Rect.Size.X, Rect.Size.Y);
        Rect.AnchoredPosition = Panels.KeepClear(panel, [.. FindObstacles(parent)], parent.Size).Position + corner;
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

    /// <summary>What the step points at, where a drag ends, and the name of the building that is being placed.</summary>
    private static IEnumerable<Rect> FindObstacles(RectTransform parent)
    {
        Rect?[] obstacles =
        [
            TutorialInputBlocker.Get()?.Hole, TutorialDrag.Get()?.Goal,
            ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)?.Frame?.Head is { Object.ActiveInTree: true } name
                ? name.ScreenRect
                : null,
        ];
        foreach (Rect obstacle in obstacles.OfType<Rect>())
        {
            if (parent.ToLocal(obstacle.Position) is { } min && parent.ToLocal(obstacle.Position + obstacle.Size) is { } max)
                yield return new Rect(min.X - parent.Rect.X, min.Y - parent.Rect.Y, max.X - min.X, max.Y - min.Y);
        }
    }
}
