namespace Ironvale.Game;

/// <summary>Makes a building block paths and destinations. Units cross its ruin, but don't stop in the middle of it.</summary>
public sealed class ObstacleBehaviour : Behaviour
{
    public const float OBSTACLE_HEIGHT = .6f;

    /// <summary>How much farther out the building reached than its ruin does.</summary>
    private const float RUIN_MARGIN = .5f;

    /// <summary>False leaves a walkway of one unit around the building.</summary>
    public bool m_BlockWalkways = true;

    private NavObstacle? m_Obstacle;
    private ReserveTiles? m_Reservation;

    private void InitializeMSG(Unit unit)
    {
        if (unit.GetData() is not BuildingData building)
        {
            Log.Error($"{Name} ObstacleBehaviour.InitializeMSG() Must be attached to a building");
            return;
        }

        // Both parts turn with the building, so they are sized along its own axes.
        Vector2 size = building.GetDimensions() - new Vector2(m_BlockWalkways ? 0 : 1);
        m_Reservation = Object.GetBelow<ReserveTiles>() ?? CreateReservation(size);
        m_Obstacle = Object.GetBelow<NavObstacle>();
        if (m_Obstacle == null)
        {
            m_Obstacle = Object.Add<NavObstacle>();
            m_Obstacle.Size = new Vector3(size.X > 1 ? size.X - 1 : size.X, 0, size.Y > 1 ? size.Y - 1 : size.Y);
        }
        else if (m_Obstacle.Transform != Transform)
        {
            m_Obstacle.Transform.Position = Util.VectorXZ(m_Obstacle.Transform.Position, -BraskUtil.SKIRT_HEIGHT);
        }

        m_Obstacle.Size = Util.VectorXZ(m_Obstacle.Size, OBSTACLE_HEIGHT);
    }

    private void DeathMSG()
    {
        m_Obstacle?.Enabled = false;
        m_Reservation?.m_Radius -= RUIN_MARGIN;
        // The building itself will be gone in a moment. Of a piece of wall nothing is left.
        if (m_Reservation?.m_Radius > Util.EPSILON)
            m_Reservation.Transform.SetParent(null);
        else
            m_Reservation?.Enabled = false;
    }

    private ReserveTiles CreateReservation(Vector2 size)
    {
        ReserveTiles reservation = World.Create("Reservation", Transform).Add<ReserveTiles>();
        reservation.m_Radius = MathF.Min(size.X, size.Y) / 2;
        reservation.m_Length = MathF.Abs(size.X - size.Y);
        Vector3 axis = size.Y < size.X ? Vector3.UnitX : Vector3.UnitZ;
        reservation.Transform.LocalRotation = Util.XZLookRotation(axis);
        reservation.Transform.LocalPosition = -axis * reservation.m_Length / 2;
        return reservation;
    }
}
