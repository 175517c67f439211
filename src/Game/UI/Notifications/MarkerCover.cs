namespace Ironvale.Game.UI;

/// <summary>Tells a marker over the world to fade out where it can't be clicked: outside the window, under the HUD and behind a popup.</summary>
public sealed class MarkerCover : Behaviour
{
    /// <summary>Seconds between two checks, and for fading out and in.</summary>
    private const float CHECK_INTERVAL = .1f, FADE = .1f;

    /// <summary>How many seconds it must be covered or free before it fades: many markers give way, and would only flicker meanwhile.</summary>
    private const float PATIENCE = .25f;

    /// <summary>
    /// Where the marker must be free to be shown, as shares of its size. A button may cover a part of a wide one and not reach its ends, and a
    /// counter the middle of a high one.
    /// </summary>
    private static readonly Vector2[] s_Points =
        [.. from x in (float[])[.5f, 0, 1, .25f, .75f] from y in (float[])[.5f, .12f, .88f] select new Vector2(x, y)];

    private double m_NextCheck, m_ChangeTime;
    private bool m_IsHidden = true;

    /// <summary>Whether <see cref="Place"/> hasn't been checked yet. Its size is known in the next frame.</summary>
    private bool m_IsNew;

    /// <summary>Fades with it; null if the marker's own component reads <see cref="Alpha"/>.</summary>
    [Authored] private Group? m_Group;

    /// <summary>How much room must be free on each side, as a share of the place's shorter one. Counters and icons reach beyond the HUD's plates.</summary>
    [Authored] private float m_Margin;

    /// <summary>What must be free; by default the marker itself. Another one may be covered where the last was free, and is never seen there.</summary>
    public RectTransform? Place
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            m_IsNew = true;
            Alpha = 0;
        }
    }

    public bool IsCovered { get; private set; }

    /// <summary>Starts at 0, so that a marker in a covered place never shows.</summary>
    public float Alpha { get; private set; }

    /// <summary>Another camera films a room, such as the one where crates are opened.</summary>
    private static bool IsElsewhere => TopDownCameraManager.Get() != null && !TopDownCameraManager.IsActive();

    /// <summary>Whether a part of the screen is outside the window, under the HUD or behind a popup.</summary>
    public static bool IsUnderUI(Rect place)
    {
        // Lessons block the clicks on everything but the marker that they point at.
        return TutorialChunkPlayer.IsBaseTutorialComplete() && !TutorialChunkPlayer.IsGuiding() && IsUnderSomething(place);
    }

    /// <summary>Whether the marker would have to fade out at another place on the screen.</summary>
    public bool IsCoveredAt(Rect place)
    {
        float margin = Math.Min(place.Width, place.Height) * m_Margin;
        return IsUnderText(place)
            || IsUnderUI(new Rect(place.X - margin, place.Y - margin, place.Width + (margin * 2), place.Height + (margin * 2)));
    }

    protected override void EachFrame()
    {
        UpdateAlpha();
        m_Group?.Alpha = Alpha;
    }

    private void UpdateAlpha()
    {
        if (IsElsewhere)
        {
            IsCovered = true;
            Alpha = 0;
            return;
        }

        if (m_IsNew || Time.RealNow >= m_NextCheck)
        {
            m_NextCheck = Time.RealNow + CHECK_INTERVAL;
            IsCovered = IsCoveredAt((Place ?? (RectTransform)Transform).ScreenRect);
        }

        if (m_IsNew)
        {
            m_IsNew = false;
            m_IsHidden = IsCovered;
            Alpha = IsCovered ? 0 : 1;
        }

        if (IsCovered == m_IsHidden)
            m_ChangeTime = Time.RealNow + PATIENCE;
        else if (Time.RealNow >= m_ChangeTime)
            m_IsHidden = IsCovered;
        Alpha = Math.Clamp(Alpha + (Time.RealStep / FADE * (m_IsHidden ? -1 : 1)), 0, 1);
    }

    /// <summary>Taps go through the name and the prices at the selected building, so it isn't found like the rest of the UI.</summary>
    private static bool IsUnderText(Rect place) =>
        ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext) is { Building: not null, Frame: { } frame }
        && frame.IsTextOver(place);

    private static bool IsUnderSomething(Rect place) => Array.Exists(s_Points, share => IsCoveredAt(place.Position + (place.Size * share)));

    private static bool IsCoveredAt(Vector2 point) =>
        !new Rect(0, 0, Display.Width, Display.Height).Contains(point) || (Pointer.FindUI(point) is { } ui && ui.GetAbove<MarkerCover>() == null);
}
