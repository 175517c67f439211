namespace Ironvale.Game.UI;

/// <summary>
/// The crew of a battle on the page of its result: the hero in the middle, then those who have landed, the largest first. Who has to dry stands aside,
/// then vehicles, and flyers in the air at the ends. The line is as wide and high as they are with their weapons, so that it can be scaled to the room for
/// it.
/// </summary>
public sealed class CrewLineup : Behaviour
{
    /// <summary>Of a vehicle behind the people, whose images are as wide.</summary>
    private const float VEHICLE_SCALE = .42f;

    /// <summary>How far the floor is above the lower edge of an image, and by how many canvas units it rises towards the vehicles.</summary>
    private const float FLOOR = 64, RISE = 12;

    /// <summary>The place in the line as a fraction of the image's width, over which arms reach.</summary>
    private const float PERSON_SHARE = .88f;

    /// <summary>How high above the vehicles' floor flyers are, in canvas units.</summary>
    private const float FLYING = 100;

    /// <summary>
    /// As <see cref="PERSON_SHARE"/>, for those who wave a towel, which may fly behind a neighbour's head. Who is in the middle stands before all.
    /// </summary>
    private const float WAVING_SHARE = .72f;

    /// <summary>Canvas units. Who has a companion stands before others, but what the one in the middle holds would hide a neighbour.</summary>
    private const float WIDEST_PERSON = 228, WIDEST_IN_MIDDLE = 280;

    /// <summary>From the middle to the ends of the line, in turns on the left and on the right.</summary>
    [Authored] private Image[] m_Figures = [];

    /// <summary>Of those who sank in a lost battle.</summary>
    [Authored] private Color m_BeatenTint = Color.White;

    /// <param name="fighters">All who could have landed.</param>
    /// <param name="stars">0 for a defeat.</param>
    public void Show(IEnumerable<RosterUnit> fighters, int stars)
    {
        RosterUnit[] crew =
        [
            .. fighters.OrderBy(IsVehicle).ThenBy(IsFlyer).ThenBy(static unit => !IsVehicle(unit) && unit.IsInjured())
                .ThenByDescending(static unit => unit.GetData().IsLeader())
                .ThenByDescending(static unit => BattleStats.GetUsedCardCount(unit.GetID()) > 0).ThenByDescending(GetArea).Take(m_Figures.Length),
        ];
        for (int i = 0; i < m_Figures.Length; i++)
        {
            Image figure = m_Figures[i];
            figure.Object.Active = i < crew.Length;
            if (i >= crew.Length)
                continue;
            figure.Sprite = SpriteLoader.GetFigure(crew[i].GetCoreID());
            figure.TakeSpriteSize();
            figure.Color = stars == 0 && crew[i].IsInjured() ? m_BeatenTint : Color.White;
            if (figure.Get<UIBob>() is { } bob)
            {
                // Down on the floor first, as the height of the line depends on it.
                bob.Enabled = false;
                bob.Enabled = SpriteLoader.IsCheering(crew[i].GetCoreID());
            }

            if (IsVehicle(crew[i]))
                Park(figure.Rect);
            if (i > 0 && i % 2 == 0)
                Mirror(figure.Rect);
        }

        Arrange(crew);
    }

    private static bool IsVehicle(RosterUnit unit) => unit.GetData().m_Class == SoldierClass.Vehicle;

    private static bool IsFlyer(RosterUnit unit) => unit.GetData().m_MoveType == MoveType.Air;

    private static float GetArea(RosterUnit unit) => SpriteLoader.GetFigure(unit.GetCoreID())?.Size is { } size ? size.X * size.Y : 0;

    private void Arrange(RosterUnit[] crew)
    {
        float start = MathF.Min(GetWidth(m_Figures[0].Rect) * PERSON_SHARE, WIDEST_IN_MIDDLE) / 2, left = 0, right = 0, top = 0;
        LineupWing leftWing = new(start), rightWing = new(start);
        for (int i = 0; i < crew.Length; i++)
        {
            RectTransform figure = m_Figures[i].Rect;
            bool isLeft = i % 2 == 1;
            if (i > 0)
                Place(figure, crew[i], isLeft ? leftWing : rightWing);
            float width = GetWidth(figure), middle = isLeft ? -figure.AnchoredPosition.X : figure.AnchoredPosition.X;
            figure.AnchoredPosition = figure.AnchoredPosition with { X = middle };
            left = Math.Min(left, middle - (width / 2));
            right = Math.Max(right, middle + (width / 2));
            top = Math.Max(top, GetTop(figure) + GetHop(m_Figures[i]));
        }

        ((RectTransform)m_Figures[0].Rect.Parent!).AnchoredPosition = new Vector2(-(left + right) / 2, 0);
        ((RectTransform)Transform).SetSize(Axis.Horizontal, right - left);
        ((RectTransform)Transform).SetSize(Axis.Vertical, top);
    }

    private static void Place(RectTransform figure, RosterUnit unit, LineupWing wing)
    {
        Vector2 place = figure.AnchoredPosition;
        if (!IsVehicle(unit))
            place.X = wing.Stand(MathF.Min(GetWidth(figure) * GetShare(unit), WIDEST_PERSON));
        else
            place = new Vector2(wing.Park(GetWidth(figure), IsFlyer(unit)), place.Y + (IsFlyer(unit) ? FLYING : 0));
        figure.AnchoredPosition = place;
    }

    private static float GetWidth(RectTransform figure) => figure.Size.X * figure.LocalScale.Y;

    private static float GetTop(RectTransform figure) => figure.AnchoredPosition.Y + (figure.Size.Y * figure.LocalScale.Y);

    private static float GetShare(RosterUnit person) =>
        person.IsInjured() && SpriteLoader.IsCheering(person.GetCoreID()) ? WAVING_SHARE : PERSON_SHARE;

    private static float GetHop(Image figure) => figure.Get<UIBob>() is { Enabled: true } bob ? bob.Offset.Y : 0;

    /// <summary>On the right, so that everybody holds the weapon on the outer side.</summary>
    private static void Mirror(RectTransform figure) => figure.LocalScale = figure.LocalScale with { X = -MathF.Abs(figure.LocalScale.X) };

    /// <summary>Behind the people.</summary>
    private static void Park(RectTransform vehicle)
    {
        vehicle.SetFirst();
        vehicle.LocalScale = new Vector3(VEHICLE_SCALE, VEHICLE_SCALE, 1);
        vehicle.AnchoredPosition = vehicle.AnchoredPosition with { Y = RISE - (FLOOR * VEHICLE_SCALE) };
    }
}
