namespace Ironvale.Game;

/// <summary>Keeps unit destinations out of a circle, or out of a strip along the object's forward direction.</summary>
public sealed class ReserveTiles : Behaviour
{
    private static readonly Dictionary<int, ReserveTiles> s_Reservations = [];

    public float m_Radius = 1;

    /// <summary>0 makes it a circle.</summary>
    public float m_Length;

    /// <summary>The enabled markers.</summary>
    public static Dictionary<int, ReserveTiles>.ValueCollection GetReservations() => s_Reservations.Values;

    public Vector2 GetPosition2() => Util.Vector3To2(Transform.Position);

    /// <summary>Whether a circle stays clear of the marker.</summary>
    public bool CheckPosition(Vector2 position, float radius)
    {
        Vector2 offset = position - GetPosition2();
        float reach = m_Radius + radius;
        if (m_Length <= Util.EPSILON)
            return offset.LengthSquared() >= reach * reach;
        Vector2 forward = Util.Vector3To2(Transform.Forward);
        float along = Vector2.Dot(offset, forward);
        return along < -reach || along > reach + m_Length || Util.SqrDistance2(offset, forward * along) > reach * reach;
    }

    protected override void WhenEnabled() => s_Reservations[Id] = this;

    protected override void WhenDisabled() => s_Reservations.Remove(Id);
}
