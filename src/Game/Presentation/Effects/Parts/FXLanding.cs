namespace Ironvale.Game;

/// <summary>Grows its mark on the ground while the shot flies: it is full when the shot hits.</summary>
public sealed class FXLanding : FXInterface, IFXUpdate
{
    private Projectile? m_Shot;
    private GroundMark? m_Mark;

    public override void OnInitialize() => m_Mark = Get<GroundMark>();

    public void OnUpdate()
    {
        if (m_Shot.Exists())
            m_Mark?.Size = 2 * Transform.LossyScale.X * (1 - m_Shot.GetWayLeft());
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Shot = owner as Projectile;
        m_Mark?.Size = 0;
    }
}
