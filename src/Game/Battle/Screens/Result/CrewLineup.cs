namespace Ironvale.Game.UI;

/// <summary>
/// The crew of a battle on the page of its result: the hero in the middle, then those who have landed, with vehicles at the ends. The line is as
/// wide as they are, so that it can be scaled to the room for it.
/// </summary>
public sealed class CrewLineup : Behaviour
{
    /// <summary>Of a vehicle beside a person, whose images are as wide.</summary>
    private const float VEHICLE_SCALE = .33f;

    /// <summary>How far the floor is above the lower edge of an image.</summary>
    private const float FLOOR = 64;

    /// <summary>The place in the line, in canvas units, and as a fraction of a vehicle's width. Arms and bows reach over it.</summary>
    private const float PERSON_WIDTH = 98, VEHICLE_SHARE = .82f;

    /// <summary>From the middle to the ends of the line, in turns on the left and on the right.</summary>
    [Authored] private Image[] m_Figures = [];

    /// <summary>Of those who sank in a lost battle.</summary>
    [Authored] private Color m_BeatenTint = Color.White;

    /// <param name="fighters">All who could have landed.</param>
    /// <param name="stars">0 for a defeat, after which nobody hops.</param>
    public void Show(IEnumerable<RosterUnit> fighters, int stars)
    {
        RosterUnit[] crew =
        [
            .. fighters.OrderByDescending(static unit => unit.GetData().IsLeader()).ThenBy(IsVehicle)
                .ThenByDescending(static unit => BattleStats.GetUsedCardCount(unit.GetID()) > 0).Take(m_Figures.Length),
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
            figure.Get<UIBob>()?.Enabled = stars > 0 && !IsVehicle(crew[i]);
            if (IsVehicle(crew[i]))
                Park(figure.Rect);
            if (i > 0 && i % 2 == 0)
                Mirror(figure.Rect);
        }

        Arrange(crew);
    }

    private static bool IsVehicle(RosterUnit unit) => unit.GetData().m_Class == SoldierClass.Vehicle;

    private void Arrange(RosterUnit[] crew)
    {
        float leftPlace = 0, rightPlace = 0, left = 0, right = 0;
        for (int i = 0; i < crew.Length; i++)
        {
            float place = IsVehicle(crew[i]) ? m_Figures[i].Rect.Size.X * VEHICLE_SCALE * VEHICLE_SHARE : PERSON_WIDTH;
            float middle = i == 0 ? 0
                : i % 2 == 1 ? leftPlace - (place / 2)
                : rightPlace + (place / 2);
            leftPlace = Math.Min(leftPlace, middle - (place / 2));
            rightPlace = Math.Max(rightPlace, middle + (place / 2));

            RectTransform figure = m_Figures[i].Rect;
            figure.AnchoredPosition = figure.AnchoredPosition with { X = middle };
            float reach = figure.Size.X * MathF.Abs(figure.LocalScale.X) / 2;
            left = Math.Min(left, middle - reach);
            right = Math.Max(right, middle + reach);
        }

        ((RectTransform)m_Figures[0].Rect.Parent!).AnchoredPosition = new Vector2(-(left + right) / 2, 0);
        ((RectTransform)Transform).SetSize(Axis.Horizontal, right - left);
    }

    /// <summary>On the right, so that everybody holds the weapon on the outer side.</summary>
    private static void Mirror(RectTransform figure) => figure.LocalScale = figure.LocalScale with { X = -MathF.Abs(figure.LocalScale.X) };

    /// <summary>Behind the people.</summary>
    private static void Park(RectTransform vehicle)
    {
        vehicle.SetFirst();
        vehicle.LocalScale = new Vector3(VEHICLE_SCALE, VEHICLE_SCALE, 1);
        vehicle.AnchoredPosition = vehicle.AnchoredPosition with { Y = -FLOOR * VEHICLE_SCALE };
    }
}
