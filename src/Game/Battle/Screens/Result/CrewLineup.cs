namespace Ironvale.Game.UI;

/// <summary>
/// The crew of a battle on the page of its result: the hero in the middle, then those who have landed, with vehicles at the ends. More stars bring
/// more of them.
/// </summary>
public sealed class CrewLineup : Behaviour
{
    private const int FEWEST = 3;

    /// <summary>Of a vehicle beside a person, whose images are as wide.</summary>
    private const float VEHICLE_SCALE = .36f;

    /// <summary>How far the floor is above the lower edge of an image.</summary>
    private const float FLOOR = 64;

    /// <summary>Between two in the line, in canvas units.</summary>
    private const float GAP = 110;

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
                .ThenByDescending(static unit => BattleStats.GetUsedCardCount(unit.GetID()) > 0).Take(Math.Max(FEWEST, FEWEST - 1 + stars)),
        ];
        for (int i = 0; i < m_Figures.Length; i++)
        {
            Image figure = m_Figures[i];
            figure.Object.Active = i < crew.Length;
            if (i >= crew.Length)
                continue;
            figure.Sprite = SpriteLoader.GetFigure(crew[i].GetCoreID(), isWinner: stars > 0);
            figure.TakeSpriteSize();
            figure.Color = stars == 0 && crew[i].IsInjured() ? m_BeatenTint : Color.White;
            figure.Get<UIBob>()?.Enabled = stars > 0 && !IsVehicle(crew[i]);
            if (IsVehicle(crew[i]))
                Park(figure.Rect);
        }

        // One of an even number has nobody on the other side.
        ((RectTransform)m_Figures[0].Rect.Parent!).AnchoredPosition = new Vector2(crew.Length % 2 == 0 ? GAP / 2 : 0, 0);
    }

    private static bool IsVehicle(RosterUnit unit) => unit.GetData().m_Class == SoldierClass.Vehicle;

    /// <summary>Behind the people.</summary>
    private static void Park(RectTransform vehicle)
    {
        vehicle.SetFirst();
        vehicle.LocalScale = new Vector3(VEHICLE_SCALE, VEHICLE_SCALE, 1);
        vehicle.AnchoredPosition = vehicle.AnchoredPosition with { Y = -FLOOR * VEHICLE_SCALE };
    }
}
