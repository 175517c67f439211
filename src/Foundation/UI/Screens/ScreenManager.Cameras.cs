namespace Ironvale.Game.UI;

/// <summary>The cameras and safe zones of screens.</summary>
public sealed partial class ScreenManager
{
    private readonly List<RectTransform> m_SafeZones = [];
    private Camera? m_Camera;

    public static bool IsUsingSafeZone() => SafeZone.IsInUse;

    /// <summary>Converts a full-screen position to the safe zone.</summary>
    public static Vector2 GetAdjustedSafezonePosition(RectTransform screen, RectTransform safeZone, Vector2 startPosition) =>
        startPosition * safeZone.Size / screen.Size;

    /// <summary>Restricts a canvas's content to the safe zone.</summary>
    public void SetSafeZones(RectTransform screen)
    {
        // A destroyed screen still refers to most of its scene.
        m_SafeZones.RemoveAll(static known => !known.Exists());
        m_SafeZones.Add(screen);
        SafeZone.Apply(screen);
    }

    /// <summary>The context menu has its own camera, if any.</summary>
    public void FindCamera(Screen screen)
    {
        if (screen.Type != ScreenType.PlayerContextMenu)
            FindCamera(screen.GetCanvas());
    }

    /// <summary>Uses the camera of the first screen that has one, or else the manager's own.</summary>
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

    /// <summary>It renders nothing itself; canvases only use it to decide whether they are visible.</summary>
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
