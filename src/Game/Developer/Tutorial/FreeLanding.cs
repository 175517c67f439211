using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>What a new player does in a guided battle that leaves the landing to them.</summary>
internal static class FreeLanding
{
    /// <summary>Places to look at across the view, and as many up it.</summary>
    private const int GRID = 8;

    /// <summary>The part of the window that the HUD leaves free, in fractions of its size.</summary>
    private static readonly Rect s_ClearView = new(0.2f, 0.3f, 0.6f, 0.5f);

    /// <summary>Drags the next squad onto the nearest open ground in view. Null while there is none, or no squad to land.</summary>
    public static Gesture? Find()
    {
        if (GameFlowManager.GetMode() != GameMode.Battle || !TutorialManager.IsInTutorialBattle() || TutorialInputBlocker.Get()?.m_IsBlocking == true
            || ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is not { IsDoneLoading: true } hud || !hud.IsOpen())
            return null;
        UnitSpawningPanel? card = hud.GetPanels().OfType<UnitSpawningPanel>().FirstOrDefault(static card => card.CanDo());
        return card?.GetUnitData() is { } squad && FindOpenGround(squad) is { } place
            ? new Gesture(((RectTransform)card.Transform).ScreenRect.Center, place)
            : null;
    }

    private static Vector2? FindOpenGround(SoldierData squad)
    {
        var window = new Vector2(Display.Width, Display.Height);
        for (int cell = 0; cell < GRID * GRID; cell++)
        {
            Vector2 place = (s_ClearView.Position + (s_ClearView.Size * new Vector2(cell % GRID, cell / GRID) / GRID)) * window;
            if (DeployZoneManager.Get()!.CheckDropZone(BraskUtil.ScreenToGround(place), squad, out _))
                return place;
        }

        return null;
    }
}
