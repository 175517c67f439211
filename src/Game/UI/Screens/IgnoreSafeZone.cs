/*
 * Centres its rect and gives it the size of the highest canvas, once per enabling and again after
 * a display change; Refit only clears the flag that AfterFrame checks.
 */
namespace Ironvale.Game.UI;

/// <summary>Covers the whole window regardless of any safe zone, for backgrounds and dimmers.</summary>
public sealed class IgnoreSafeZone : Behaviour
{
    private bool m_Initialized;

    [Authored] public Vector2 AnchoredPositionOffset { get; private set; }

    protected override void WhenEnabled()
    {
        m_Initialized = false;
        Display.Changed += Refit;
    }

    protected override void WhenDisabled() => Display.Changed -= Refit;

    protected override void AfterFrame()
    {
        if (m_Initialized)
            return;
        // Set before the root is checked, so a missing one is logged once and not in each frame.
        m_Initialized = true;
        if (Object.GetHighest<Canvas>()?.Transform is not RectTransform root)
        {
            Log.Warning($"{Name} IgnoreSafeZone.Update() Unable to initialize, root is not a RectTransform");
            return;
        }

        var rect = (RectTransform)Transform;
        rect.LocalScale = Vector3.One;
        // With both anchors on one point, SizeDelta below is the full size.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(.5f);
        rect.AnchoredPosition = AnchoredPositionOffset;
        rect.SizeDelta = root.Size;
    }

    private void Refit() => m_Initialized = false;
}
