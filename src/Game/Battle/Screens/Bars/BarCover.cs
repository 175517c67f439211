namespace Ironvale.Game.UI;

/// <summary>
/// A panel of the battle's HUD. Bars over units move out from under it, or are hidden around the player's cards, which cover their units too.
/// </summary>
public sealed class BarCover : Behaviour
{
    /// <summary>Fraction of the window's height between a panel and a bar, which would otherwise seem to be a part of it.</summary>
    private const float GAP = .018f;

    /// <summary>The fraction of a figure without which one doesn't recognise it.</summary>
    private const float MOSTLY = .45f;

    private static readonly List<BarCover> s_Panels = [];
    private static readonly List<Rect> s_Places = [];
    private static readonly List<Rect> s_Hand = [];
    private static long s_Frame = -1;

    static BarCover() => Host.OnReset(static () =>
    {
        s_Panels.Clear();
        s_Frame = -1;
    });

    /// <summary>It lies at the lower edge of the window.</summary>
    [Authored] private bool m_IsHand;

    /// <summary>The height below which no panel covers anything, in pixels.</summary>
    public static float Bottom { get; private set; }

    /// <summary>Where the highest of the cards and buttons at the lower edge ends, in pixels.</summary>
    public static float HandTop { get; private set; }

    /// <summary>How far the bar has to move down to be free, in pixels. Above the panels there is no room for it.</summary>
    public static float GetOverlap(Rect bar)
    {
        float overlap = 0;
        Rect place = bar.Grow(GAP * Display.Height);
        foreach (Rect cover in s_Places)
        {
            if (place.Top > cover.Y && place.X < cover.Right && place.Right > cover.X)
                overlap = MathF.Max(overlap, place.Top - cover.Y);
        }

        return overlap;
    }

    /// <summary>Whether panels or the edges of the window hide more than a fraction of a figure.</summary>
    public static bool IsHidden(Rect figure, float most = MOSTLY)
    {
        Update();
        float hidden = 1 - MarkObstacles.GetShare(figure, new Rect(0, 0, Display.Width, Display.Height));
        foreach (Rect panel in s_Places)
            hidden += MarkObstacles.GetShare(figure, panel);
        foreach (Rect panel in s_Hand)
            hidden += MarkObstacles.GetShare(figure, panel);
        return hidden > most;
    }

    /// <summary>Whether the bar would stick out above, between or below the cards, and seem to belong to one.</summary>
    public static bool Hides(Rect bar)
    {
        float gap = GAP * Display.Height;
        foreach (Rect hand in s_Hand)
        {
            if (bar.Y < hand.Top + gap && bar.X < hand.X + hand.Width && bar.X + bar.Width > hand.X)
                return true;
        }

        return false;
    }

    /// <returns>The top of the cards and buttons at the lower edge between two places across the window, in pixels.</returns>
    public static float GetHandTop(float left, float right)
    {
        float top = 0;
        foreach (Rect hand in s_Hand)
        {
            if (hand.X < right && hand.Right > left)
                top = MathF.Max(top, hand.Top);
        }

        return top;
    }

    /// <returns>The middle of the nearest place of that width beside the cards and buttons at the lower edge, in pixels; null if there is none.</returns>
    public static float? FindGap(float middle, float width)
    {
        float? nearest = null;
        foreach (Rect hand in s_Hand)
        {
            foreach (float place in (ReadOnlySpan<float>)[hand.X - width / 2, hand.Right + width / 2])
            {
                bool isFree = place > width / 2 && place < Display.Width - width / 2 && GetHandTop(place - width / 2, place + width / 2) <= 0;
                if (isFree && (nearest == null || MathF.Abs(place - middle) < MathF.Abs(nearest.Value - middle)))
                    nearest = place;
            }
        }

        return nearest;
    }

    /// <returns>The place of each panel, in pixels.</returns>
    public static IEnumerable<Rect> FindPanels()
    {
        Update();
        return s_Places.Concat(s_Hand);
    }

    /// <summary>Finds the panels once a frame, for all bars.</summary>
    public static void Update()
    {
        if (s_Frame == Time.FrameCount)
            return;
        s_Frame = Time.FrameCount;
        s_Places.Clear();
        s_Hand.Clear();
        Bottom = float.MaxValue;
        HandTop = 0;
        foreach (BarCover panel in s_Panels)
        {
            Rect place = ((RectTransform)panel.Transform).ScreenRect;
            (panel.m_IsHand ? s_Hand : s_Places).Add(place);
            if (panel.m_IsHand)
                HandTop = MathF.Max(HandTop, place.Top);
            else
                Bottom = MathF.Min(Bottom, place.Y);
        }
    }

    protected override void WhenEnabled() => s_Panels.Add(this);

    protected override void WhenDisabled() => s_Panels.Remove(this);
}
