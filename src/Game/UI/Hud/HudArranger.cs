namespace Ironvale.Game.UI;

/// <summary>Shows the HUD, the resource bars and the markers as the open screens declare them, and changes only what differs.</summary>
public static class HudArranger
{
    private static ScreenManager Screens => ScreenManager.Get();

    private static Surroundings? WithoutPages => Modes.Current switch
    {
        GameMode.Base or GameMode.WorldMap => Surroundings.Home,
        GameMode.Battle or GameMode.BattleLite => Surroundings.Nothing,
        _ => null,
    };

    /// <summary>Runs at the end of each frame. Until the next page is there, everything stays as it is: the HUD would only flash between the two.</summary>
    public static void Arrange()
    {
        if (Modes.IsChanging || Screens.IsAnyScreenLoading || Screens.IsQueuedScreenDue || FindWanted() is not { } wanted)
            return;
        if (NonCombatHud.Get() is { } hud)
            ArrangeHud(hud, wanted);
        if (ResourceCanvas.Get() is { } bars)
            ArrangeBars(bars, wanted);
        WorldUINotificationManager.ShowResourceMarkers(wanted.HasMarkers);
    }

    /// <summary>
    /// Returns what the screens need together, or null in modes without pages. Bars that only change their layer stay in front of a page that
    /// fades out, because behind it they would darken for a moment. The rest waits with them, so that everything changes at once.
    /// </summary>
    public static Surroundings? FindWanted()
    {
        if (CargoManager.IsCargoSequenceActive)
            return Surroundings.Nothing;
        if (WithoutPages is not { } ground)
            return null;
        IArrangesHud[] shown = [.. Screens.GetShownFromBottom().OfType<IArrangesHud>()];
        Surroundings current = AddUp(ground, shown);
        Surroundings next = AddUp(ground, shown.Where(static screen => screen.IsOpen() || screen.HoldsWhileClosing));
        return next.Bars == current.Bars && next.Depth != current.Depth ? current : next;
    }

    /// <param name="screens">From the lowest to the topmost.</param>
    private static Surroundings AddUp(Surroundings ground, IEnumerable<IArrangesHud> screens) =>
        screens.Aggregate(ground, static (below, screen) => screen.Arrange(below));

    private static void ArrangeHud(NonCombatHud hud, Surroundings wanted)
    {
        if (wanted.HasHud && !hud.IsOpen())
            BraskUtil.Manager?.ShowHUD();
        else if (!wanted.HasHud && hud.IsOpen())
            BraskUtil.Manager?.HideMost();
        hud.HasLeftButtons = wanted.HasLeftButtons;
        SetOpen(ScreenType.PlayerInfo, wanted.HasPlate);
        SetOpen(ScreenType.ChatWidget, wanted.HasPlate);
    }

    private static void ArrangeBars(ResourceCanvas bars, Surroundings wanted)
    {
        SetOpen(ScreenType.ResourceBars, wanted.Bars != null);
        if (wanted.Bars is { } layout && layout != bars.CurrentLayout)
            bars.UseLayout(layout);
        if (wanted.Depth != bars.Depth)
            bars.SetDepth(wanted.Depth);
        if (wanted.IsShifted)
            bars.DoTheTimeWarp();
        else
            bars.UndoTheTimeWarp();
    }

    private static void SetOpen(ScreenType type, bool open)
    {
        if (open)
            Screens.OpenScreen(type);
        else
            Screens.CloseScreen(type);
    }
}
