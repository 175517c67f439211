using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>What a new player does in a guided battle that leaves the landing to them.</summary>
internal static class FreeLanding
{
    /// <summary>Places to look at across a part of the view, and as many up it.</summary>
    private const int GRID = 8;

    /// <summary>What the HUD leaves free, in fractions of the window: the middle, and the ground beside the cards.</summary>
    private static readonly Rect[] s_ClearViews = [new(0.2f, 0.3f, 0.6f, 0.5f), new(0.5f, 0.8f, 0.35f, 0.15f)];

    /// <summary>Drags the next squad onto the nearest open ground in view. Null while there is none, or no squad to land.</summary>
    public static Gesture? Find()
    {
        if (Modes.Current != GameMode.Battle || !TutorialManager.IsInTutorialBattle() || TutorialInputBlocker.Get()?.m_IsBlocking == true
            || ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is not { IsDoneLoading: true } hud || !hud.IsOpen())
            return null;
        UnitSpawningPanel? card = hud.GetPanels().OfType<UnitSpawningPanel>().FirstOrDefault(static card => card.CanDo());
        return card?.GetUnitData() is { } squad && FindOpenGround(squad) is { } place
            ? new Gesture(((RectTransform)card.Transform).ScreenRect.Center, place)
            : null;
    }

    private static IEnumerable<Vector2> PlacesIn(Rect view) =>
        Enumerable.Range(0, GRID * GRID).Select(cell => view.Position + (view.Size * new Vector2(cell % GRID, cell / GRID) / GRID));

    private static Vector2? FindOpenGround(SoldierData squad)
    {
        var window = new Vector2(Display.Width, Display.Height);
        return s_ClearViews.SelectMany(PlacesIn).Select(place => place * window).Cast<Vector2?>()
            .FirstOrDefault(place => DeployZoneManager.Get()!.CheckDropZone(BraskUtil.ScreenToGround(place!.Value), squad, out _));
    }
}
