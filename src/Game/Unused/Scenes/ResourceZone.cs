namespace Ironvale.Game;

/// <summary>A circle on the ground, with an indicator that can be shown.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class ResourceZone : Behaviour
{
    /// <summary>The indicator's scale for each metre of radius.</summary>
    private const float SCALE_CONSTANT = .35f;

    public float m_Radius;
    public Transform? m_IndicatorCircle;

    public bool IsWithinRadius(Vector3 position) => Core.Util.SqrDistanceXZ(Transform.Position, position) < m_Radius * m_Radius;

    public void Show(bool shown) => m_IndicatorCircle?.Object.Active = shown;

    protected override void WhenStarted()
    {
        m_IndicatorCircle?.LocalScale = new Vector3(m_Radius * SCALE_CONSTANT);
        Show(false);
    }
}
