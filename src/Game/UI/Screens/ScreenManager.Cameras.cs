namespace Ironvale.Game.UI;

/// <summary>Who sees the screens, and which part of the window they keep to.</summary>
public sealed partial class ScreenManager
{
    private readonly List<RectTransform> m_SafeZones = [];
    private Camera? m_Camera;

    public static bool IsUsingSafeZone() => SafeZone.IsInUse;

    /// <summary>A place on the whole screen, moved to where it lies in the safe zone.</summary>
    public static Vector2 GetAdjustedSafezonePosition(RectTransform screen, RectTransform safeZone, Vector2 startPosition) =>
        startPosition * safeZone.Size / screen.Size;

    /// <summary>Keeps the content of a canvas to the safe zone from now on.</summary>
    public void SetSafeZones(RectTransform screen)
    {
        m_SafeZones.Add(screen);
        SafeZone.Apply(screen);
    }

    /// <summary>The context menu brings its own, if any.</summary>
    public void FindCamera(Screen screen)
    {
        if (screen.Type != ScreenType.PlayerContextMenu)
            FindCamera(screen.GetCanvas());
    }

    /// <summary>Shares the camera of the first screen that has one; when none has, the manager's own sees them all.</summary>
    public void FindCamera(Canvas canvas)
    {
        canvas.Camera = m_Screens.Values.Where(static screen => screen.Exists())
            .Select(static screen => screen.GetCanvas().Camera).FirstOrDefault(static camera => camera.Exists()) ?? OwnCamera();
        canvas.Mode = CanvasMode.Camera;
    }

    private void FitSafeZones()
    {
        m_SafeZones.RemoveAll(static screen => !screen.Exists());
        m_SafeZones.ForEach(SafeZone.Apply);
    }

    private void GiveCamera(Screen screen)
    {
        if (screen.GetCanvas() is not { Mode: CanvasMode.Camera, Camera: { } own } || !own.Exists())
            FindCamera(screen);
        if (!IsDoneLoading)
            screen.GetCanvas().Camera?.Enabled = false;
    }

    private void SwitchCamerasOn()
    {
        foreach (Screen screen in m_Screens.Values)
        {
            if (screen.Exists() && screen.GetCanvas().Camera is { } camera && camera.Exists())
                camera.Enabled = true;
        }

        m_Camera?.Enabled = true;
    }

    /// <summary>It draws nothing by itself: canvases ask it only whether they may be seen.</summary>
    private Camera OwnCamera()
    {
        if (m_Camera.Exists())
            return m_Camera;
        m_Camera = World.Create("UICamera", Transform).Add<Camera>();
        m_Camera.Enabled = IsDoneLoading;
        m_Camera.Orthographic = true;
        m_Camera.Clear = CameraClear.Nothing;
        m_Camera.Mask = 0;
        return m_Camera;
    }
}
