namespace Ironvale.Game.UI;

/// <summary>Restricts a canvas's content to the safe area of the window: the middle, in very wide windows.</summary>
public sealed class SafeZone : Behaviour
{
    private const float WIDEST = 21 / 9f;

    /// <summary>The share of the width that a simulated notch leaves.</summary>
    private const float BESIDE_NOTCH = .9f;

    /// <summary>In pixels.</summary>
    public static float Width => MathF.Min(Display.Width * (BraskDebugOptions.SimulateIBrow.IsSet() ? BESIDE_NOTCH : 1), Display.Height * WIDEST);

    public static bool IsInUse => Width < Display.Width;

    /// <summary>Moves the canvas's content into a safe zone, or refits the existing one.</summary>
    public static void Apply(RectTransform screen)
    {
        if (screen.Children.Select(static child => child.Get<SafeZone>()).FirstOrDefault(static zone => zone != null) is { } known)
            known.Fit();
        else if (IsInUse)
            Build(screen);
    }

    private static void Build(RectTransform screen)
    {
        Transform[] content = [.. screen.Children];
        SceneObject zone = World.CreateRect(nameof(SafeZone), screen);
        ((RectTransform)zone.Transform).Fill();
        foreach (Transform child in content)
            child.SetParent(zone.Transform, keepWorld: false);
        zone.Add<SafeZone>().Fit();
    }

    private void Fit()
    {
        var rect = (RectTransform)Transform;
        float scale = rect.Canvas?.ScaleFactor ?? 1;
        float beside = Display.Width - Width + (2 * Margin("UltraWide_HorizontalOffset")), below = Margin("UltraWide_VerticalOffset");
        rect.SizeDelta = new Vector2(beside, below) / -scale;
        rect.AnchoredPosition = new Vector2(0, below / 2 / scale);
    }

    /// <summary>The tunable is in millimetres.</summary>
    private static float Margin(string tunable) =>
        DBManager.IsDataAvailable ? GlobalTunableDB.Instance.GetFloat(tunable) * Core.Util.GetDPMM() : 0;
}
