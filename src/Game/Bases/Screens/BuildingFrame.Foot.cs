namespace Ironvale.Game.UI;

/// <summary>Places the buttons below the building, or at one of its lower edges if they hide less of its neighbours there.</summary>
public sealed partial class BuildingFrame
{
    /// <summary>Between the building and its buttons, in canvas units.</summary>
    private const float FOOT_GAP = 12;

    /// <summary>Height of the labels below the buttons, in canvas units.</summary>
    private const float LABELS = 64;

    /// <summary>How far raised buttons move aside per unit of height: along the building's lower edge, and at first, so that they don't jump.</summary>
    private const float EDGE_SLOPE = 1.6f, FIRST_SLOPE = 8;

    /// <summary>How much of a neighbour must become visible before the buttons leave their usual place.</summary>
    private const float WORTHWHILE = .3f;

    /// <summary>Below the building, then along its lower edges to both sides (-1 is left), with the height in canvas units.</summary>
    private static readonly (int Side, float Rise)[] s_Places = [(0, 0), (-1, 36), (1, 36), (-1, 100), (1, 100)];

    private (int Side, float Rise) m_Place;

    /// <summary>The width for which the place was chosen; 0 before that.</summary>
    private float m_FootWidth;

    private bool IsLabelOver(Rect place)
    {
        if (!Foot.Exists())
            return false;
        Rect buttons = Foot.ScreenRect;
        float labels = buttons.Height * LABELS / Foot.Size.Y;
        return new Rect(buttons.X, buttons.Y - labels, buttons.Width, labels).Overlaps(place);
    }

    /// <summary>Chooses once for each building and set of buttons, so that they don't jump while the view moves.</summary>
    /// <param name="front">The middle of the frame's lower edge.</param>
    private void ChoosePlace(Vector2 front, Camera camera, RectTransform canvas)
    {
        if (!Foot.Exists() || Foot.Size.X == m_FootWidth)
            return;
        m_FootWidth = Foot.Size.X;
        Rect[] neighbours =
        [
            .. BuildingUnit.GetAllOnScreen().OfType<BuildingUnitPlayerBase>().Where(other => other != m_Building)
                .Select(other => Enclose(other, [.. FindOutline(other)], camera, canvas)),
        ];
        m_Place = s_Places.MinBy(place => neighbours.Sum(other => ShareHidden(other, place.Side, place.Rise)) + (place.Side == 0 ? 0 : WORTHWHILE));

        float ShareHidden(Rect neighbour, int side, float rise)
        {
            float left = front.X + side * FindWayAside(rise) - m_FootWidth / 2, height = Foot!.Size.Y + LABELS;
            Rect hidden = new Rect(left, front.Y + rise - FOOT_GAP - height, m_FootWidth, height).Intersect(neighbour);
            return hidden.Width * hidden.Height / MathF.Max(neighbour.Width * neighbour.Height, 1);
        }
    }

    /// <summary>How far raised buttons must be from the building's middle to leave its front free.</summary>
    private float FindWayAside(float rise) => (Foot!.Size.X / 2) + MathF.Min(rise * EDGE_SLOPE, (Rect.Size.X / 2) + FOOT_GAP);

    /// <summary>Buttons raised by the window's edge move towards its middle, out of the building's front, but not into the HUD's corners.</summary>
    private void PlaceFoot(float raised, float fromMiddle, float halfRoom)
    {
        if (!Foot.Exists())
            return;
        float halfFoot = Foot.Size.X / 2, most = MathF.Max(halfRoom - halfFoot, MathF.Abs(fromMiddle));
        float rise = MathF.Max(raised, m_Place.Rise), aside = FindWayAside(rise);
        float way = m_Place.Side != 0 ? m_Place.Side * aside : MathF.Min(raised * FIRST_SLOPE, aside) * (fromMiddle > 0 ? -1 : 1);
        Foot.AnchoredPosition = new Vector2(Math.Clamp(fromMiddle + way, -most, most) - fromMiddle, rise - FOOT_GAP);
    }
}
